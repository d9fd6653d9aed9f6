#pragma once

#include "ui/navigation/screens.h"

#include <span>

// A screen that is a scene of its own.
struct SceneRoute {
    // None for overlays, web pages and the pages within a screen.
    static const SceneRoute *of(int screen);
    static std::span<const SceneRoute> all();

    int screen;
    const char *scene;
    // Where the back key leads from there. Without one, the screen sees to that itself.
    int backTo = 0;
};
