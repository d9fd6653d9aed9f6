#pragma once

#include "engine/testing/scene_fixture.h"
#include "ui/navigation/scene_table.h"

// For screens that a test only passes through or ends on: they open by their own name, with nothing in them.
inline void emptyScreens(SceneTest &test, std::initializer_list<int> screens)
{
    for (const int screen : screens)
        test.defineQml(SceneRoute::of(screen)->scene, "import Mivo.Ui; AppScene {}");
}
