/*
 * Measures how long the owner waits after a tap, for a change of screen and for a popup. Every
 * route is visited from the empty scene, once for the first visit and three more times for the
 * later ones, and the slowest are reported against a change to the empty scene. Popups are opened
 * in an empty scene, and their limit is two frames.
 */
#include "benchmarks/owner.h"
#include "ui/errors/error_popup.h"
#include "ui/navigation/scene_table.h"
#include "ui/navigation/transition_manager.h"
#include "ui/popups/dialog_managers.h"

namespace {

// 33.3 ms at 60 frames a second.
constexpr double twoFrames = 2 * 1000.0 / 60;

void showEmptyScene(Bench &bench)
{
    world().loadScene("AppScene");
    bench.step();
    bench.step();
    bench.window.grabWindow();
}

// From the tap to the screen's first frame. The transition takes two frames, in which nothing needs doing.
double visit(Bench &bench, Owner &owner, const SceneRoute &route)
{
    // Each visit starts from the empty scene, already drawn, so that neither leaving the last
    // screen nor drawing the empty one is counted.
    owner.leave();
    owner.wait(0.5);
    bench.window.grabWindow();
    const auto change = [&] {
        Util::Utility::GoToScene(route.screen);
        bench.step();
        bench.step();
        bench.window.grabWindow();
    };
    // Timed once, since a second call would start from the screen already open. Steps do not wait
    // for real time, so the two frames are added below: 40 ms of work make a visit of 73.3 ms.
    const double work = bench.time(change, 1);
    bench.require(world().sceneName() == route.scene, QString(route.scene) + " opens");
    return twoFrames + work;
}

// Looks at the scene that is open now, so it must be called after visit(), which leaves its screen
// open. Asking by class name needs no header of Qt Quick 3D.
bool hasView3D()
{
    const auto items = SceneTree::all<QQuickItem>(world().sceneRoot());
    return std::ranges::any_of(items, [](const QQuickItem *item) { return item->inherits("QQuick3DViewport"); });
}

struct Slowest {
    double time = 0;
    QString scene;

    void note(double other, const QString &otherScene)
    {
        // Of equal times the first stays.
        if (other > time)
            *this = {other, otherScene};
    }
};

} // namespace

BENCHMARK(screenChange)
{
    Owner owner(bench);
    bench.window.show();
    const double empty = twoFrames + bench.time([&] { showEmptyScene(bench); }, 15);
    bench.report("A change to an empty scene", empty, 150, "ms");

    Slowest first, flat, spatial;
    for (const SceneRoute &route : SceneRoute::all()) {
        first.note(visit(bench, owner, route), route.scene);
        // The least of three visits is taken, as disturbances by the rest of the machine can only
        // add time. The first visit is noted apart, because it may include loading that later ones
        // are spared.
        const double again =
            std::min({visit(bench, owner, route), visit(bench, owner, route), visit(bench, owner, route)});
        (hasView3D() ? spatial : flat).note(again, route.scene);
    }
    bench.report("The slowest flat screen against that: " + flat.scene, flat.time / empty, 2, "times");
    bench.report("The slowest 3D screen: " + spatial.scene, spatial.time / empty, 5, "times");
    // The limit is infinite, so this is told and cannot fail.
    bench.report("The slowest first visit: " + first.scene, first.time, qInf(), "ms");
}

BENCHMARK(popupOpening)
{
    const std::pair<QString, std::function<void()>> popups[] = {
        {"A question", [] { SimplePopupSquareManager::Instance().SetupAndShowDiscardChange({}, {}); }},
        {"The error popup", [] { Util::Utility::GetErrorPopupManager()->ShowPopup(ErrorPopup_Manager::eRetry); }},
    };
    bench.window.show();
    world().loadScene("1000_bootup"); // As every run begins.
    bench.step();
    for (const auto &[name, show] : popups) {
        // Both rounds do the same, but in the second the popup has been opened before and its
        // scene has been replaced.
        for (const char *when : {"the first of the run", "in a later scene"}) {
            showEmptyScene(bench);
            // Timed once, because a second call would find the popup already open. The layout is
            // forced so that its cost counts before the first drawing.
            const auto open = [&bench, show = show] {
                show();
                bench.step();
                SceneTree::layOut(world().root());
            };
            bench.report(QString("%1, %2, until it can be drawn").arg(name, when), bench.time(open, 1), twoFrames,
                         "ms");
            bench.require(world().find("YesButton"), "the popup is there");
        }
    }
}
