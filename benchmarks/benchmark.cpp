/*
 * Runs the registered benchmarks and turns missed limits and broken requirements into the exit
 * code. The benchmarks enter themselves in a map before main begins. Without "--alone", main
 * starts this same program once for each name that holds the filter; with it, a single Bench is
 * built and handed to the function. report and require count into the same m_missed, from which
 * runOne takes its result.
 */
#include "benchmarks/benchmark.h"

#include "engine/support/config.h"
#include "engine/support/process.h"
#include "owner/session/session_wiring.h"

#include <QElapsedTimer>
#include <QGuiApplication>
#include <QProcess>

#include <unistd.h>

namespace {

std::map<QString, Bench::Function> &benchmarks()
{
    // Created at the first call, since benchmarks in other files register during static
    // initialisation, when a global map might not exist yet.
    static std::map<QString, Bench::Function> all;
    return all;
}

} // namespace

Bench::Bench()
{
    Config::reload();
    window.resize(405, 720);
    restartApp();
}

void Bench::restartApp()
{
    // The old world goes before the new one is built, so that two never share the window and the
    // clock.
    m_world.reset();
    m_world = std::make_unique<World>(window, clock, phone);
    connectSession();
}

double Bench::time(const std::function<void()> &work, int rounds)
{
    std::vector<double> times;
    for (QElapsedTimer timer; std::ssize(times) < rounds;) {
        timer.start();
        work();
        times.push_back(double(timer.nsecsElapsed()) / 1e6);
    }
    std::sort(times.begin(), times.end());
    // Of 51 sorted times this takes index 25; of an even number, the upper of the middle two.
    // There must be at least one round.
    return times[times.size() / 2];
}

void Bench::report(const QString &what, double figure, double limit, const QString &unit)
{
    // A figure equal to its limit still holds. An infinite limit reports without ever failing.
    const bool met = figure <= limit;
    m_missed += !met;
    std::printf("%-6s %-64s %9.3f %s (at most %g)\n", met ? "ok" : "MISSED", qUtf8Printable(what), figure,
                qUtf8Printable(unit), limit);
    std::fflush(stdout);
}

bool Bench::require(bool happened, const QString &what)
{
    m_missed += !happened;
    if (!happened)
        std::printf("BROKEN Not so: %s\n", qUtf8Printable(what));
    return happened;
}

double Bench::residentMegabytes()
{
    QFile statistics("/proc/self/statm");
    require(statistics.open(QIODevice::ReadOnly), "the system tells the memory");
    // The second field of statm counts resident pages: 25,000 pages of 4,096 bytes come to 102.4
    // MB.
    const double pages = statistics.readAll().split(' ').value(1).toDouble();
    return pages * double(sysconf(_SC_PAGESIZE)) / 1e6;
}

void Bench::draw()
{
    step();
    const QImage picture = window.grabWindow();
    // Compares the middle column with the top left pixel and stops at the first difference, which
    // keeps the check cheap inside timed frames.
    const auto differs = [&](int row) { return picture.pixel(picture.width() / 2, row) != picture.pixel(0, 0); };
    int row = 0;
    while (row < picture.height() && !differs(row))
        ++row;
    require(row < picture.height(), "something is drawn in " + world().sceneName());
}

void Bench::step()
{
    m_world->step(1.0 / 60);
}

bool Bench::add(const char *name, Function function)
{
    return benchmarks().emplace(name, function).second;
}

int Bench::runOne(const QString &name)
{
    Bench bench;
    benchmarks().at(name)(bench);
    return bench.m_missed == 0 ? EXIT_SUCCESS : EXIT_FAILURE;
}

// Each in a process of its own, for what one leaves in memory would count for the next.
int Bench::runAll(const QString &filter)
{
    int held = 0;
    int missed = 0;
    for (const auto &[name, function] : benchmarks()) {
        // Without an argument the filter is empty, and every name holds it.
        if (!name.contains(filter, Qt::CaseInsensitive))
            continue;
        ++held;
        // A process that crashes or can't be started counts as missed too.
        missed += QProcess::execute(QCoreApplication::applicationFilePath(), {"--alone", name}) != EXIT_SUCCESS;
    }
    if (held == 0)
        std::printf("No benchmark's name holds %s\n", qUtf8Printable(filter));
    // A filter that matches nothing fails, so a mistyped name doesn't pass as success.
    return held > 0 && missed == 0 ? EXIT_SUCCESS : EXIT_FAILURE;
}

int main(int argc, char **argv)
{
    prepareProcess();
    const QGuiApplication app(argc, argv);
    const QString first = app.arguments().value(1);
    return first == "--alone" ? Bench::runOne(app.arguments().value(2)) : Bench::runAll(first);
}
