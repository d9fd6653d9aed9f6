/*
 * Fills the cloud with 300 copies of one trick and measures the tricks screen at four points: rows
 * redrawn as details arrive, filling the list after a relaunch, rebuilding it, and scrolling it.
 * The parts build on each other, for the rebuild and the scrolling use the screen that the second
 * entry opened.
 */
#include "benchmarks/owner.h"
#include "contents/tricks/tricks_screen.h"
#include "owner/signin/sign_in.h"

BENCHMARK(threeHundredTricks)
{
    constexpr int count = 300;
    Owner owner(bench);
    owner.cloud.load({"contents", "friends"});
    const standin::Object trick = owner.cloud.data("contents/blow-a-kiss").object();
    for (int number = 0; number < count; ++number)
        owner.cloud.data("contents")[QString("trick-%1").arg(number)].set(trick);
    const auto enter = [&] {
        // Set before entering, so that the tutorial counts as seen and the robot starts without
        // progress both times.
        FriendDanceTutorialPopupController::SaveFriendDanceTutorialFlag(Cloud::robotId, true);
        owner.cloud.robot().data("danceProgress").remove();
        owner.enter("1044_hontai_content_behaviour");
        return world().findByType<quor_1044_content_behavior_SceneManager>();
    };

    auto *screen = enter();
    owner.secondsUntil([&] { return screen->rows.count() > 0; });
    int redrawn = 0;
    QObject::connect(&screen->rows, &RowModel::dataChanged, [&] { ++redrawn; });
    owner.secondsUntil([&] { return screen->rows.count() > count; });
    bench.report("rows redrawn while 300 details arrive", redrawn, 2, "rows"); // The two that said "no tricks".
    owner.wait(1);

    owner.relaunch();
    const TaskHandle robots = contentCache().run(RiRode::SignIn::SetupRobotInfoCoroutine());
    owner.secondsUntil([&] { return !robots.isRunning(); });
    // Holds the answers back until the timed part releases them, so that it covers filling the
    // list and not the opening of the screen.
    owner.cloud.switches.hold("/contents/search");
    owner.cloud.switches.hold("/contents/premium");
    screen = enter();
    owner.wait(1);
    const auto fill = [&] {
        owner.cloud.switches.release();
        owner.secondsUntil([&] { return screen->rows.count() > count; });
        bench.draw();
    };
    // One round, since the held answers can be released just once.
    bench.report("300 contents from their files to the list", bench.time(fill, 1), 500, "ms");

    const auto rebuild = [&] {
        screen->rows.reset();
        screen->SetupBehaviorContents();
        bench.step();
    };
    bench.report("the lists of 300 tricks, rebuilt", bench.time(rebuild, 9), 100, "ms");

    QObject *list = world().find("TrickList");
    // The list must be laid out before contentHeight can give the height of a row.
    QMetaObject::invokeMethod(list, "forceLayout");
    const int rowHeight = list->property("contentHeight").toInt() / screen->rows.count();
    int scrolled = 0;
    const auto scroll = [&] {
        list->setProperty("contentY", scrolled += rowHeight);
        QMetaObject::invokeMethod(list, "forceLayout");
        bench.step();
    };
    // Each of the 280 rounds moves on by one row. With more than 300 rows, at least 21 are left
    // below, so the list doesn't run out under the measurement.
    bench.report("the same, scrolled by a row", bench.time(scroll, count - 20), 8, "ms");
    bench.require(rowHeight > 0 && list->property("contentHeight").toInt() > scrolled, "the rows follow to the end");
}
