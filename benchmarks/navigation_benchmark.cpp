#include "benchmarks/benchmark.h"
#include "ui/errors/error_popup.h"
#include "ui/navigation/transition_manager.h"
#include "ui/popups/dialog_managers.h"

namespace {

void goTo(Bench &bench, int screen)
{
    Util::Utility::GoToScene(screen);
    bench.step();
    bench.step();
}

void begin(Bench &bench)
{
    bench.window.show();
    world().loadScene("first", "PlaceholderScene", {{"screen", 1010}});
    bench.step();
    bench.window.grabWindow();
}

} // namespace

BENCHMARK(screenChange)
{
    constexpr double framesWaited = 2 * 1000.0 / 60;
    begin(bench);
    const double work = bench.time([&] {
        goTo(bench, 1026);
        bench.window.grabWindow();
    });
    bench.report("From the tap to the next scene's first frame", framesWaited + work, 150, "ms");
}

BENCHMARK(popupOpening)
{
    constexpr double twoFrames = 2 * 1000.0 / 60;
    const std::pair<QString, std::function<void()>> popups[] = {
        {"A question", [] { SimplePopupSquareManager::Instance().SetupAndShowDiscardChange({}, {}); }},
        {"The error popup", [] { Util::Utility::GetErrorPopupManager()->ShowPopup(ErrorPopup_Manager::eRetry); }},
    };
    begin(bench);
    for (const auto &[name, show] : popups) {
        for (const char *when : {"the first of the run", "in a later scene"}) {
            goTo(bench, 1026);
            bench.window.grabWindow();
            const auto open = [&bench, show = show] {
                show();
                bench.step();
                SceneTree::layOut(world().root());
            };
            bench.report(QString("%1, %2, until it can be drawn").arg(name, when), bench.time(open, 1), twoFrames,
                         "ms");
        }
    }
}
