/*
 * Measures the home scene from several sides: how long it takes to become ready, what a frame of
 * it costs when shown, at rest or covered, and how fast it answers a screen reader. Each benchmark
 * makes its own Owner and calls takeTodaysStamp first, because an open stamp card would change
 * what is measured. Waiting is counted in app time through Owner, while the cost of frames comes
 * from bench.time or the processor's clock.
 */
#include "benchmarks/owner.h"
#include "home/robot/dances/tavlin_data_manager.h"
#include "home/scene/home_scene.h"
#include "server/legacy/api_helper.h"
#include "ui/navigation/transition_manager.h"

#include <QAccessible>
#include <QThread>

namespace {

// So that no later visit waits for the owner to close the stamp card, or that of a friend's visit.
void takeTodaysStamp(Owner &owner)
{
    owner.enter("1004_home");
    owner.secondsUntil([] { return world().findByType<LoginBonusPopupController>()->IsOpen(); });
    owner.enter("1004_home");
    owner.wait(3);
    owner.leave();
    owner.wait(2);
}

// The robot's settings, the list of packages and the dances each wait for the one before.
Task<> longestChain(TavlinDataManager *dances)
{
    co_await APIHelper::GetRobotsSystemSetting(Cloud::robotId);
    co_await dances->LoadMaster();
    co_await dances->LoadTavlinDataAssetAll();
}

double startOfHome(Owner &owner)
{
    // enter() has already done two frames when secondsUntil begins to count, so the result leaves
    // them out. The manager belongs to the scene just entered and is not used after leave().
    owner.enter("1004_home");
    const auto *manager = world().findByType<quor_1004_home_SceneManager>();
    const double seconds = owner.secondsUntil([&] { return !manager->isBusy(); });
    owner.leave();
    owner.wait(2);
    return seconds;
}

} // namespace

// Compares two ways of waiting for the same late answers. If the chain alone takes 1 s and home
// 1.2 s, the ratio is 1.2 and within 1.3; a home that put further requests behind the chain would
// exceed it.
BENCHMARK(homeStart)
{
    Owner owner(bench);
    takeTodaysStamp(owner);
    // Set after the stamp visits, so that these are not slowed, and before the chain, so that the
    // chain and both homes meet the same delay.
    owner.cloud.switches.delay("", 0.1);

    auto *dances = world().add<TavlinDataManager>(world().sceneRoot());
    const double alone = owner.secondsUntil([chain = dances->run(longestChain(dances))] { return !chain.isRunning(); });
    bench.require(dances->IsLoadedTavlinDataAssetAll(), "the dances are loaded");
    owner.leave();
    owner.wait(2);

    const double again = startOfHome(owner);
    bench.report(QString("Coming home (%1 s), answers 100 ms late, against its longest chain").arg(again, 0, 'f', 2),
                 again / alone, 1.3, "times");

    // The cloud outlives the restart and keeps its delay. Signing in again happens inside
    // relaunch(), before startOfHome counts, so it is no part of the ratio.
    owner.relaunch();
    const double first = startOfHome(owner);
    bench.report(QString("The same after a launch (%1 s), which loads the robots too").arg(first, 0, 'f', 2),
                 first / alone, 2.6, "times");
}

BENCHMARK(homeView)
{
    Owner owner(bench);
    takeTodaysStamp(owner);
    owner.enter("1004_home");
    const auto *tv = world().findByType<HomeModeManager>();
    // The TV and the collar come at different times. Measuring before both are there would time an
    // emptier scene.
    owner.secondsUntil([&] { return tv->showsTvOnButton && world().find("red_collar"); });
    bench.report("Home with a dressed robot and the TV on: its logic, a frame", bench.time([&] { bench.step(); }, 121),
                 1, "ms");

    // The window is shown only now, so the logic above was timed without it.
    bench.window.show();
    QCoreApplication::processEvents();
    bench.report("The same, drawn at 405 x 720", bench.time([&] { bench.draw(); }), 40, "ms");
}

BENCHMARK(homeAtRest)
{
    Owner owner(bench);
    takeTodaysStamp(owner);
    owner.enter("1004_home");
    owner.secondsUntil([] { return world().find("red_collar"); });
    owner.wait(2);
    owner.reportRest("Home", 1);
    bench.require(world().findByType<HomeModeManager>()->showsTvOnButton, "the TV is on");

    // Read after reportRest has let the scene live and draw for ten seconds, so what drawing
    // allocates is included.
    bench.report("Its memory", bench.residentMegabytes(), 350, "MB");
}

// One question for them, as Qt's bridge to a screen reader answers it.
BENCHMARK(spokenHome)
{
    Owner owner(bench);
    takeTodaysStamp(owner);
    owner.enter("1004_home");
    owner.secondsUntil([] { return !world().findByType<quor_1004_home_SceneManager>()->isBusy(); });
    owner.wait(1);       // Until the loading icon has gone.
    bench.window.show(); // Of a hidden window, Qt tells that all in it is hidden.
    QStringList told;
    const auto tellChildren = [&] {
        // The question is asked many times for the timing. Without clearing, the list would grow
        // with each round and the check below would see old answers.
        told.clear();
        const QAccessibleInterface *home = QAccessible::queryAccessibleInterface(&bench.window);
        for (int index = 0; index < home->childCount(); ++index) {
            if (const QAccessibleInterface *child = home->child(index); !child->state().invisible)
                told.append(child->text(QAccessible::Name));
        }
    };
    bench.report("A screen reader's question for all that home shows", bench.time(tellChildren), 20, "ms");
    bench.require(told.contains("ごはん"), "the buttons have names");
}

BENCHMARK(coveredView)
{
    Owner owner(bench);
    takeTodaysStamp(owner);
    owner.enter("1004_home");
    owner.secondsUntil([] { return world().find("red_collar"); });
    bench.window.show();

    // Of all threads, with Qt drawing whenever it sees a need.
    int drawn = 0;
    // Declared after drawn and so destroyed before it, which ends the connection while the number
    // it counts into still exists.
    const QObject counter;
    QObject::connect(&bench.window, &QQuickWindow::frameSwapped, &counter, [&] { ++drawn; });
    // Sleeping costs no processor time, so the pauses of 60 * 10 ms hardly count. The result is in
    // clock ticks, which is enough because only a ratio is made of it.
    const auto processorTime = [&] {
        drawn = 0;
        const std::clock_t start = std::clock();
        for (int frame = 0; frame < 60; ++frame) {
            bench.step();
            QThread::msleep(10);
            QCoreApplication::processEvents();
        }
        return double(std::clock() - start);
    };
    // This first run is thrown away, so that one-time work such as making textures stays out of
    // the next. Each run sets drawn back to 0, so the check below looks at the second run alone.
    processorTime();
    const double open = processorTime();
    bench.require(drawn > 20, "the open view is drawn");

    Util::Utility::GoToScene(Screens::NewsList);
    owner.wait(2);
    // Again a run to settle. The number of drawn frames in the report is that of the run after it.
    processorTime();
    const double covered = processorTime();
    bench.report(QString("Home under the news (%1 of 60 frames drawn), against the open view").arg(drawn),
                 covered / open, 0.1, "times");

    Util::Utility::GoToScene(Screens::NewsList);
    owner.wait(2);
    processorTime();
    bench.require(drawn > 20, "the view is drawn again");
}
