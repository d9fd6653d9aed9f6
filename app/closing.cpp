#include "app/closing.h"

#include "engine/scene/world.h"
#include "owner/robots/robot_hold.h"

#include <QGuiApplication>
#include <QSocketNotifier>
#include <QTimer>

#include <csignal>

#include <sys/socket.h>
#include <unistd.h>

namespace {

int signalLine[2]; // All that a signal's handler may use.

} // namespace

void closeOnSignals()
{
    if (socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, signalLine) != 0)
        return;
    auto *line = new QSocketNotifier(signalLine[1], QSocketNotifier::Read, qApp);
    QObject::connect(line, &QSocketNotifier::activated, line, [line] {
        line->setEnabled(false);
        QCoreApplication::quit();
    });

    struct sigaction action {};
    action.sa_handler = [](int) { [[maybe_unused]] const auto written = write(signalLine[0], "", 1); };
    action.sa_flags = SA_RESTART | int(SA_RESETHAND); // The second one ends it at once.
    for (const int signal : {SIGTERM, SIGINT, SIGHUP})
        sigaction(signal, &action, nullptr);
}

void letRobotsGo(World &world)
{
    constexpr int patienceMs = 6000, pauseMs = 20; // The next start waits for the end.
    if (!RobotHold::isAny())
        return;
    world.loadScene("closing", "AppScene"); // The screen ends, and all that it holds.
    QEventLoop rest;
    QObject::connect(&world, &World::sceneLoaded, &rest, &RobotHold::letAllGo);
    QTimer watch;
    watch.callOnTimeout([&rest] {
        if (!RobotHold::isAny())
            rest.quit();
    });
    watch.start(pauseMs);
    QTimer::singleShot(patienceMs, &rest, &QEventLoop::quit);
    rest.exec();
}
