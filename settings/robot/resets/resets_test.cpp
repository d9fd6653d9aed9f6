/*
 * Drives the factory reset and the map reset through their screens, with a simulated robot that
 * may obey, refuse or keep silent. The tests press the button, answer the question and wait for
 * the closing message. On the way they check how many resets were sent and whether the back key
 * works. Time is simulated too, so minutes of waiting are stepped through.
 */
#include "settings/robot/testing/robot_screen_fixture.h"

namespace {

class Resets : public RobotScreenTest {
public:
    // The way back from both reset screens leads to this one, so an empty page stands in its
    // place.
    Resets() { emptyScreens(*this, {Screens::RobotSettings}); }

    void pressReset()
    {
        tap("ResetButton");
        advance(1);
    }
    void pressResetAndAgree()
    {
        pressReset();
        ASSERT_TRUE(confirm(QUOR_STR_GUD_HARD_RESET_INTRO_02_NOTE));
        advance(1);
    }
    int resetsSent() { return messages("/zr/system/setting/initialization"); }
    void expectBackKeyToLeave()
    {
        advance(0.6);
        goBack();
        EXPECT_TRUE(arrivesAt(Screens::RobotSettings));
    }
};

} // namespace

TEST_F(Resets, AResetRobotIsReadAnewAndTheOwnerCannotLeaveMeanwhile)
{
    cloud.switches.robotDelay = 5;
    open(Screens::FactoryReset);
    shots("reset");
    pressReset();
    shots("reset_question");
    // Turns the question down, so no reset may have been sent.
    goBack();
    EXPECT_EQ(resetsSent(), 0);

    pressResetAndAgree();
    shots("reset_wait");
    goBack();
    EXPECT_TRUE(isAt(Screens::FactoryReset));
    ASSERT_TRUE(confirm(QUOR_STR_GUD_HARD_RESET_FINISH_NOTE));
    EXPECT_TRUE(arrivesAt(Screens::Home));
    EXPECT_EQ(resetsSent(), 1);
    EXPECT_FALSE(app().FindRobotInfo("mivo-1")->userSetupCompleted);
}

TEST_F(Resets, AResetThatEndsWhileTheWindowIsMinimisedIsNoTimeOut)
{
    open(Screens::FactoryReset);
    cloud.switches.robotTemper = Temper::Silent;
    pressResetAndAgree();
    // One status request is held while the clock leaps 600 seconds, far past the limit of 180. The
    // poll noted its time before that request, so the success that comes afterwards still counts.
    cloud.switches.hold("GET /initialize", 1);
    advance(3);
    clock.skip(600);
    mochi("initialization").set(standin::Object{{"status", "success"}, {"updatedAt", 4e9}});
    cloud.switches.release();
    ASSERT_TRUE(confirm(QUOR_STR_GUD_HARD_RESET_FINISH_NOTE, 10));
}

TEST_F(Resets, ARobotThatIsResetWithoutAnAnswerIsNotCalledUnreachable)
{
    open(Screens::FactoryReset);
    // Here the answer to the message is late, and in the second round the connection drops after
    // the robot has done its work. Both times the status has to be polled all the same.
    cloud.switches.delay("POST /message", 100, 1);
    pressResetAndAgree();
    advance(30, 0.25);
    ASSERT_TRUE(confirm(QUOR_STR_GUD_HARD_RESET_FINISH_NOTE));

    open(Screens::FactoryReset);
    cloud.switches.answer("POST /message", [this](const auto &) {
        cloud.robot().initialize();
        return Response::droppedConnection();
    });
    pressResetAndAgree();
    ASSERT_TRUE(confirm(QUOR_STR_GUD_HARD_RESET_FINISH_NOTE));
}

TEST_F(Resets, AListThatCantBeReadAfterwardsIsLeftToTheHomeScreen)
{
    open(Screens::FactoryReset);
    // The reset itself worked, so success is told; only the flag shows that the list is still to
    // be read.
    cloud.switches.fail("userRobots", 500);
    pressResetAndAgree();
    ASSERT_TRUE(confirm(QUOR_STR_GUD_HARD_RESET_FINISH_NOTE));
    EXPECT_TRUE(app().isRobotListUnread);
}

TEST_F(Resets, AFailureAndSilenceAreToldApartAndAnOldReportDoesNotCount)
{
    open(Screens::FactoryReset);
    cloud.switches.robotTemper = Temper::Stubborn;
    pressResetAndAgree();
    ASSERT_TRUE(confirm(QUOR_STR_ERR_HARD_RESET_FAIL_INIT));
    advance(0.6);

    // The failure reported in the round before is still on record and must not end this one.
    cloud.switches.robotTemper = Temper::Silent;
    pressResetAndAgree();
    // 175 seconds lie just short of the limit of 180, and the 10 allowed below reach past it.
    advance(175, 0.25);
    EXPECT_TRUE(shows(QUOR_STR_GUD_HARD_RESET_NOW_INIT_NOTE_01));
    ASSERT_TRUE(confirm(QUOR_STR_STU_HARD_RESET_PROCESS_03, 10));
    EXPECT_TRUE(app().GetCurrentRobotInfo().userSetupCompleted);
    expectBackKeyToLeave();
}

TEST_F(Resets, MaintenanceASpecialStateOrARefusedMessageEndItEarly)
{
    open(Screens::FactoryReset);
    cloud.switches.shopMaintenance = true;
    pressReset();
    ASSERT_TRUE(confirm(QUOR_STR_ERR_GENERAL_503_ERR));
    advance(0.6);

    cloud.switches.shopMaintenance = false;
    mochi("mode").set("ZURA");
    pressResetAndAgree();
    ASSERT_TRUE(confirm(QUOR_STR_GUD_OZLE_SCRN_QUIET_MIVO_ON));
    advance(0.6);
    EXPECT_EQ(resetsSent(), 0);

    mochi("mode").set("NORMAL");
    cloud.switches.fail("POST /message", 500, 1);
    pressResetAndAgree();
    ASSERT_TRUE(confirmError());
    EXPECT_FALSE(shows(QUOR_STR_GUD_HARD_RESET_NOW_INIT_NOTE_01));
    expectBackKeyToLeave();
}

TEST_F(Resets, TheMapIsForgottenOnlyWhenANewerEmptyOneHasCome)
{
    cloud.load({"patrol"});
    open(Screens::MapReset);
    shots("map_reset");
    // The last silent round starts with the empty map that the obedient one left, which must not
    // pass for a new result.
    for (const auto &[temper, end] : {std::pair{Temper::Silent, QUOR_STR_ERR_MAP_DEL_INIT_MAP_FAIL},
                                      {Temper::Obedient, QUOR_STR_GUD_MAP_DEL_INIT_MAP_FINISH},
                                      {Temper::Silent, QUOR_STR_ERR_MAP_DEL_INIT_MAP_FAIL}}) {
        cloud.switches.robotTemper = temper;
        pressReset();
        choose(QUOR_STR_BTN_MAP_DEL_INIT_MAP);
        goBack();
        // A silent robot uses up the whole 60 seconds: 55 here and the rest while the closing
        // message is awaited.
        advance(temper == Temper::Silent ? 55 : 0, 0.25);
        ASSERT_TRUE(confirm(end, 10));
        advance(0.6);
    }
    expectBackKeyToLeave();
}
