#pragma once

#include "engine/testing/scene_fixture.h"
#include "ui/errors/error_popup.h"
#include "ui/testing/language.h"

// Runs a task on a fresh screen, closes each error popup that it shows by OK, and gives their texts, joined by " | ".
inline QString errorPopupsOf(SceneTest &test, const std::invocable auto &makeTask)
{
    test.loadQml("import Mivo.Ui; AppScene {}");
    const TaskHandle task = test.tasks().run(makeTask());
    QStringList texts;
    EXPECT_TRUE(test.runUntil([&] {
        for (auto *popup : SceneTree::all<ErrorPopup_Manager>(world().root())) {
            if (popup->IsShowPopup()) {
                texts.append(*popup->message);
                popup->OnClick_OkButton();
            }
        }
        return !task.isRunning();
    }));
    return texts.join(" | ");
}
