#include "benchmarks/owner.h"
#include "server/download/download_confirm_progress.h"
#include "ui/navigation/scene_table.h"
#include "ui/navigation/transition_manager.h"

#include <malloc.h>

namespace {

// What is allocated. The resident size would also count what the allocator keeps for later.
double megabytesInUse()
{
    world().qml().collectGarbage();
    const struct mallinfo2 heap = mallinfo2();
    return double(heap.uordblks + heap.hblkhd) / 1e6;
}

// Every frame would take minutes, and load nothing more than a picture now and then.
class NoFrames : public QObject {
    bool eventFilter(QObject *, QEvent *event) override { return event->type() == QEvent::UpdateRequest; }
};

// Long enough for the screen to load all that it shows.
void stay(Owner &owner, const std::function<void()> &draw)
{
    for (int look = 0; look < 8; ++look) {
        owner.wait(0.5);
        for (auto *download : SceneTree::all<DownloadConfirmProgress>(world().root())) {
            if (download->isAsking)
                download->OnClickConfirmOK();
        }
        if (look % 4 == 3)
            draw();
    }
}

int visitEveryScreen(Owner &owner, const std::function<void()> &draw)
{
    int changes = 0;
    for (const SceneRoute &route : SceneRoute::all()) {
        if (!World::hasScene(route.scene))
            continue;
        Util::Utility::GoToScene(route.screen);
        owner.secondsUntil([&] { return world().sceneName() == route.scene; });
        stay(owner, draw);
        owner.leave();
        owner.cloud.forgetRequests();
        draw();
        ++changes;
    }
    return changes;
}

} // namespace

BENCHMARK(memory)
{
    Owner owner(bench);
    NoFrames noFrames;
    bench.window.installEventFilter(&noFrames);
    bench.window.show();
    const int changes = visitEveryScreen(owner, [&] { bench.window.grabWindow(); });
    bench.require(changes >= 50, "fifty screens were visited");
    const double settled = megabytesInUse();
    bench.report(QString("Memory after %1 screens").arg(changes), settled, qInf(), "MB");

    // Undrawn, because the graphics driver frees tens of megabytes whenever it likes, which would hide any leak.
    constexpr int rounds = 2;
    for (int round = 0; round < rounds; ++round)
        visitEveryScreen(owner, [] {});
    bench.report("Its growth with each further round", (megabytesInUse() / settled - 1) * 100 / rounds, 0.5, "%");
}
