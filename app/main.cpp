#include "app/developer_switches.h"
#include "app/phone_window.h"
#include "app/tapped_links.h"
#include "cloud/cloud_thread.h"
#include "core/analytics/action_log_library.h"
#include "core/prefs/settings_store.h"
#include "engine/phone/desktop_phone.h"
#include "engine/phone/picture_picker.h"
#include "engine/scene/world.h"
#include "engine/sound/sound_output.h"
#include "engine/support/build.h"
#include "engine/support/config.h"
#include "engine/support/process.h"

#include <QDBusConnection>
#include <QGuiApplication>

#include <thread>

int main(int argc, char **argv)
{
    prepareProcess();
    const QGuiApplication app(argc, argv);
    // The first item asks the desktop's bus whether a screen reader listens. By then the connection stands.
    const std::jthread busConnection(QDBusConnection::sessionBus);
    dropStaleQmlCache();
    if (!Config::reload())
        return EXIT_FAILURE;

    SystemClock clock;
    DesktopPhone phone;
    std::optional<standin::CloudThread> cloud;
    if (Config::flag("standIn.enabled"))
        cloud.emplace(phone.dataFolder() + "/stand_in_cloud.json");
    PhoneWindow window;
    World world(window, clock, phone);
    Config::set("standIn.usageEventsFile", ActionLogLibrary::journalPath());
    shared<SoundOutput>().connectSpeaker();
    shared<PicturePicker>().pick = PicturePicker::askWithFileDialog;
    SettingsStore::Instance().useKeyring(desktopKeyring(phone.dataFolder()));
    // Sound, settings and keyring are set up above, before the first step of the world, which play
    // takes.
    world.loadScene("1000_bootup");
    if (cloud)
        followTappedLinks(world);
    if (isDeveloperBuild)
        applyDeveloperSwitches(window);

    // This steps the world before it shows the window, so the scene has to be loaded by now.
    window.play(world);
    // std::_Exit runs no destructors or exit handlers, so closing down has no part in the time
    // measured.
    if (qEnvironmentVariableIsSet("MIVO_QUIT_AT_FIRST_FRAME")) // For the benchmark of the start.
        QObject::connect(&window, &QQuickWindow::frameSwapped, [] { std::_Exit(EXIT_SUCCESS); });
    return app.exec();
}
