#include "benchmarks/benchmark.h"
#include "security/map/map_view.h"

#include <QThreadPool>

namespace {

// A home of 25 by 25 metres with a wall around each room. Every version differs from the one before.
PatrolRecord::MapOperation largeMap(int version)
{
    PatrolRecord::Map map{.selfPosition = {{.x = version * 0.1}}};
    for (int y = 0; y < 100; ++y) {
        for (int x = 0; x < 100; ++x) {
            const bool isWall = x % 20 == 0 || y % 20 == 0;
            map.ogm.append({x * 0.25, y * 0.25, isWall ? 100 : 0, !isWall});
        }
    }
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
    const std::array grids{wrap(maps[0]), wrap(maps[1])};
    size_t next = 0;
    std::vector<double> costs;
    for (int round = 0; round < 11; ++round, next = 1 - next) {
        const qint64 before = view->floor().cacheKey();
        const double taking = bench.time([&] { view->SetupOrUpdate(maps[next], grids[next], {}); }, 1);
        QThreadPool::globalInstance()->waitForDone();
        costs.push_back(taking + bench.time([&] { bench.step(); }, 1));
        bench.require(view->floor().cacheKey() != before, "the new floor is shown");
    }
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
