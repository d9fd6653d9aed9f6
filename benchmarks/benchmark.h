#pragma once

#include "engine/scene/world.h"
#include "engine/testing/fake_phone.h"

#include <QQuickWindow>

// Each benchmark measures in a fresh world and holds its figures against their goals:
//
//     BENCHMARK(tasks) { bench.report("1,000 tasks, a frame", bench.time([&] { bench.step(); }), 0.5, "ms"); }
class Bench {
public:
    Bench();

    // The median of the rounds, in milliseconds.
    static double time(const std::function<void()> &work, int rounds = 51);
    // A figure above its limit fails the run.
    void report(const QString &what, double figure, double limit, const QString &unit);
    // That the work was really done. Otherwise its figures mean nothing, and the run fails.
    bool require(bool happened, const QString &what);
    // What the process holds in memory.
    double residentMegabytes();
    // One sixtieth of a second.
    void step();
    // A frame, drawn. The picture must show more than one colour.
    void draw();
    void restartApp();

    using Function = void (*)(Bench &);
    static bool add(const char *name, Function function);
    static int runOne(const QString &name);
    static int runAll(const QString &filter);

    FakePhone phone;
    ManualClock clock;
    QQuickWindow window;

private:
    std::unique_ptr<World> m_world;
    int m_missed = 0;
};

#define BENCHMARK(name)                                                                                                \
    static void name##Benchmark(Bench &);                                                                              \
    [[maybe_unused]] static const bool name##Added = Bench::add(#name, name##Benchmark);                               \
    static void name##Benchmark(Bench &bench)
