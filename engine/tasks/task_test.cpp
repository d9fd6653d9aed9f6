/*
 * Checks in which frame each kind of wait ends, and what a stop, a pause or a vanished owner does
 * to a task. The cases start coroutines through the fixture or a component, drive the frames with
 * step() and advance(), then compare what the coroutines noted, or whether they still run, with
 * what is expected.
 */
#include "engine/tasks/answer.h"
#include "engine/testing/scene_fixture.h"

#include <QScopeGuard>

using Tasks = SceneTest;

namespace {

Task<int> slowDouble(int value)
{
    co_await seconds(1);
    co_return value * 2;
}

} // namespace

TEST_F(Tasks, EachWaitTakesItsNumberOfFrames)
{
    QList<quint64> woke;
    await([](QList<quint64> *woke) -> Task<> {
        const auto note = [=] { woke->append(world().clock().frame()); };
        co_await until([] { return true; });
        note();
        co_await nextFrame();
        note();
        co_await endOfFrame();
        note();
        co_await frames(3);
        note();
        co_await seconds(0);
        note();
        EXPECT_EQ(co_await slowDouble(21), 42);
        note();
        EXPECT_FALSE(co_await until([] { return false; }, 0.5));
        note();
    }(&woke));
    // A condition that already holds costs no frame, and endOfFrame() stays in frame 1. Then come
    // 3 frames, 1 for seconds(0), 60 for the second in slowDouble() and 30 for the half-second
    // limit.
    EXPECT_EQ(woke, (QList<quint64>{0, 1, 1, 4, 5, 65, 95}));
}

TEST_F(Tasks, OnlyRealTimePassesInTheBackground)
{
    const TaskHandle appTime = tasks().run([]() -> Task<> { co_await seconds(10); });
    const TaskHandle realTime = tasks().run([]() -> Task<> { co_await realSeconds(10); });
    clock.skip(60);
    step();
    EXPECT_TRUE(appTime.isRunning());
    EXPECT_FALSE(realTime.isRunning());
}

TEST_F(Tasks, StoppedFromInsideRunsToItsNextWaitAndReleasesItsGuards)
{
    QStringList seen;
    TaskHandle task;
    task = tasks().run([&]() -> Task<> {
        const auto guard = qScopeGuard([&] { seen << "released"; });
        co_await nextFrame();
        task.stop();
        seen << "after the stop";
        // The child is never entered: proceed() sees the stop as soon as this frame suspends, and
        // destroying the frame fires the guard.
        co_await slowDouble(1);
        seen << "never";
    });
    advance(2);
    EXPECT_EQ(seen, (QStringList{"after the stop", "released"}));
}

TEST_F(Tasks, ATaskThatEndsItsOwnerInItsFirstStepEndsToo)
{
    Component *owner = world().add<Component>(world().newObject("Owner"));
    const TaskHandle task = owner->run([=]() -> Task<> {
        SceneObject::setActive(owner, false);
        co_await nextFrame();
    });
    EXPECT_FALSE(task.isRunning());
}

TEST_F(Tasks, WhoWaitsForATaskHearsInTheSameFrameHowItEnded)
{
    Component *owner = world().add<Component>(world().newObject("Owner"));
    TaskHandle finishing, doomed;
    QList<std::pair<bool, quint64>> heard;
    tasks().run([&]() -> Task<> {
        co_await nextFrame();
        for (const TaskHandle &other : {finishing, doomed}) {
            const bool finished = co_await other;
            heard.append({finished, clock.frame()});
        }
    });
    finishing = owner->run(slowDouble(1));
    doomed = owner->run([]() -> Task<> { co_await seconds(100); });
    advance(2);
    world().destroy(owner->object());
    step(2);
    // The second in slowDouble() ends in frame 60. The owner is destroyed after frame 120, and its
    // task is heard as stopped within the two steps that follow.
    EXPECT_EQ(heard, (QList<std::pair<bool, quint64>>{{true, 60}, {false, 122}}));
}

TEST_F(Tasks, APausedTaskWaitsForItsResume)
{
    const TaskHandle task = tasks().run(slowDouble(1));
    task.pause();
    advance(3);
    EXPECT_TRUE(task.isRunning());
    // The wait's start doesn't move during a pause, so three seconds have passed for it and one
    // step is enough.
    task.resume();
    step();
    EXPECT_FALSE(task.isRunning());
}

TEST_F(Tasks, EvenTheQuickestWorkerNeverEndsWithinTheCall)
{
    // Repeated because the outcome depends on how fast a worker thread happens to be.
    for (int i = 0; i < 500; ++i)
        ASSERT_TRUE(tasks().run([]() -> Task<> { co_await onWorker([] { return 7; }); }).isRunning());
}

TEST_F(Tasks, SlowWorkOnAWorkerCostsATestOneFrame)
{
    const auto work = [] {
        QThread::msleep(50);
        return 7;
    };
    EXPECT_EQ(await(onWorker(work)), 7);
    EXPECT_LE(clock.frame(), 1u);
}
