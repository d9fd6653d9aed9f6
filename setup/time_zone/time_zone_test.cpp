#include "setup/testing/setup_fixture.h"

namespace {

class TimeZone : public SetupTest {};

TEST_F(TimeZone, StaysUnsavedAfterAFailedWriteAndThenReachesTheRobot)
{
    cloud.robot().data("status/modelNumber").set("MV-1000U ");
    cloud.robot().data("setting/regionalSetting").remove();
    open(Screens::TimeZone);
    holdStill();
    EXPECT_FALSE(canChoose(QUOR_STR_BTN_GENERAL_SETUP));
    tap("TimezoneButton");
    look("zone_list");
    choose("Central Time");
    look("zone");
    cloud.switches.fail("PUT /desired", 500, 1);
    choose(QUOR_STR_BTN_GENERAL_SETUP);
    choose(QUOR_STR_BTN_GENERAL_OK);
    choose(QUOR_STR_BTN_HEADER_MENU_CLOSE);
    choose(QUOR_STR_BTN_GENERAL_CANSEL);

    cloud.robot().data("setting/general/name").set("Kuro");
    choose(QUOR_STR_BTN_GENERAL_SETUP);
    choose(QUOR_STR_BTN_HEADER_MENU_CLOSE);
    EXPECT_TRUE(arrivesAt(Screens::RobotSettings));
    const auto written = cloud.requests("PUT /desired").last().json;
    EXPECT_EQ(written["regionalSetting"]["timezone"], "America/Chicago");
    EXPECT_EQ(written["general"]["name"], "Kuro");
}

} // namespace
