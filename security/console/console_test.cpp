/*
 * Plays the owner's way through the remote console against a simulated cloud and video player, and
 * checks requests, messages and the scene reached. The fixture marks the first visit as done,
 * opens the console with buttons or map and waits for a picture; a test then drives on or breaks
 * something. Where a session ends, expectRobotFree checks that the robot was let go. The last
 * tests cover the drawn pads and the choice between robots.
 */
#include "engine/testing/fake_video_player.h"
#include "security/console/console_preview.h"
#include "security/console/pads/console_pads.h"
#include "security/console/remote_console.h"
#include "security/testing/security_fixture.h"
#include "ui/navigation/transition_manager.h"

namespace {

class Console : public SecurityTest {
protected:
    Console()
    {
        // Without this, the two introductory dialogs would hold up SetupCoroutine before the
        // stream starts.
        Prefs::SetBool("EmergencyMessageOnce", true);
        emptyScreens(*this, {Screens::Patrol});
    }

    void drive(bool onMap = false)
    {
        Prefs::SetBool("EmergencyIsInitialMapMode", onMap);
        load("1065_hontai_emergency");
        awaitPicture();
    }
    void awaitPicture()
    {
        // Gives up after 60 steps. A failed ASSERT leaves just this helper, so the calling test
        // still runs on.
        for (int waited = 0; waited < 60 && !picture().hasPicture; ++waited)
            step(1, 0.25);
        ASSERT_TRUE(picture().hasPicture);
        settle();
    }
    static LivePicture &picture() { return *world().findByType<LivePicture>(); }
    static FakeVideoPlayer &player() { return *FakeVideoPlayer::newest(); }
    QString lastOrder() { return cloud.requests("patrol_on_demand/request").last().json["attr"].toString(); }
};

// Goes through Command by number, so the texts must stand in the enum's order. An order is checked
// at both ends: by the request that reached the cloud and by the preview leaving Stand.
TEST_F(Console, EachButtonSendsItsOrderAndTheSmallRobotShowsIt)
{
    const char *orders[] = {
        R"("MoveForward","params":{"walk_speed":2,"walk_distance":0.3)",
        R"("MoveForward","params":{"walk_speed":2,"walk_distance":-0.3)",
        R"("MoveSideways","params":{"walk_speed":2,"walk_distance":0.3)",
        R"("MoveSideways","params":{"walk_speed":2,"walk_distance":-0.3)",
        R"("turn_angle":30)",
        R"("turn_angle":-30)",
        R"("elevation":35)",
        R"("azimuth":60)",
        R"("azimuth":-60)",
        R"("bark")",
        R"("howling")",
        R"("saluteSitBark")",
        R"("whistle")",
    };
    drive();
    shot("console_buttons");
    const ConsolePreview &preview = *world().findByType<ConsolePreview>();
    for (int command = 0; command < int(std::size(orders)); ++command) {
        // The behaviours sit behind the Actions menu, which is opened anew before each of them.
        if (command >= ConsoleCommands::BehaviourBark)
            use("Actions");
        use(QString("Command%1").arg(command));
        EXPECT_TRUE(lastOrder().contains(orders[command])) << lastOrder();
        EXPECT_FALSE(preview.IsStand()) << command;
        if (command == ConsoleCommands::GoFront) {
            // Half a second of delay and two seconds of walking fit in 2.5. At 12 cm a second the
            // walk ends at z = -24, as forward is -z.
            wait(2.5);
            EXPECT_TRUE(preview.IsStand());
            EXPECT_NEAR(preview.place->z(), -24, 0.01);
            EXPECT_NEAR(patrol("map/selfPosition/y").number(), 3.05, 0.01);
        }
        if (command == ConsoleCommands::BehaviourSaluteSit)
            shot("console_salute");
    }
    back();
    EXPECT_EQ(world().sceneName(), "1063_hontai_security");
    expectRobotFree();
}

// The first request is held up and fails, while the second tap goes out as usual. Two taps must
// make two requests: a third would be a repeat, which moves the robot long after the tap. The turn
// at the end shows that later orders still get through.
TEST_F(Console, AnOrderThatFailsIsNotGivenTwiceAndKeepsNobodyFromTheNext)
{
    drive();
    cloud.switches.delay("patrol_on_demand/request", 100, 1);
    cloud.switches.fail("patrol_on_demand/request", 503, 1);
    use("Command0");
    use("Command0");
    wait(45);
    EXPECT_EQ(sent("patrol_on_demand/request"), 2) << "The robot would walk on";
    use("Command4");
    EXPECT_TRUE(lastOrder().contains(R"("turn_angle":30)"));
}

// A wall brings a message, while free floor becomes the pointed goal. Going to the background
// hides the video and coming back doesn't start it again, so the start button must show.
TEST_F(Console, ATapOnTheMapSendsTheRobotThere)
{
    drive(true);
    tapMap(wall);
    ASSERT_TRUE(accept(QUOR_STR_GUD_STREAMING_SEC_MAP_WALL));
    tapMap(freeFloor);
    EXPECT_TRUE(map().IsTherePointedSemantic(freeFloor));
    shot("console_map");
    world().setInBackground(true);
    world().setInBackground(false);
    expectRobotFree();
    EXPECT_TRUE(item("StartButton")->isVisible());
}

// While POST requests fail, StartStreamCoroutine returns before it reports the missing map, so the
// general error stands alone. When just the map upload fails, the stream starts and the map
// message comes with it.
TEST_F(Console, AMissingMapIsToldOfOnlyWhenTheRobotCanBeDrivenWithoutOne)
{
    Prefs::SetBool("EmergencyIsInitialMapMode", true);
    cloud.switches.fail("POST", 500);
    // Opened directly, as drive would insist on a picture that can't come here.
    open("1065_hontai_emergency");
    ASSERT_TRUE(accept(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    EXPECT_FALSE(shows(QUOR_STR_ERR_STREAMING_SEC_MAP));

    cloud.switches.clear();
    cloud.switches.fail("/map/start", 500);
    drive(true);
    EXPECT_TRUE(accept(QUOR_STR_ERR_STREAMING_SEC_MAP));
    EXPECT_TRUE(picture().isShowVideo);
}

// Once the language request and the map upload have both timed out, SetupCoroutine ends with the
// general error and doesn't go on to the stream. The 300 merely bounds the wait; the rule tested
// is that the message comes within 60 seconds.
TEST_F(Console, AServerThatHangsIsToldOfBeforeAllItsQuestionsHaveTimedOut)
{
    Prefs::SetBool("EmergencyIsInitialMapMode", true);
    cloud.switches.delay("", 1000);
    const double begin = clock.now();
    open("1065_hontai_emergency");
    ASSERT_TRUE(runUntil([&] { return shows(QUOR_STR_ERR_GENERAL_CLOUD_ERR); }, 300));
    EXPECT_LT(clock.now() - begin, 60);
}

// The stall breaks the strict limits, so the robot is stopped and a lower quality offered;
// accepting opens a second stream at low. That one runs under the default limits and survives
// three pictures a second. When it stalls too, the message comes but no third stream is asked for.
TEST_F(Console, ASlowLineIsOfferedALowerQualityOnce)
{
    drive();
    use("Actions");
    player().setStalled(true);
    wait(20);
    expectRobotFree();
    // The breakdown must have closed the behaviour menu opened above.
    EXPECT_FALSE(shows(QUOR_STR_GUD_STREAMING_SEC_BARK));
    ASSERT_TRUE(accept(QUOR_STR_ERR_STREAMING_SEC_NETWORK_DOWN_SLOW));
    awaitPicture();
    EXPECT_EQ(cloud.requests("POST /stream").last().json["quality"], "low");
    EXPECT_TRUE(patrol("isRemoteControlled").flag());

    player().picturesASecond = 3;
    wait(20);
    EXPECT_TRUE(picture().isShowVideo);
    player().setStalled(true);
    wait(31);
    expectRobotFree();
    ASSERT_TRUE(shows(QUOR_STR_ERR_STREAMING_SEC_NETWORK_DOWN_SLOW));
    back();
    EXPECT_FALSE(shows(QUOR_STR_ERR_STREAMING_SEC_NETWORK_DOWN_SLOW));
    EXPECT_EQ(world().sceneName(), "1065_hontai_emergency");
    EXPECT_EQ(sent("POST /stream"), 2);
}

// Pairs ways for a session to end with the message each must bring. breakOff stores the reason
// before the player fails, because the console asks for it after the failure. A failure with no
// stored reason gives the server message.
TEST_F(Console, EveryOtherEndSaysWhyOnceTheRobotIsFree)
{
    const auto breakOff = [this](const char *reason) {
        cloud.robot().data("streamState").set(QJsonObject{{"status", "stopped"}, {"reason", reason}});
        emit player().failed(1);
    };
    const std::pair<std::function<void()>, eStringID> ends[] = {
        {[&] { breakOff("attentionOff"); }, QUOR_STR_ERR_STREAMING_SEC_SLEEP},
        {[&] { breakOff("networkSlow"); }, QUOR_STR_ERR_STREAMING_SEC_NETWORK_UP_SLOW},
        {[&] { emit player().failed(1); }, QUOR_STR_ERR_STREAMING_SEC_SERVER_DESIGN},
        {[&] { cloud.switches.fail("GET /stream$", 409, 1), emit player().failed(1); },
         QUOR_STR_ERR_REGST_FAIL_NW_TO_OZLE},
        {[&] { advance(600, 2); }, QUOR_STR_GUD_STREAMING_SEC_TIME_LIMIT},
    };
    for (const auto &[end, words] : ends) {
        SCOPED_TRACE(qPrintable(textOf(words)));
        // Clears the reason left by the round before, which would otherwise explain this round's
        // end.
        cloud.robot().data("streamState").remove();
        drive(true);
        end();
        expectRobotFree();
        EXPECT_TRUE(shows(words));
        EXPECT_TRUE(item("StartButton")->isVisible());
    }
}

// With a silent robot the walk would bring a message of its own later on. OnClick_Stop, which the
// console hands to GetStreamErrorResult, stops m_walk, so the stream's message stays the only one.
// The last wait gives a walk that wasn't stopped time to show its message.
TEST_F(Console, AStreamThatBreaksOffIsAllThatIsToldOfTheWalk)
{
    drive(true);
    cloud.switches.robotTemper = standin::Temper::Silent;
    tapAt(onMap(freeFloor));
    wait(3);
    emit player().failed(1);
    wait(14);
    ASSERT_TRUE(accept(QUOR_STR_ERR_STREAMING_SEC_SERVER_DESIGN));
    wait(35);
    EXPECT_FALSE(shows(QUOR_STR_ERR_STREAMING_SEC_PATROL_POINT));
}

// Leaves the console in several ways and checks after each that the robot was let go. The end
// checks the reverse: once the stream is stopped, going back sends no patrol or stream request.
TEST_F(Console, NoWayOutLeavesTheRobotFilmingAndAnIdleOneSendsNothing)
{
    // Leaves while the request is unanswered. Its answer is delayed by 2 and the wait of 3
    // outlasts it, so a success that comes after leaving must be undone as well.
    const auto leaveAfter = [this](const char *request) {
        use("StopButton");
        cloud.forgetRequests();
        cloud.switches.delay(request, 2, 1);
        tap("StartButton");
        EXPECT_TRUE(runUntil([&] { return sent(request) > 0; }));
        Util::Utility::GoToScene(Screens::Patrol);
        wait(3);
    };
    const std::pair<const char *, std::function<void()>> ways[] = {
        {"the back button", [&] { loseNextStops(), use("BackButton"); }},
        {"a push", [&] { loseNextStops(), Util::Utility::GoToScene(Screens::Home); }},
        {"while remote mode is asked for", [&] { leaveAfter("patrol_on_demand/execute"); }},
        {"while the stream is asked for", [&] { leaveAfter("POST /stream"); }},
        {"while the robot sets off",
         [&] { tapAt(onMap(freeFloor)), wait(1), Util::Utility::GoToScene(Screens::Home); }},
    };
    for (const auto &[what, leave] : ways) {
        SCOPED_TRACE(what);
        drive(true);
        leave();
        wait(2);
        expectRobotFree();
    }

    drive();
    use("StopButton");
    cloud.forgetRequests();
    back();
    EXPECT_EQ(sent("patrol_on_demand") + sent("/stream"), 0);
}

// Removing the key brings back both introductory dialogs, which come before the check for a
// patrol. Accepting the patrol message closes the console, without a request for control or for a
// stream.
TEST_F(Console, APatrollingRobotIsLeftAlone)
{
    Prefs::DeleteKey("EmergencyMessageOnce");
    patrol("missions/0/state").set("ONGOING");
    open("1065_hontai_emergency");
    ASSERT_TRUE(accept(QUOR_STR_GUD_STREAMING_SEC_HELP_INTRO));
    ASSERT_TRUE(accept(QUOR_STR_GUD_STREAMING_SEC_HELP_NOTICE_01_JP));
    ASSERT_TRUE(accept(QUOR_STR_ERR_SECURITY_CONF_PATROL_ACTION));
    EXPECT_EQ(world().sceneName(), "1063_hontai_security");
    EXPECT_EQ(sent("patrol_on_demand") + sent("/stream"), 0);
}

// A null order means that the stroke must send nothing. Offsets are in screen pixels with y down,
// and the pad's own units are smaller: 20 up is enough although the pad asks for 32. The swipe
// (-40, -30) points 53 degrees left of straight up, which is a left turn.
TEST_F(Console, ThePadsTellOrdersByDirection)
{
    open("ConsolePadGallery");
    shot("console_pads");
    const QPoint middle = centreOf(item("RoadPad"));
    const std::tuple<const char *, QPoint, QPoint, const char *> strokes[] = {
        {"Road", {}, {0, -20}, "MoveForward"},
        {"Road", {}, {0, -10}, nullptr},
        {"Road", {50, 50}, {}, nullptr},
        {"Road", {-60, 5}, {}, "Side"},
        {"Swipe", {}, {-40, -30}, "\"turn_angle\":30"},
        {"Swipe", {}, {5, 5}, nullptr},
        {"Touch", {150, 50}, {}, "Side"},
    };
    for (const auto &[pad, from, way, order] : strokes) {
        tapText(pad);
        cloud.forgetRequests();
        drag(middle + from, middle + from + way);
        // The road needs 0.8 s to run through and ignores presses meanwhile, so the next stroke
        // has to wait.
        wait(1.25);
        ASSERT_EQ(sent("patrol_on_demand"), order ? 1 : 0) << way.y();
        EXPECT_TRUE(!order || lastOrder().contains(order));
    }
}

// The patrol sets off after the list is shown, so the check has to happen when a robot is picked.
// A refusal stays on the list, where another robot can still be picked.
TEST_F(Console, ThePartnersLinkAsksWhichOfSeveralRobots)
{
    emptyScreens(*this, {Screens::RemoteConsole});
    cloud.data("robots/mivo-2/status/userSetupCompleted").set(true);
    cloud.data("robots/mivo-2/setting/general/name").set("Kuro");
    restartApp();
    speakEnglish();
    Prefs::DeleteKey("FirstHontaiAddPopup");
    signInOwner();
    open("1066_select_brovan");
    shot("console_pick_several");
    ASSERT_TRUE(cloud.robot().setOffOnPatrol());
    const auto pick = [this](const char *name) {
        tapText(name);
        settle();
        return accept(QString("with %1?").arg(name));
    };
    ASSERT_TRUE(pick("Mochi"));
    ASSERT_TRUE(accept("Mochi is patrolling"));
    EXPECT_EQ(world().sceneName(), "1066_select_brovan");

    ASSERT_TRUE(pick("Kuro"));
    EXPECT_EQ(world().sceneName(), "1065_hontai_emergency");
    EXPECT_EQ(app().cdid(), "mivo-2");
}

// With a single robot nothing is picked: a refusal leaves the scene, and a free robot leads
// straight to the console.
TEST_F(Console, ThePartnersLinkChecksAnOnlyRobotAtOnce)
{
    emptyScreens(*this, {Screens::RemoteConsole});
    app().SetPatrolling({{Cloud::robotId, true}});
    open("1066_select_brovan");
    shot("console_pick");
    ASSERT_TRUE(accept("Mochi is patrolling"));
    EXPECT_NE(world().sceneName(), "1066_select_brovan");

    app().SetPatrolling({{Cloud::robotId, false}});
    open("1066_select_brovan");
    EXPECT_EQ(world().sceneName(), "1065_hontai_emergency");
}

} // namespace
