/*
 * Measures the patrol map on its way to the screen: wrapping the cells into a grid, showing a new
 * map, zooming and turning it, and receiving a large one from the cloud. What counts is the time
 * taken from the main thread, so work on other threads is waited for between the timed parts.
 */
#include "benchmarks/owner.h"
#include "core/json/json.h"
#include "engine/tasks/outside_work.h"
#include "security/map/map_view.h"
#include "security/service/map_source.h"

#include <QThreadPool>

namespace {

// A square home with a wall around each room, of 25 metres for 100 cells. Every version differs from the one before.
PatrolRecord::MapOperation largeMap(int version, int cellsAlongAxis = 100)
{
    PatrolRecord::Map map{.selfPosition = {{.x = version * 0.1}}};
    for (int y = 0; y < cellsAlongAxis; ++y) {
        for (int x = 0; x < cellsAlongAxis; ++x) {
            // With 100 cells an axis, walls stand at 0, 20, 40, 60 and 80.
            const bool isWall = x % 20 == 0 || y % 20 == 0;
            map.ogm.append({x * 0.25, y * 0.25, isWall ? 100 : 0, !isWall});
        }
    }
    // The last cell, at 99 and 99, is no wall. It gets 0 in even versions and 60 in odd ones, so
    // that the cells differ too and not just the robot's position.
    map.ogm.last().value = version % 2 * 60;
    return {.map = map};
}

} // namespace

BENCHMARK(map)
{
    const std::array maps{largeMap(0), largeMap(1)};
    const auto wrap = [](const PatrolRecord::MapOperation &operation) {
        return Patrol::WrappedOgmSet(operation.map->ogm, operation.map->selfPosition);
    };
    int cells = 0;
    bench.report("Wrapping a map of 10,000 cells", bench.time([&] { cells = wrap(maps[0]).XCnt; }), 2, "ms");
    bench.require(cells == 100, "the grid has all its cells");

    auto *view = world().spawn<SecurityMap>("MapView", world().persistentRoot(), {{"width", 810}, {"height", 1200}});
    // Wrapped beforehand, because that cost has its own report above.
    const std::array grids{wrap(maps[0]), wrap(maps[1])};
    size_t next = 0;
    std::vector<double> costs;
    // next goes 0, 1, 0 and so on, so each round brings a map other than the one shown.
    for (int round = 0; round < 11; ++round, next = 1 - next) {
        const qint64 before = view->floor().cacheKey();
        const double taking = bench.time([&] { view->SetupOrUpdate(maps[next], grids[next], {}); }, 1);
        // The pool's work is waited for but not timed. The step after it belongs to the cost, as
        // there the main thread takes over the finished floor, which the changed cache key proves.
        QThreadPool::globalInstance()->waitForDone();
        costs.push_back(taking + bench.time([&] { bench.step(); }, 1));
        bench.require(view->floor().cacheKey() != before, "the new floor is shown");
    }
    // Of 11 sorted costs, index 5 is the median, so a single slow round does not decide.
    std::ranges::sort(costs);
    bench.report("A new map of 10,000 cells, on the main thread", costs[costs.size() / 2], 3, "ms");

    const double zoomBefore = view->zoom;
    const auto pinch = [&] {
        view->MulZoom(true);
        view->AddRotate(true);
        bench.step();
    };
    bench.report("A frame of zooming and turning it", bench.time(pinch), 1, "ms");
    bench.require(view->zoom > zoomBefore, "the map has grown");
}

BENCHMARK(mapReading)
{
    Owner owner(bench);
    const PatrolRecord::QueryResponse answer{.data = {{.getCurrentMap = largeMap(0, 400).map}}};
    owner.cloud.switches.answer("getCurrentMap", {Json::write(answer), "application/json"});
    auto *source = world().add<MapSource>(world().sceneRoot());
    source->SubscribeToMapOperation(&bench, [] {});
    double longest = 0;
    // Gives up after 600 frames. Outside work is finished before each step, so that the map comes
    // after few frames, and only the step itself is timed. The longest is kept because one long
    // frame is what a user would notice.
    for (int frame = 0; frame < 600 && !source->OgmSet; ++frame) {
        do
            QCoreApplication::processEvents();
        while (OutsideWork::isPending());
        longest = std::max(longest, bench.time([&] { bench.step(); }, 1));
    }
    bench.require(source->OgmSet && source->OgmSet->XCnt == 400, "the map has come");
    bench.report("The longest frame while a map of 160,000 cells comes", longest, 16, "ms");
}
