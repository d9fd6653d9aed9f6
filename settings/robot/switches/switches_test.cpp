/*
 * Plays the switch screens against a simulated cloud and robot and checks what the owner sees as
 * well as what was sent. The fixture taps, advances time and makes requests fail, stall or return
 * a set answer. Much of it is about the states between a tap and a confirmed change: refusals,
 * timeouts, unreadable values and the ways out of a screen. Several tests build on the state left
 * by their earlier steps, so the order of steps matters.
 */
#include "friends/service/tutorial_state.h"
#include "settings/robot/testing/robot_screen_fixture.h"
#include "ui/navigation/screen_requests.h"

namespace {

class Switches : public RobotScreenTest {
public:
    // The screens that these tests leave for are replaced by empty ones, so arriving there is
    // enough.
    Switches() { emptyScreens(*this, {Screens::RobotSettings, Screens::Friends}); }

    bool isOn() { return item("Switch")->property("checked").toBool(); }
    bool canApply() { return item("ApplyButton")->isEnabled(); }
    void flipAndApply()
    {
        tap("Switch");
        advance(1.2); // The tutorial's cursor moves on.
        apply();
    }
    // Separate from the flip, because a failed write keeps the choice and can be applied again
    // without another tap.
    void apply()
    {
        tap("ApplyButton");
        advance(2.5);
    }
};

} // namespace

TEST_F(Switches, AChangeCountsOnlyOnceTheRobotHasTakenIt)
{
    const struct {
        int screen;
        const char *place;
        // The value after one flip, which also tells the start: false for wake-up means that it
        // begins as on.
        QJsonValue flipped;
    } switches[] = {
        {Screens::AutoWakeUp, "setting/autoBootup/bootupAfterRecharge", false},
        {Screens::BiteStrength, "setting/interactionSettings/biteArbitraryObjectsEnabled", true},
        {Screens::QuietMode, "mode", "ZURA"},
    };
    for (const auto &[screen, place, flipped] : switches) {
        open(screen);
        shot(QString("switch_%1_before").arg(screen));
        EXPECT_FALSE(canApply());
        tap("Switch");
        // The switch was tapped once, before this loop. Both failing tempers must leave Apply
        // enabled, or the next apply() would have nothing to send.
        for (const Temper temper : {Temper::Stubborn, Temper::Silent}) {
            cloud.switches.robotTemper = temper;
            apply();
            advance(26, 0.25);
            ASSERT_TRUE(confirmError(5)) << screen;
            EXPECT_TRUE(canApply());
        }
        cloud.switches.robotTemper = Temper::Obedient;
        apply();
        // The value is looked up at the robot itself, not on the screen.
        EXPECT_EQ(mochi(place).value(), flipped);
        EXPECT_FALSE(canApply());
        shots(QString("switch_%1").arg(screen));
    }
    EXPECT_TRUE(app().GetCurrentRobotInfo().primMode());
    // Quiet mode was applied three times, twice in vain. One message shows that the follow-up is
    // sent after a success and not after a failed try.
    EXPECT_EQ(messages("/zr/application/package/nominated"), 1);
}

TEST_F(Switches, AServerThatStaysSilentIsToldOfAfterOneTimeOut)
{
    cloud.load({"friends"});
    for (const auto &[screen, request] :
         {std::pair{Screens::QuietMode, "/set_mode"}, {Screens::RobotLink, "updateRobotLinkageSetting"}}) {
        open(screen);
        // A delay of 100 outlasts the time advanced below, so the answer doesn't come before the
        // app gives up.
        cloud.switches.delay(request, 100);
        flipAndApply();
        advance(22, 0.25);
        EXPECT_TRUE(confirm(QUOR_STR_ERR_GENERAL_CLOUD_ERR, 0)) << screen;
        // The choice survives the timeout and can be applied again.
        EXPECT_TRUE(canApply()) << screen;
        cloud.switches.clear();
    }
}

TEST_F(Switches, WhatCouldntBeReadIsNeitherOnNorOffAndTriedAgain)
{
    for (const auto &[screen, request] : {std::pair{Screens::AutoWakeUp, "GET /systemSetting"},
                                          {Screens::BiteStrength, "GET /systemSetting"},
                                          {Screens::QuietMode, "GET /shadow/state"}}) {
        cloud.switches.fail(request, 500);
        open(screen);
        shots(QString("switch_%1_unread").arg(screen));
        // An unread value must not look like off, so neither the switch nor an enabled Apply may
        // be there.
        EXPECT_FALSE(item("Switch")->isVisible() || canApply()) << screen;
        // The fault is lifted first, so the retry runs the same read with a good answer.
        cloud.switches.clear();
        tap("RetryButton");
        advance(1);
        EXPECT_TRUE(item("Switch")->isVisible()) << screen;
    }
    // Goes on with the last screen of the loop, quiet mode. The flip makes a change to discard:
    // cancelling the question keeps the screen, so a second back can ask again and be confirmed.
    tap("Switch");
    goBack();
    choose(QUOR_STR_BTN_GENERAL_CANSEL);
    goBack();
    ASSERT_TRUE(confirm(QUOR_STR_GUD_USER_CONF_DISCARD_CHANGE));
    EXPECT_TRUE(arrivesAt(Screens::RobotSettings));
}

TEST_F(Switches, TooOldAFirmwareLeadsBackOrToTheUpdate)
{
    setFirmware("6.00");
    // Both answers refuse the switch: putting it off gives up and goes back, while the update has
    // already chosen its own screen, which giveUp() must not override.
    for (const auto &[answer, next] : {std::pair{QUOR_STR_BTN_GENERAL_UPD_LATER, Screens::RobotSettings},
                                       {QUOR_STR_BTN_GENERAL_DO_UPDATE, Screens::SystemUpdate}}) {
        open(Screens::BiteStrength);
        choose(answer);
        advance(2);
        EXPECT_TRUE(isAt(next));
    }
}

TEST_F(Switches, TheWakeUpQuestionIsAnsweredOnlyByTheRobotsConfirmation)
{
    shared<ScreenRequests>().autoWakeupOnceBackSceneId = Screens::RobotSettings;
    // The order matters, as the stored answer outlasts a turn: the cancelled turn must run first
    // to find it still false.
    for (const bool retries : {false, true}) {
        open(Screens::AutoWakeUpOnce);
        shots("wake_once");
        // Fails a single request, so a retry gets through.
        cloud.switches.fail("PUT /desired", 500, 1);
        choose(QUOR_STR_LBL_STARTUP_STARTUP_OFF);
        ASSERT_TRUE(confirmError());
        choose(retries ? QUOR_STR_BTN_STARTUP_RETRY : QUOR_STR_BTN_STARTUP_CANCEL);
        EXPECT_TRUE(arrivesAt(Screens::RobotSettings));
        // Cancel and retry reach the same screen; the stored flag tells them apart. The answer
        // given was off, and the flag is still true after the retry.
        EXPECT_EQ(Prefs::GetBool("HontaiAutoWakeupmivo-1"), retries);
    }
}

TEST_F(Switches, TheFaceBackupGoesOffAfterACautionAndStaysOffWhileItIsDeleted)
{
    // Counts afresh on each call, so the numbers below add up over the whole test.
    const auto writes = [&] { return cloud.requests("PUT /backupBioInfo").size(); };
    open(Screens::BioInfoBackup);
    shots("backup");
    choose(QUOR_STR_BTN_USPRIVACY_OFF);
    apply();
    // Back answers the caution with no, so nothing is written. The choice remains, and the next
    // apply() asks again without a new tap.
    goBack();
    EXPECT_EQ(writes(), 0);
    apply();
    choose(QUOR_STR_BTN_USPRIVACY_OFF_INIT);
    ASSERT_TRUE(confirm(QUOR_STR_GUD_USPRIVACY_INTRO_03));
    advance(1);
    // The first write: switching off, after the caution was accepted.
    EXPECT_EQ(writes(), 1);

    // Switching on again is sent and refused, which makes the second write. The message must have
    // its date filled in, and the second read puts the switch back to off.
    choose(QUOR_STR_BTN_USPRIVACY_ON);
    apply();
    EXPECT_TRUE(isOnScreen("is still being deleted"));
    EXPECT_FALSE(isOnScreen("[DATE]"));
    ASSERT_TRUE(confirmError());
    EXPECT_FALSE(canApply());

    // The app's own check still passes with the firmware it knows, so the third write goes out and
    // the server's refusal leads to the update offer.
    mochi("status/firmwareVersion").set("5.00"); // The app doesn't know.
    choose(QUOR_STR_BTN_USPRIVACY_ON);
    apply();
    choose(QUOR_STR_BTN_GENERAL_UPD_LATER);

    mochi("patrol/missions").set(standin::List{standin::Object{{"type", "patrol"}, {"state", "ONGOING"}}});
    choose(QUOR_STR_BTN_USPRIVACY_ON);
    apply();
    EXPECT_TRUE(isOnScreen("Mochi is patrolling."));
    // Still three: the app saw the patrol itself and stopped before writing.
    EXPECT_EQ(writes(), 3);

    ASSERT_TRUE(confirmError());
    mochi("status/firmwareVersion").set("7.00");
    // One faked answer without missions gets the app past its patrol check. The write then goes
    // out as the fourth, and the refusal comes from the server.
    cloud.switches.answer("listCurrentMissions", Response(standin::Object{{"data", standin::Object()}}), 1);
    choose(QUOR_STR_BTN_USPRIVACY_ON);
    apply();
    EXPECT_TRUE(isOnScreen("Mochi is patrolling.")) << "it set off after the app had asked";
    EXPECT_EQ(writes(), 4);
}

TEST_F(Switches, TheLinkIsSetAtOnceAndReturnsToWhereItWasOpened)
{
    cloud.load({"friends"});
    // Plays the part of the friends screen, which makes Friends the way back instead of the
    // robot's settings.
    app().HashAdd(GlobalParams::HASHKEY_BEFORESCENEID, int(Screens::Friends));
    open(Screens::RobotLink);
    ASSERT_TRUE(isOn());
    shots("link");
    flipAndApply();
    EXPECT_EQ(cloud.requests("updateRobotLinkageSetting").last().json["variables"]["enable"], false);
    goBack();
    EXPECT_TRUE(arrivesAt(Screens::Friends));
    // awake() had taken the entry out, so this one was written on leaving, for the friends screen
    // to find.
    EXPECT_EQ(app().HashGet<int>(GlobalParams::HASHKEY_BEFORESCENEID), Screens::RobotLink);
}

TEST_F(Switches, TheLinkSendsAnOwnerWhoDoesntKnowFriendsThereFirst)
{
    cloud.load({"friends"});
    // The robot's tutorial hasn't been done, so the screen offers it instead of reading the link.
    mochi("tutorialStatus").set("NONE");
    open(Screens::RobotLink);
    shots("link_first");
    // Back declines the offer, and the screen gives up towards the settings.
    goBack();
    EXPECT_TRUE(arrivesAt(Screens::RobotSettings));
    open(Screens::RobotLink);
    choose(QUOR_STR_BTN_ROBOT_COOP_CANT_TRANSITION);
    EXPECT_TRUE(arrivesAt(Screens::Friends));
    // The way to the tutorial skips the entry that an ordinary move to Friends leaves.
    EXPECT_FALSE(app().HashContainsKey(GlobalParams::HASHKEY_BEFORESCENEID));
}

TEST_F(Switches, TheLinkAsAStepOfTheTutorialLeavesAfterOneApply)
{
    using namespace quor_1072_friend_SM;
    for (const bool fails : {true, false}) {
        // Set again in each turn, because opening the screen consumes the phase.
        SetTutorialPhaseToGlobalParams(TutorialPhase::Two);
        open(Screens::RobotLink);
        shot("link_tutorial");
        // The back key is off during the tutorial, so the screen must still be there for the flip
        // below.
        goBack();
        if (fails)
            cloud.switches.fail("updateRobotLinkageSetting", 500, 1);
        flipAndApply();
        ASSERT_TRUE(!fails || confirmError());
        EXPECT_TRUE(arrivesAt(fails ? Screens::RobotSettings : Screens::Friends));
        // A failure stores no new phase, and the old one was cleared on opening, so Finished is
        // what remains.
        EXPECT_EQ(GetAndClearTutorialPhase(), fails ? TutorialPhase::Finished : TutorialPhase::LinkageSetting);
    }
}
