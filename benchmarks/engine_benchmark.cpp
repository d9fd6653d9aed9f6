#include "benchmarks/benchmark.h"

#include <QProcess>

namespace {

class Ticker : public Component {
    void start() override
    {
        run([]() -> Task<> {
            for (;;)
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
}

BENCHMARK(lookUp)
{
    for (int group = 0; group < 100; ++group) {
        QObject *parent = world().newObject("Group" + QString::number(group));
        for (int i = 0; i < 19; ++i)
            world().newObject("Object" + QString::number(i), parent);
    }
    const double worst = bench.time([] { world().find("Missing"); }, 501);
    bench.report("A name that none of 2,000 objects has", worst * 1000, 100, "µs");
}

BENCHMARK(start)
{
    const QTemporaryDir home;
    const auto firstFrameOf = [&](const QString &program, const QStringList &arguments) {
        QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
        environment.insert("MIVO_QUIT_AT_FIRST_FRAME", "1");
        environment.insert("XDG_DATA_HOME", home.path());
        return bench.time(
            [&] {
                QProcess process;
                process.setProcessEnvironment(environment);
                process.start(QCoreApplication::applicationDirPath() + '/' + program, arguments);
                process.waitForFinished();
            },
            9);
    };
    bench.report("Start to first frame, against an empty window",
                 firstFrameOf("mivo", {}) / firstFrameOf("benchmarks", {"--empty-window"}), 1.5, "times");
}
