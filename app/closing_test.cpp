#include "app/closing.h"
#include "app/frame_beat.h"
#include "security/testing/security_fixture.h"

#include <QTest>

#include <csignal>

namespace {

// With the frames of the real program, which beat by the clock on the wall.
class Closing : public SecurityTest {
protected:
    void sendRobotAbout()
    {
        open("1069_hontai_map");
        tap("MainButton");
        EXPECT_TRUE(runUntil([&] { return sent("POST /stream") == 1; }));
    }
};

TEST_F(Closing, AMinimisedAppSleepsOnceTheRobotIsFree)
{
    cloud.switches.hold("POST /stream", 1);
    sendRobotAbout();
    const FrameBeat beat(window, world());
    window.showMinimized();
    QTest::qWait(100);
    EXPECT_EQ(sent("DELETE /stream"), 0);
    cloud.switches.release();
    EXPECT_TRUE(QTest::qWaitFor([&] { return sent("DELETE /stream") == 1; }));

    constexpr int longerThanAFrame = 200;
    QTest::qWait(longerThanAFrame);
    const quint64 frame = clock.frame();
    QTest::qWait(longerThanAFrame);
    EXPECT_EQ(clock.frame(), frame);
    expectRobotFree();
}

TEST_F(Closing, ASignalClosesTheProgramAndTheRobotIsFreeBeforeItEnds)
{
    sendRobotAbout();
    settle();
    const FrameBeat beat(window, world());
    closeOnSignals();
    loseNextStops();
    QTimer::singleShot(0, [] { raise(SIGTERM); });
    QGuiApplication::exec();
    letRobotsGo(world());
    EXPECT_EQ(sent("DELETE /stream"), 2);
    expectRobotFree();
}

} // namespace
