/*
 * Drives the patrol page as an owner would, against a test cloud whose data and failures each test
 * sets. patrol() reaches into the server's data, cloud.switches makes requests fail, lag or answer
 * oddly, and use and accept press items and answer dialogs. The page reads when it opens, so data
 * set before openHome is what it shows, and data set afterwards plays a change from elsewhere that
 * it doesn't know of yet.
 */
#include "owner/signin/sign_in.h"
#include "security/reports/report_lines.h"
#include "security/reports/report_summary.h"
#include "security/testing/security_fixture.h"

#include <QSignalSpy>

namespace {

class PatrolHome : public SecurityTest {
protected:
    void openHome() { open("1063_hontai_security"); }
};

TEST_F(PatrolHome, GreetsOnceAndShowsTheLastThreeDays)
{
    // The other tests open the page without meeting the welcome popups, so the flag has to go for
    // them to appear.
    Prefs::DeleteKey("SecurityMapMessageOnce");
    openHome();
    shot("patrol_welcome");
    ASSERT_TRUE(accept(QUOR_STR_GUD_SECURITY_HELP_HELP_INTRO));
    shot("patrol_caution");
    EXPECT_FALSE(shows(QUOR_STR_GUD_STREAMING_SEC_HELP_NOTICE_01_JP));
    ASSERT_TRUE(accept(QUOR_STR_GUD_SECURITY_HELP_NOTICE_02_JP));
    // Checked only here, because the page stores it after the second popup and not after the
    // first.
    EXPECT_TRUE(Prefs::GetBool("SecurityMapMessageOnce"));
    for (const char *words : {"will start the daily patrol", "found Hana and others", "found Fumi."})
        EXPECT_TRUE(isOnScreen(words)) << words;
    shot("patrol_home");

    use("PatrolHomePage/HelpButton");
    shot("patrol_help");
    // Two steps back: one closes the help, the other leaves the page.
    back();
    pressBack();
    EXPECT_TRUE(runUntilScene(SceneRoute::of(Screens::RobotPage)->scene));
}

TEST_F(PatrolHome, AnOldFirmwareLeadsBackToTheRobotsPage)
{
    cloud.robot().data("status/firmwareVersion").set("1.05");
    // The app already holds the robot's data, so the changed version has to be fetched before the
    // page checks it.
    await(RiRode::SignIn::SetupRobotInfoCoroutine());
    open("1063_hontai_security");
    // Closes the message about the firmware. The page then leaves by itself, as checkFirmware
    // calls goBack.
    back();
    EXPECT_EQ(world().sceneName(), SceneRoute::of(Screens::RobotPage)->scene);
}

TEST_F(PatrolHome, SaysWhatTheRobotIsAbout)
{
    // State, active flag, expected words, and whether the switch is there. The flag matters only
    // for READY: a FINISH mission reads as off although it is active, and START and ONGOING have
    // words of their own and no switch.
    const std::tuple<QString, bool, eStringID, bool> cases[] = {
        {"READY", true, QUOR_STR_STU_SECURITY_PATROL_ON, true},
        {"READY", false, QUOR_STR_STU_SECURITY_PATROL_OFF, true},
        {"FINISH", true, QUOR_STR_STU_SECURITY_PATROL_OFF, false},
        {"START", true, QUOR_STR_STU_SECURITY_PATROL_IDLE, false},
        {"ONGOING", true, QUOR_STR_STU_SECURITY_PATROL_ACTION, false},
    };
    for (const auto &[state, active, words, hasSwitch] : cases) {
        patrol("missions/0").merge({{"state", state}, {"active", active}});
        openHome();
        EXPECT_TRUE(shows(words)) << state;
        EXPECT_EQ(item("PatrolSwitch")->isVisible(), hasSwitch) << state;
    }
}

TEST(ReportLines, SumADayUp)
{
    using enum eStringID;
    // Whom the robot found outweighs the patrol's state: ON_PATROL with FOUND_SOMEONE is told as a
    // person, not as a start. A known person without an id is told as unknown. NO_COMPLETED_TASKS
    // means not started, unless a cancelled task shows that the robot did set out.
    const std::pair<PatrolRecord::PatrolReport, eStringID> cases[] = {
        {{.findPersonState = "FOUND_ONE_KNOWN_PERSON"}, QUOR_STR_STU_SECURITY_LOG_UNKNOWN_PERSON},
        {{.patrolState = "ON_PATROL", .findPersonState = "FOUND_SOMEONE"}, QUOR_STR_STU_SECURITY_LOG_UNKNOWN_PERSON},
        {{.patrolState = "ON_PATROL"}, QUOR_STR_STU_SECURITY_LOG_PATROL_START},
        {{.patrolState = "NO_COMPLETED_TASKS"}, QUOR_STR_STU_SECURITY_LOG_NORECORD_NOT_START},
        {{.patrolState = "NO_COMPLETED_TASKS", .canceledTasks = {{.id = "1"}}}, QUOR_STR_STU_SECURITY_LOG_UNDISCOVERED},
        {{.patrolState = "NEW"}, QUOR_STR_STU_SECURITY_LOG_UNDISCOVERED},
    };
    for (const auto &[report, words] : cases) {
        EXPECT_EQ(ReportLines::summaryOf(report).message, words) << report.patrolState;
        EXPECT_TRUE(ReportLines::summaryOf(report).personIds.isEmpty());
    }
}

TEST_F(PatrolHome, TheSwitchReadsAgainWhatItCouldNotReadBeforeItMissesIt)
{
    patrol("missions/0/active").set(false);
    // Fails twice: once as the page opens and once at the first press. The second press gets
    // through, so it has to turn the patrol on.
    cloud.switches.fail("getCurrentMap", 500, 2);
    openHome();
    const QSignalSpy told(item("PatrolSwitch"), SIGNAL(spokenCheckedChanged()));
    use("PatrolSwitch");
    ASSERT_TRUE(accept(QUOR_STR_ERR_GENERAL_SYSTEM_ERR));
    // The switch must not announce a change that didn't happen.
    EXPECT_EQ(told.count(), 0);
    EXPECT_FALSE(item("PatrolSwitch")->property("isOn").toBool());
    use("PatrolSwitch");
    EXPECT_TRUE(patrol("missions/0/active").flag());
    EXPECT_TRUE(item("PatrolSwitch")->property("isOn").toBool());

    patrol("missions/0/active").set(false);
    // Fails only as the page opens. The press reads the people again and finds them, so no dialog
    // stands in its way.
    cloud.switches.fail("listPeople", 500, 1);
    openHome();
    ASSERT_TRUE(accept(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    use("PatrolSwitch");
    EXPECT_TRUE(patrol("missions/0/active").flag());

    // The patrol is still on from the step before, so the first press turns it off. The second
    // finds nobody to visit and has to leave it off.
    patrol("people").remove();
    openHome();
    use("PatrolSwitch");
    use("PatrolSwitch");
    EXPECT_TRUE(accept("To turn on Mochi's patrol"));
    EXPECT_FALSE(patrol("missions/0/active").flag());
}

TEST_F(PatrolHome, ThePatrolThatIsTurnedOnGoesToThePresentDestinationAndLooksForEverybody)
{
    patrol("missions/0/active").set(false);
    openHome();
    // Changed after the page has read map and people, so only a fresh read at the press can bring
    // the new marker and Aki into the mission.
    patrol("map/semantics/1/id").set("marker-window"); // On another phone.
    patrol("people").append(standin::Object{{"id", "person-9"}, {"name", "Aki"}, {"registrationType", "MANUAL"}});
    use("PatrolSwitch");
    EXPECT_TRUE(item("PatrolSwitch")->property("isOn").toBool() && patrol("missions/0/active").flag());
    QStringList goals;
    for (const standin::Data &task : patrol("missions/0/tasks").children())
        goals.append(task["objectiveID"].text());
    // The leading space comes from a first task with no objective. The people follow in their
    // order, and the destination comes last.
    EXPECT_EQ(goals.join(' '), " person-1 person-2 person-3 person-9 marker-window");
    // The switch keeps the hour that the mission had, 04:00 UTC.
    EXPECT_EQ(patrol("missions/0/occurrenceUTC").text(), "0 4 * * *");
}

TEST_F(PatrolHome, TodaysLineFollowsTheSwitch)
{
    openHome();
    // The patrol is on at first, so the first press brings the line for off and the second the one
    // for on. Each must be absent before its press, or the check would prove nothing.
    for (const auto line : {QUOR_STR_STU_SECURITY_LOG_BEFORE_PATROL_OFF, QUOR_STR_STU_SECURITY_LOG_BEFORE_PATROL_ON}) {
        EXPECT_FALSE(shows(line));
        use("PatrolSwitch");
        EXPECT_TRUE(shows(line));
    }

    use("ToSettings");
    // Set while the settings are open, so the line can only change if coming back reads the
    // missions anew.
    patrol("missions/0/active").set(false); // As when nobody is left to visit.
    back();
    EXPECT_TRUE(shows(QUOR_STR_STU_SECURITY_LOG_BEFORE_PATROL_OFF));
}

TEST_F(PatrolHome, AServerThatHangsIsToldOfOnceAlsoOnTheWayToTheSettings)
{
    cloud.switches.delay("", 100);
    openHome();
    // Several reads of loadAll fail here, yet there must be one dialog and no second.
    EXPECT_TRUE(accept(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    EXPECT_FALSE(accept(QUOR_STR_ERR_GENERAL_CLOUD_ERR));

    cloud.switches.clear();
    openHome();
    // The page has loaded well this time, so the error comes from the way to the settings.
    cloud.switches.delay("", 100);
    use("ToSettings");
    EXPECT_TRUE(accept(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    wait(30); // Some of its questions are waited for longer.
    EXPECT_FALSE(accept(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
}

TEST_F(PatrolHome, StopsTodaysPatrolOnlyWhenTheRobotHas)
{
    patrol("missions/0/state").set("ONGOING");
    // This robot goes on in spite of the cancel. The missions can be read all the while, so when
    // the time is up the owner hears that the patrol couldn't be stopped, not that the cloud
    // failed.
    cloud.switches.robotTemper = Temper::Stubborn;
    openHome();
    shot("patrol_running");
    use("StopPatrol");
    ASSERT_TRUE(accept(QUOR_STR_GUD_SECURITY_CONFIRM_STOP));
    ASSERT_TRUE(accept(QUOR_STR_ERR_SECURITY_PATROL_STOP));

    cloud.switches.robotTemper = Temper::Obedient;
    for (const char *request : {"mission/cancel", "listUnfinishedMissions"}) {
        // The first request fails the cancel itself, the second the watching after it. Either way
        // nobody knows what the robot does, so the cloud is named.
        cloud.switches.fail(request, 500);
        use("StopPatrol");
        ASSERT_TRUE(accept(QUOR_STR_GUD_SECURITY_CONFIRM_STOP));
        EXPECT_TRUE(accept(QUOR_STR_ERR_GENERAL_CLOUD_ERR)) << "the robot has no part in it: " << request;
        cloud.switches.clear();
    }
    for (const bool hasEndedByItself : {false, true}) {
        // The failed round before may have stopped the robot unseen, so each round starts from a
        // patrol under way.
        patrol("missions/0/state").set("ONGOING");
        openHome();
        // Another id takes the mission's place in the list. The page no longer finds the one it
        // cancelled, and tells of a patrol that ended by itself.
        if (hasEndedByItself)
            patrol("missions/0").merge({{"id", "tomorrow"}, {"state", "READY"}});
        use("StopPatrol");
        ASSERT_TRUE(accept(QUOR_STR_GUD_SECURITY_CONFIRM_STOP));
        ASSERT_TRUE(
            accept(hasEndedByItself ? QUOR_STR_STU_SECURITY_LOG_PATROL_END : QUOR_STR_GUD_SECURITY_PATROL_STOP));
        EXPECT_TRUE(shows(QUOR_STR_STU_SECURITY_PATROL_ON));
        EXPECT_FALSE(shows(QUOR_STR_STU_SECURITY_LOG_PATROL_START));
        EXPECT_FALSE(app().GetCurrentRobotInfo().patrolling);
    }
}

TEST_F(PatrolHome, APatrolThatHasBegunMeanwhileCanBeStopped)
{
    // The two rows reach the reload by different ways: the switch through its failed change, the
    // settings through goTo when the page doesn't open.
    for (const char *row : {"PatrolSwitch", "ToSettings"}) {
        patrol("missions/0/state").set("READY");
        openHome();
        patrol("missions/0/state").set("ONGOING");
        use(row);
        ASSERT_TRUE(accept(QUOR_STR_ERR_SECURITY_CONF_PATROL_ACTION)) << row;
        EXPECT_TRUE(shows(QUOR_STR_STU_SECURITY_PATROL_ACTION) && item("StopPatrol")->isVisible()) << row;
    }
}

TEST_F(PatrolHome, APatrolUnderWayCanBeStoppedThoughTheOtherMissionsCantBeRead)
{
    patrol("missions/0/state").set("ONGOING");
    // Fails once, as the page opens. The running patrol comes from another request, so it
    // outweighs the error, and the later watching can read the list again.
    cloud.switches.fail("listUnfinishedMissions", 500, 1);
    openHome();
    ASSERT_TRUE(accept(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    EXPECT_TRUE(shows(QUOR_STR_STU_SECURITY_PATROL_ACTION));
    use("StopPatrol");
    ASSERT_TRUE(accept(QUOR_STR_GUD_SECURITY_CONFIRM_STOP));
    EXPECT_TRUE(accept(QUOR_STR_GUD_SECURITY_PATROL_STOP));
}

TEST_F(PatrolHome, ALineNamesTheFirstWhomTheRobotFoundHoweverLateTheAnswer)
{
    // One person's answer comes late, and the wait below outlasts it. The line has to name the
    // first found, not the first answered.
    cloud.switches.delay("getPerson", 3, 1);
    openHome();
    wait(5);
    EXPECT_TRUE(isOnScreen("found Hana and others"));
}

TEST_F(PatrolHome, APatrolThatCouldntBeReadIsNeitherOnNorOff)
{
    for (const char *request : {"listUnfinishedMissions", "listCurrentMissions"}) {
        // An answer without data counts as unread. Each of the two lists alone is enough to make
        // the page say that it doesn't know.
        cloud.switches.answer(request, Response(standin::Object{{"data", QJsonValue()}}));
        openHome();
        ASSERT_TRUE(accept(QUOR_STR_ERR_GENERAL_CLOUD_ERR)) << request;
        shot("patrol_unread");
        EXPECT_FALSE(shows(QUOR_STR_STU_SECURITY_PATROL_OFF) || item("PatrolSwitch")->isVisible()) << request;
        EXPECT_FALSE(shows(QUOR_STR_STU_SECURITY_LOG_BEFORE_PATROL_OFF)) << request;
        cloud.switches.clear();
        // The failure is cleared by now, so reading again has to bring the switch back without
        // opening the page anew.
        use("ReadPatrolAgain");
        EXPECT_TRUE(shows(QUOR_STR_STU_SECURITY_PATROL_ON) && item("PatrolSwitch")->isVisible()) << request;
    }
    // Here the data is there and only its list is null. That means no mission yet, so the page
    // says off and offers no second reading.
    const standin::Object noList{{"listUnfinishedMissions", QJsonValue()}};
    cloud.switches.answer("listUnfinishedMissions", Response(standin::Object{{"data", noList}}));
    openHome();
    EXPECT_TRUE(shows(QUOR_STR_STU_SECURITY_PATROL_OFF) && !item("ReadPatrolAgain")->isVisible())
        << "there is none yet";
}

TEST_F(PatrolHome, ThePatrolThatTheRobotWalksAtItsHourIsInTodaysReport)
{
    // Moves the clock on, lets the app take a step, has the robot look at its schedule, and gives
    // the state of its patrol, which is empty when none runs.
    const auto keepSchedule = [this](int hoursLater) {
        clock.skip(hoursLater * 3600);
        step();
        cloud.robot().keepSchedule();
        return cloud.robot().patrolState();
    };
    EXPECT_EQ(keepSchedule(0), "");
    ASSERT_EQ(keepSchedule(1), "START");
    wait(25);
    openHome();
    EXPECT_TRUE(shows(QUOR_STR_STU_SECURITY_PATROL_ACTION));
    use("ToMap");
    shot("patrol_watched");
    EXPECT_GT(patrol("map/selfPosition/x").number(), 3);

    // Long enough for the robot to finish, which the empty state then confirms.
    wait(45);
    EXPECT_EQ(keepSchedule(0), "");
    // Coming back from the map sets the page up again, and this is how the finished patrol gets
    // into today's report, the first of the days.
    back();
    EXPECT_TRUE(shows(QUOR_STR_STU_SECURITY_PATROL_ON));
    const auto today = world().findByType<ReportSummary>()->days.at(0);
    EXPECT_EQ(today["message"], "Your mivo found Hana and others.");
}

TEST_F(PatrolHome, WarnsOfMobileDataBeforeTheConsole)
{
    emptyScreens(*this, {Screens::RemoteConsole});
    // Mobile data makes the stream check ask before it lets the owner through.
    fakePhone.state.network = Phone::Network::Cellular;
    openHome();
    use("ToConsole");
    choose(QUOR_STR_GUD_PHOTO_LIST_HIDE_MSG);
    ASSERT_TRUE(accept(QUOR_STR_GUD_PHOTO_LIST_STREAMING));
    EXPECT_EQ(world().sceneName(), SceneRoute::of(Screens::RemoteConsole)->scene);
    // The choice not to be asked again has to be stored along with going on.
    EXPECT_TRUE(Prefs::GetBool("EmergencyStreamCautionCheck"));
}

} // namespace
