/*
 * Measures the engine's basic costs: a frame with many running tasks, a search for a name that
 * doesn't exist, and the start of the whole program. The first two work on objects made here in
 * the world; the last starts real processes and compares them with a program that just opens an
 * empty window.
 */
#include "benchmarks/benchmark.h"

#include <QProcess>

namespace {

struct Ticker : Component {
    int ticks = 0;

    void start() override
    {
        run([this]() -> Task<> {
            // Counts after each awaited frame and never ends by itself, so there is a task to
            // resume in every frame.
            for (;; ++ticks)
                co_await nextFrame();
        });
    }
};

} // namespace

BENCHMARK(components)
{
    for (int i = 0; i < 1000; ++i)
        world().add<Ticker>(world().newObject({}));
    bench.report("1,000 components with a task each, a frame", bench.time([&] { bench.step(); }, 501), 0.5, "ms");
    // The 501 timed steps leave room for one frame in which the task merely starts.
    bench.require(world().findByType<Ticker>()->ticks >= 500, "the tasks run");
}

BENCHMARK(lookUp)
{
    // 100 groups with 19 children each make 100 × 20 = 2,000 objects.
    for (int group = 0; group < 100; ++group) {
        QObject *parent = world().newObject("Group" + QString::number(group));
        for (int i = 0; i < 19; ++i)
            world().newObject("Object" + QString::number(i), parent);
    }
    // A missing name is the worst case, as no match can end the search early. The time is in
    // milliseconds, hence the factor of 1,000 below.
    const double worst = bench.time([] { world().find("Missing"); }, 501);
    bench.report("A name that none of 2,000 objects has", worst * 1000, 100, "µs");
    bench.require(world().find("Group99/Object18"), "the objects can be found");
}

BENCHMARK(start)
{
    const QTemporaryDir home;
    const auto timeOf = [&](const QString &program, const QString &picture) {
        QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
        environment.insert("MIVO_QUIT_AT", picture);
        // All runs of both programs share this temporary home, which keeps them away from the
        // user's own data.
        environment.insert("XDG_DATA_HOME", home.path());
        QProcess process;
        process.setProcessEnvironment(environment);
        const double time = bench.time(
            [&] {
                process.start(QCoreApplication::applicationDirPath() + '/' + program, {});
                process.waitForFinished();
            },
            1);
        // UnknownError is what QProcess holds when nothing went wrong. A failed start, a crash or
        // a timeout changes it, and the run then fails.
        bench.require(process.error() == QProcess::UnknownError && process.exitCode() == EXIT_SUCCESS,
                      program + " draws " + picture);
        return time;
    };
    // By turns, so that both meet the machine in the same mood.
    const auto againstEmptyWindow = [&](const QString &picture) {
        std::array<double, 11> ratios;
        std::ranges::generate(ratios, [&] { return timeOf("mivo", picture) / timeOf("empty-window", "its window"); });
        std::ranges::sort(ratios);
        // The median of the 11 ratios, at index 5, so a few disturbed starts don't decide the
        // result.
        return ratios[ratios.size() / 2];
    };
    bench.report("Start to first frame, against an empty window", againstEmptyWindow("greeting"), 1.5, "times");
    // With an infinite limit this figure is shown for information and can't be missed.
    bench.report("The same until all is loaded and the first scene drawn", againstEmptyWindow("first-scene"), qInf(),
                 "times");
}
