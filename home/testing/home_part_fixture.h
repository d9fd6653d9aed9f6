#pragma once

#include "core/state/global_params.h"
#include "server/testing/signed_in_fixture.h"
#include "ui/testing/language.h"

// For one part of the home screen by itself: the owner is signed in, reads English, and has Mochi selected.
class HomePartTest : public SignedInTest {
public:
    using List = standin::List;
    using Object = standin::Object;

    explicit HomePartTest(RobotInfo::ePersonality personality = RobotInfo().personality)
    {
        speakEnglish();
        app().setCuid(Cloud::ownerId);
        app().InitRobotInfoList();
        app().RegisterRobot(
            {.cdid = "mivo-1", .name = "Mochi", .userSetupCompleted = true, .personality = personality});
        app().setCdid("mivo-1");
    }

    // Under the home screen's name, which is how the router knows that it has overlays.
    void loadScreen(const QString &content)
    {
        defineQml("1004_home", "import Mivo.Ui; import Mivo.Home; AppScene { " + content + " }");
        load("1004_home");
    }
    // Waits for the button, and then for whatever moves after it.
    void choose(const QString &caption)
    {
        ASSERT_TRUE(runUntil([&] { return isOnScreen(caption); })) << caption;
        advance(0.4);
        tapText(caption);
        advance(0.4);
    }
};
