/*
 * Brings the app to a state where a test of the contents screens can begin, and offers steps that
 * end when the app is at rest. go(), choose(), back() and isTold() each act and then call
 * settle(), so a test can check the result straight after them.
 */
#pragma once

#include "contents/cache/content_cache.h"
#include "owner/session/testing/session_fixture.h"
#include "server/queue/api_controller.h"
#include "ui/navigation/transition_manager.h"
#include "ui/screen/input_block.h"
#include "ui/testing/empty_screens.h"
#include "ui/testing/fitting_words.h"

// The owner Hana with her robot Mochi, whose contents the cloud knows.
class ContentsTest : public OwnerTest {
public:
    using Object = standin::Object;
    static constexpr double coarseFrame = 0.1;

    ContentsTest()
    {
        cloud.load({"contents"});
        emptyScreens(*this, {Screens::Home, Screens::RobotPage, Screens::SystemUpdate});
        loadQml("import Mivo.Ui; AppScene {}");
    }

    void go(int screen)
    {
        Util::Utility::GoToScene(screen);
        step(4);
        settle();
    }
    // Until the owner can act, and nothing is on its way.
    void settle(double limit = 100)
    {
        // Rest means four quiet frames in a row, because one answer may lead to another request a
        // frame later; a busy frame starts the count again.
        int quietFrames = 0;
        for (double waited = 0; quietFrames < 4; waited += coarseFrame) {
            // A failed ASSERT_LT leaves settle() but not the test, which goes on with its next
            // line.
            ASSERT_LT(waited, limit) << "The screen never came to rest";
            step(1, coarseFrame);
            const bool isBusy =
                UIDisabledManager::Instance().swallowsInput() || quorAPIController::Instance().RequestCount();
            quietFrames = isBusy ? 0 : quietFrames + 1;
        }
    }
    void choose(const QString &text)
    {
        tapText(text);
        settle();
    }
    void back()
    {
        pressBack();
        settle();
    }
    // Closes the popup that says this.
    bool isTold(eStringID message)
    {
        const bool told = confirm(message, 1);
        settle();
        return told;
    }
    void look(const QString &name)
    {
        expectWordsToFit();
        shot(name + '_' + quor00_TextManager::GetSystemLanguageToSimple());
    }
};
