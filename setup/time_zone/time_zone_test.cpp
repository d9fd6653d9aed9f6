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

TEST_F(TimeZone, IsSetOnlyWhenTheRobotHasIt)
{
    cloud.robot().data("status/modelNumber").set("MV-1000U ");
    open(Screens::TimeZone);
    holdStill();
    for (const auto &[temper, words] : {std::pair{Temper::Silent, QUOR_STR_ERR_REGST_FAIL_NW_TO_OZLE},
                                        {Temper::Stubborn, QUOR_STR_ERR_REGST_FAIL_APPLY_CONF}}) {
        cloud.switches.robotTemper = temper;
        takeCentralTime();
        EXPECT_TRUE(sees(words, 40));
        choose(QUOR_STR_BTN_GENERAL_OK);
        holdStill();
        EXPECT_TRUE(canChoose(QUOR_STR_BTN_GENERAL_SETUP));
    }
    cloud.switches.robotTemper = Temper::Obedient;
    takeCentralTime();
    EXPECT_EQ(cloud.robot().data("setting/regionalSetting/timezone").text(), "America/Chicago");
    EXPECT_FALSE(canChoose(QUOR_STR_BTN_GENERAL_SETUP));
}

TEST_F(TimeZone, SaysOnceThatTheSettingCantBeRead)
{
    signInOwner();
    cloud.switches.fail("GET /systemSetting", 500);
    open(Screens::TimeZone);
    choose(QUOR_STR_BTN_GENERAL_OK);
    EXPECT_TRUE(arrivesAt(Screens::Home));
}

} // namespace
