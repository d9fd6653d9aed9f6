/*
 * Plays the robot page against a simulated cloud and robot, with time moved on by the tests. The
 * fixture boils the vitals down to a short string, such as "wifi 3", and lists the captions of
 * disabled buttons, so that a test can compare a whole state at once. The tests go from the
 * battery levels and the first report to errors, special states, old firmware and the picture.
 */
#include "settings/robot/page/robot_page.h"
#include "settings/robot/testing/robot_screen_fixture.h"

namespace {

class RobotPage : public RobotScreenTest {
public:
    RobotVitals &vitals() { return component<RobotVitals>("Vitals"); }
    // Waits for the first report, its failure or the time-out, for each of them ends isAcquiring.
    [[nodiscard]] bool settles(double limit = 10)
    {
        return runUntil([&] { return !vitals().isAcquiring; }, limit);
    }
    // An unknown battery gives "?" whatever its level, and 3G lights neither sign, so there the
    // battery stands alone.
    QString signs()
    {
        return QString(vitals().isWifiOn ? "wifi " : "") + (vitals().isLteOn ? "lte " : "")
               + (vitals().isBatteryOn ? QString::number(vitals().batteryLevel) : "?");
    }
    QStringList greyed()
    {
        QStringList captions;
        for (QQuickItem *item : SceneTree::all<QQuickItem>(world().sceneRoot())) {
            // It is enough that the item has an "always" property; its value isn't looked at.
            if (item->property("always").isValid() && !item->isEnabled())
                captions.append(item->property("text").toString());
        }
        return captions;
    }
};

} // namespace

TEST_F(RobotPage, BatteryLevels)
{
    // 95 and 94, 50 and 49, 25 and 24 lie on either side of a threshold. Values outside 0 to 100
    // count as empty.
    for (const auto &[percent, level] :
         {std::pair{100, 4}, {95, 4}, {94, 3}, {50, 3}, {49, 2}, {25, 2}, {24, 1}, {0, 1}, {101, 1}, {-1, 1}})
        EXPECT_EQ(RobotVitals::GetBatteryLevel(percent), level) << percent;
}

TEST_F(RobotPage, ShowsWhoItIsAndWhatItReportsAfresh)
{
    for (const auto &[network, expected] : {std::pair{"LTE", "lte 3"}, {"3G", "3"}, {"Wi-Fi", "wifi 3"}}) {
        mochi("status/activeNetwork").set(network);
        open(Screens::RobotPage);
        ASSERT_TRUE(settles());
        EXPECT_EQ(signs(), expected);
    }
    for (const char *fact : {"Mochi", "Girl", "2023"})
        EXPECT_TRUE(isOnScreen(fact)) << fact;
    EXPECT_TRUE(isOnScreen(RobotInfo::GetPersonalityText(app().GetCurrentRobotInfo().personality)));
    shots("robot_page");

    mochi("status/batteryPercentage").set(30);
    // Long enough for one update, which comes every 60 seconds. 30 per cent lies between 25 and
    // 50, hence level 2.
    advance(65, 0.1);
    EXPECT_EQ(signs(), "wifi 2");
    cloud.switches.robotTemper = Temper::Silent;
    advance(70, 0.1);
    EXPECT_EQ(signs(), "?");
    // Only the sign goes out; the last known level stays behind it.
    EXPECT_EQ(vitals().batteryLevel, 2);
    cloud.switches.robotTemper = Temper::Obedient;
    // A record that is new by its time but carries no system status has to read as unknown, not as
    // a battery at nought.
    cloud.switches.answer("GET /systemStatus", [this](const auto &) {
        return standin::Object{{"cdid", app().cdid()}, {"updatedAt", clock.now() + 1e12}};
    });
    advance(70, 0.1);
    EXPECT_EQ(signs(), "?");
    cloud.switches.clear();
    shots("robot_page_no_battery");
    goBack();
    EXPECT_TRUE(arrivesAt(Screens::Home));
}

TEST_F(RobotPage, BlinksForThirtySecondsAtMost)
{
    // An answer after 25 seconds still falls within the 30 that the page waits.
    cloud.switches.robotDelay = 25;
    open(Screens::RobotPage);
    ASSERT_TRUE(runUntil([&] { return signs() == "wifi lte ?"; }, 3));
    ASSERT_TRUE(runUntil([&] { return signs() == "?"; }, 1));
    EXPECT_EQ(vitals().batteryLevel, 0) << "nobody knows that it is nearly empty";
    ASSERT_TRUE(settles(30));
    EXPECT_EQ(signs(), "wifi 3");

    cloud.switches.robotTemper = Temper::Silent;
    open(Screens::RobotPage);
    // 28 seconds are too few and 34 are enough, for the limit is 30 and the record is read about
    // once a second.
    EXPECT_FALSE(settles(28));
    EXPECT_TRUE(settles(6));
    advance(0.6);
    EXPECT_EQ(signs(), "?");
}

TEST_F(RobotPage, AFailedCallEndsTheBlinking)
{
    cloud.switches.robotTemper = Temper::Silent;
    cloud.switches.fail("GET /brain", 500);
    open(Screens::RobotPage);
    advance(3);
    // One failed read is enough to end the wait, long before the time-out.
    cloud.switches.fail("GET /systemStatus", 500, 1);
    ASSERT_TRUE(confirmError());
    EXPECT_TRUE(settles(2));
    EXPECT_EQ(signs(), "?");
}

TEST_F(RobotPage, AnOutageIsToldOnceHoweverLongItLasts)
{
    cloud.switches.fail("/gateway", 502);
    open(Screens::RobotPage);
    ASSERT_TRUE(confirmError());
    // 70 seconds reach past the next minute's update, which fails too but must not be told again.
    EXPECT_FALSE(confirmError(70));
}

TEST_F(RobotPage, WhatItStillAsksIsNoMatterForTheNextPage)
{
    cloud.switches.hold("GET /systemStatus");
    open(Screens::RobotPage);
    advance(2);
    goBack();
    ASSERT_TRUE(arrivesAt(Screens::Home));
    advance(20, 0.1);
    EXPECT_FALSE(shows(QUOR_STR_BTN_GENERAL_OK));
}

TEST_F(RobotPage, ASpecialStateIsToldAndGreysWhatTheRobotCannotDo)
{
    // In BROVAN_HOME_SECURITY the patrol stays open, until the robot is hospitalized as well.
    const struct {
        const char *mode;
        bool hospitalized;
        eStringID notice;
        QStringList greyed;
    } cases[] = {
        {"ZURA", false, QUOR_STR_GUD_OZLE_SCRN_QUIET_MIVO_ON, {"Contents", "Patrol", "Map"}},
        {"DEVELOPMENT", false, QUOR_STR_GUD_OZLE_SCRN_DEVELOPMENT, {"Contents", "Patrol", "Map"}},
        {"BROVAN_HOME_SECURITY", false, QUOR_STR_GUD_OZLE_SCRN_BROVAN_ON_NOTE, {"Contents", "Friends", "Map"}},
        {"BROVAN_HOME_SECURITY", true, QUOR_STR_GUD_OZLE_SCRN_IN_HOSPITAL, {"Contents", "Friends", "Patrol", "Map"}},
    };
    for (const auto &state : cases) {
        mochi("hospitalized").set(state.hospitalized);
        await(PollingHospitalizedManager::Instance().StartPollingAndApplyImmediately());
        setMode(state.mode);
        cloud.forgetRequests();
        open(Screens::RobotPage);
        EXPECT_TRUE(shows(state.notice)) << state.mode;
        EXPECT_EQ(greyed(), state.greyed) << state.mode;
        shot(QString("robot_page_notice_%1").arg(state.hospitalized));
        // This closes the notice, not the page. The vitals are asked for only after that, and not
        // at all for a hospitalized robot.
        goBack();
        advance(3);
        EXPECT_TRUE(isAt(Screens::RobotPage));
        EXPECT_EQ(cloud.requests("GET /systemStatus").isEmpty(), state.hospitalized);
    }
    shots("robot_page_hospital");
    speakJapanese();
    mochi("hospitalized").set(false);
    await(PollingHospitalizedManager::Instance().StartPollingAndApplyImmediately());
    open(Screens::RobotPage);
    goBack();
    EXPECT_TRUE(isOnScreen("おるすばん中は一部の機能は使用できません。"));
    shot("robot_page_whole_sentence");
}

TEST_F(RobotPage, TooOldAFirmwareLeadsToTheUpdate)
{
    emptyScreens(*this, {Screens::BodyCondition});
    setFirmware("2.00");
    open(Screens::RobotPage);
    choose(QUOR_STR_BTN_OZLE_SCRN_MAP);
    EXPECT_TRUE(shows(QUOR_STR_ERR_GENERAL_REQ_UPDATE));
    choose(QUOR_STR_BTN_GENERAL_UPD_LATER);
    choose(QUOR_STR_BTN_OZLE_SCRN_OZLE_BODY);
    EXPECT_TRUE(arrivesAt(Screens::BodyCondition));
}

TEST_F(RobotPage, ThePictureCanBeChangedOnceItIsKnown)
{
    cloud.load({"friends"});
    // Two failures: one for the load at the start, one for the load that the first tap makes. The
    // second tap then succeeds.
    cloud.switches.fail("robotProfile", 500, 2);
    open(Screens::RobotPage);
    tap("IconEdit");
    ASSERT_TRUE(confirmError());
    EXPECT_FALSE(shows(QUOR_STR_BTN_ICON_EDIT_RESET));
    tap("IconEdit");
    advance(1);
    shot("robot_page_photo");
    choose(QUOR_STR_BTN_ICON_EDIT_RESET);
    EXPECT_TRUE(cloud.requests("DELETE").isEmpty()); // It has no photo.
}
