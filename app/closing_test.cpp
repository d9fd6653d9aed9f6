/*
 * Checks how the app sleeps, wakes and closes, with a FrameBeat that keeps the frames coming while
 * QTest waits in real time. Several tests first send the robot about, which opens a stream, and
 * then count the DELETE /stream requests to see when it is let go. The cloud's switches hold or
 * fail a request to bring about the awkward moments.
 */
#include "app/closing.h"
#include "app/frame_beat.h"
#include "owner/robots/robot_hold.h"
#include "security/testing/security_fixture.h"
#include "setup/testing/setup_fixture.h"

#include <QTest>

#include <csignal>

namespace {

// With the frames of the real program, which beat by the clock on the wall.
class Closing : public SecurityTest {
protected:
    // Returns as soon as one POST /stream has been sent, whether or not it has been answered.
    void sendRobotAbout()
    {
        open("1069_hontai_map");
        tap("MainButton");
        EXPECT_TRUE(runUntil([&] { return sent("POST /stream") == 1; }));
    }
};

TEST_F(Closing, AMinimisedAppSleepsOnceTheRobotIsFree)
{
    // While the answer is held, no DELETE may go out. The minimised app has to stay awake until
    // the release lets it send one.
    cloud.switches.hold("POST /stream", 1);
    sendRobotAbout();
    const FrameBeat beat(window, world());
    window.showMinimized();
    QTest::qWait(100);
    EXPECT_EQ(sent("DELETE /stream"), 0);
    cloud.switches.release();
    EXPECT_TRUE(QTest::qWaitFor([] { return !RobotHold::isAny(); }));
    EXPECT_EQ(sent("DELETE /stream"), 1);

    constexpr int longerThanAFrame = 200;
    QTest::qWait(longerThanAFrame);
    const quint64 frame = clock.frame();
    QTest::qWait(longerThanAFrame);
    EXPECT_EQ(clock.frame(), frame);
    expectRobotFree();
}

TEST_F(Closing, AComputerThatSleptBringsTheAppBackAsFromTheBackground)
{
    sendRobotAbout();
    settle();
    const FrameBeat beat(window, world());
    QTest::qWait(100);
    EXPECT_EQ(sent("DELETE /stream"), 0);
    clock.skip(36'000);
    EXPECT_TRUE(QTest::qWaitFor([this] { return sent("DELETE /stream") == 1; }));
    EXPECT_TRUE(hasLogged("バックグランドから復帰した"));
}

TEST_F(Closing, ASceneIsNotSeenBeforeItsFirstFrame)
{
    // Frame 0 stands for "not yet" in both, and only the first synchronisation after the load is
    // kept.
    quint64 loaded = 0, seen = 0;
    QObject::connect(&world(), &World::sceneLoaded, &window, [&] { loaded = clock.frame(); });
    QObject::connect(&window, &QQuickWindow::beforeSynchronizing, &window, [&] {
        if (loaded && !seen)
            seen = clock.frame();
    });
    const FrameBeat beat(window, world());
    world().loadScene("1069_hontai_map");
    EXPECT_TRUE(QTest::qWaitFor([&] { return seen > 0; }));
    EXPECT_GT(seen, loaded);
}

TEST_F(Closing, ASignalClosesTheProgramAndTheRobotIsFreeBeforeItEnds)
{
    sendRobotAbout();
    settle();
    const FrameBeat beat(window, world());
    closeOnSignals();
    loseNextStops();
    // The timer fires only once exec is running, so the signal finds a loop that it can end.
    QTimer::singleShot(0, [] { raise(SIGTERM); });
    QGuiApplication::exec();
    letRobotsGo(world());
    EXPECT_EQ(sent("DELETE /stream"), 2);
    expectRobotFree();
}

using ClosingWifi = SetupTest;

// The status screen has left the search to this one, and its last change of screen says so for as long as it stands.
TEST_F(ClosingWifi, EndsTheSearchForARouter)
{
    cloud.switches.robotDelay = 3;
    open(Screens::WifiStatus);
    choose(QUOR_STR_BTN_WIFI_STUS_ADD_WIFI);
    choose(QUOR_STR_BTN_WIFI_STUS_WPS_CONF);
    ASSERT_TRUE(sees(QUOR_STR_GUD_WIFI_WPS_1_INTRO_02));
    // Only the first cancelWPS fails, so the two messages are that one and its repeat.
    cloud.switches.fail("cancelWPS", 500, 1);
    const FrameBeat beat(window, world());
    letRobotsGo(world());
    EXPECT_EQ(messages("cancelWPS").size(), 2);
}

} // namespace
