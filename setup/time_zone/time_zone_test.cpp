/*
 * Plays the time zone screen against the simulated cloud: a write that fails once, a robot that
 * answers late, and a setting that can't be read. The checks look both at what the owner sees and
 * at what was sent.
 */
#include "setup/testing/setup_fixture.h"

namespace {

class TimeZone : public SetupTest {
public:
    void takeCentralTime()
    {
        tap("TimezoneButton");
        choose("Central Time");
        choose(QUOR_STR_BTN_GENERAL_SETUP);
        holdStill();
    }
};

TEST_F(TimeZone, StaysUnsavedAfterAFailedWriteAndThenReachesTheRobot)
{
    cloud.robot().data("status/modelNumber").set("MV-1000U ");
    // Without this branch the robot has no zone of its own to report, and the screen still has to
    // open unchanged.
    cloud.robot().data("setting/regionalSetting").remove();
    open(Screens::TimeZone);
    holdStill();
    EXPECT_FALSE(canChoose(QUOR_STR_BTN_GENERAL_SETUP));
    tap("TimezoneButton");
    look("zone_list");
    choose("Central Time");
    look("zone");
    // One failure only, so the second attempt further down gets through.
    cloud.switches.fail("PUT /desired", 500, 1);
    choose(QUOR_STR_BTN_GENERAL_SETUP);
    choose(QUOR_STR_BTN_GENERAL_OK);
    choose(QUOR_STR_BTN_HEADER_MENU_CLOSE);
    choose(QUOR_STR_BTN_GENERAL_CANSEL);
    holdStill();
    pressBack();
    choose(QUOR_STR_BTN_GENERAL_CANSEL);

    // The name changes elsewhere while the screen is open. The second write has to carry the new
    // name, not the one that was loaded.
    cloud.robot().data("setting/general/name").set("Kuro");
    choose(QUOR_STR_BTN_GENERAL_SETUP);
    choose(QUOR_STR_BTN_HEADER_MENU_CLOSE);
    EXPECT_TRUE(arrivesAt(Screens::RobotSettings));
    const auto written = cloud.requests("PUT /desired").last().json;
    EXPECT_EQ(written["regionalSetting"]["timezone"], "America/Chicago");
    EXPECT_EQ(written["general"]["name"], "Kuro");
}

TEST_F(TimeZone, OnItsWayToTheRobotOutlastsTheNextSetting)
{
    cloud.robot().data("status/modelNumber").set("MV-1000U ");
    cloud.switches.robotDelay = 6;
    open(Screens::TimeZone);
    holdStill();
    takeCentralTime();
    open(Screens::TimeZone);
    // Two seconds are less than the robot's delay of six, so the zone has to come from the change
    // that is still under way.
    EXPECT_TRUE(sees("Central Time", 2)) << "the robot hasn't reported yet";
    open(Screens::RobotName);
    choose(QUOR_STR_LBL_RENAME_NAME);
    enter("Rex");
    choose(QUOR_STR_BTN_RENAME_SETUP);
    ASSERT_TRUE(sees("entered, Rex."));
    // Long enough for the delay of six seconds to pass, with the renaming sent in between.
    advance(10, coarseFrame);
    EXPECT_EQ(cloud.robot().data("setting/regionalSetting/timezone").text(), "America/Chicago");
}

TEST_F(TimeZone, SaysOnceThatTheSettingCantBeRead)
{
    signInOwner();
    cloud.switches.fail("GET /systemSetting", 500);
    open(Screens::TimeZone);
    // One OK has to be enough to get home.
    choose(QUOR_STR_BTN_GENERAL_OK);
    EXPECT_TRUE(arrivesAt(Screens::Home));
}

} // namespace
