/*
 * Opens the guide from a fresh load and reads what is on screen while stepping through it. The
 * tests cover the quoted commands, the page that depends on the firmware, and the route of the
 * back key.
 */
#include "owner/session/testing/session_fixture.h"
#include "ui/testing/empty_screens.h"

using enum eStringID;

namespace {

class Guide : public OwnerTest {
public:
    Guide() { emptyScreens(*this, {Screens::Home}); }

    void open(int tutorial)
    {
        load("1035_104_tutorial");
        // The index is filled only after the robot's language has arrived, so its last entry shows
        // that it can be tapped.
        ASSERT_TRUE(runUntil([] { return world().find("Item:4"); }));
        advance(0.3);
        shot("guide");
        tap("Item:" + QString::number(tutorial));
    }
};

TEST_F(Guide, VoiceCommandsAreInTheRobotsLanguageOnEveryPage)
{
    cloud.robot().data("setting/general/cognitiveLanguage").set("ja-JP");
    open(0);
    EXPECT_TRUE(isOnScreen("loves to be praised") && isOnScreen("よしよし"));

    int tutorial = 0;
    // Page counts in the order of the tutorials; they have to follow the table in the screen's
    // code.
    for (const int pages : {2, 2, 6, 5, 4}) {
        open(tutorial++);
        for (int page = 0; page < pages; ++page) {
            // A bracket or a QUOR_ name on screen would be a mark or a text that was not looked
            // up.
            EXPECT_FALSE(item("Item:0")->isVisible() || isOnScreen("[") || isOnScreen("QUOR_"));
            shot(QString("guide_%1_%2").arg(tutorial).arg(page));
            tap("NextButton");
        }
        EXPECT_TRUE(item("Item:0")->isVisible());
    }
}

TEST_F(Guide, ThePhotoPageFollowsTheFirmwareAtEachVisit)
{
    for (const auto &[firmware, page] : {std::pair{"1.10", QUOR_STR_GUD_TUTORIAL_TUTORIAL_0404_V1_1_0},
                                         {"1.00", QUOR_STR_GUD_TUTORIAL_TUTORIAL_0404}}) {
        app().SetRobotFirmwareVersion(Cloud::robotId, firmware);
        open(3);
        // Three steps from the first page reach the fourth, the one with two wordings.
        for (int taps = 0; taps < 3; ++taps)
            tap("NextButton");
        EXPECT_TRUE(isOnScreen(textOf(page))) << firmware;
    }
}

TEST_F(Guide, TheBackKeyGoesByPagesToTheIndexAndThenHome)
{
    // From the second page, three presses lead to the first page, the index and home.
    open(1);
    tap("NextButton");
    pressBack();
    advance(0.2);
    EXPECT_TRUE(isOnScreen("Face your mivo"));
    pressBack();
    advance(0.2);
    EXPECT_TRUE(item("Item:0")->isVisible());
    pressBack();
    advance(0.2);
    EXPECT_TRUE(runUntilScene("1004_home"));
}

} // namespace
