// As on a phone, the greeting comes first. The app and all that it links, from 3D to video, load while it shows.

#include "app/developer_switches.h"
#include "app/launcher/accessible_types.h"
#include "app/launcher/greeting.h"
#include "app/launcher/reader_watch.h"
#include "app/launcher/single_instance.h"
#include "app/quit_once_drawn.h"
#include "app/run_app.h"
#include "engine/scene/stage.h"
#include "engine/support/build.h"
#include "engine/support/process.h"
#include "engine/support/resources.h"

#include <QDBusConnection>
#include <QGuiApplication>
#include <QIcon>
#include <QLibrary>
#include <QQuickWindow>
#include <QScreen>
#include <QTimer>

#include <thread>

namespace {

void showAndDraw(QQuickWindow &window)
{
    constexpr int patienceMs = 2000; // A window that opens out of sight is never drawn.
    QEventLoop drawing;
    QObject::connect(&window, &QQuickWindow::frameSwapped, &drawing, &QEventLoop::quit);
    QTimer::singleShot(patienceMs, &drawing, &QEventLoop::quit);
    window.show();
    drawing.exec();
}

} // namespace

int main(int argc, char **argv)
{
    prepareProcess();
    const QGuiApplication app(argc, argv);
    if (isDeveloperBuild)
        DeveloperSwitches().begin();
    SingleInstance instance;
    if (!instance.begin(app.arguments().filter("://").value(0)))
        return EXIT_SUCCESS;
    // The desktop's bus is soon asked whether a screen reader listens.
    const std::jthread busConnection(QDBusConnection::sessionBus);

    const AccessibleTypes accessibleTypes;
    const ReaderWatch readerWatch;
    QQuickWindow window;
    window.setTitle("Mivo");
    window.setIcon(QIcon(Resources::find("mivo_face", Resources::pictureEndings)));
    const QSizeF room = window.screen()->availableSize() * 0.9; // The rest is for the title bar.
    window.resize(Stage::designSize.scaled((Stage::designSize / 2).boundedTo(room), Qt::KeepAspectRatio).toSize());
    window.setMinimumSize((Stage::designSize / 3).toSize());
    QObject::connect(&window, &QWindow::visibilityChanged, [&](QWindow::Visibility visibility) {
        if (visibility == QWindow::Hidden) // Closed, though the app may have things to finish.
            instance.end();
    });
    auto *greeting = new Greeting(window);
    quitOnceDrawn(window, "greeting");
    showAndDraw(window);
    if (!window.isVisible()) // Closed already.
        return EXIT_SUCCESS;

    QLibrary library(app.applicationDirPath() + "/libmivo-app.so");
    const auto run = reinterpret_cast<decltype(&runApp)>(library.resolve("runApp"));
    if (!run)
        qFatal("The app can't be loaded: %s", qUtf8Printable(library.errorString()));
    return run(window, greeting, instance);
}
