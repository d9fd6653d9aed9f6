#include "app/run_app.h"

#include "app/closing.h"
#include "app/developer_switches.h"
#include "app/frame_beat.h"
#include "app/launcher/single_instance.h"
#include "app/openings.h"
#include "app/quit_once_drawn.h"
#include "core/analytics/action_log_library.h"
#include "core/prefs/settings_store.h"
#include "engine/phone/desktop_phone.h"
#include "engine/phone/picture_picker.h"
#include "engine/scene/world.h"
#include "engine/sound/sound_output.h"
#include "engine/support/build.h"
#include "engine/support/config.h"
#include "engine/support/process.h"
#include "owner/session/session_wiring.h"
#include "standin/cloud_thread.h"

#include <QGuiApplication>

#include <unistd.h>

int runApp(QQuickWindow &window, QQuickItem *greeting, SingleInstance &instance)
{
    if (!Config::reload())
        return EXIT_FAILURE;

    SystemClock clock;
    DesktopPhone phone;
    std::optional<standin::CloudThread> cloud;
    if (Config::flag("standIn.enabled"))
        cloud.emplace(phone.dataFolder() + "/stand_in_cloud.json");
    World world(window, clock, phone);
    connectSession();
    Config::set("standIn.usageEventsFile", ActionLogLibrary::journalPath());
    shared<SoundOutput>().connectSpeaker();
    PicturePicker::useFileDialog();
    SettingsStore::Instance().useKeyring(desktopKeyring(phone.dataFolder()));
    phone.setLaunch({.link = instance.link});
    world.loadScene("1000_bootup");
    followOpenings(window, world, instance);
    if (isDeveloperBuild && !DeveloperSwitches().apply(window))
        return EXIT_FAILURE;

    world.step(0); // Makes the first scene.
    delete greeting;
    const FrameBeat beat(window, world);
    quitOnceDrawn(window, "first-scene");
    closeOnSignals();
    const int result = QGuiApplication::exec();
    // The launcher closes the instance's socket when the window hides. A start from now on can't
    // hand its link to this app, and waits for the lock instead.
    window.hide();
    constexpr int longestEnd = 20; // In seconds. A sound server that hangs would keep the app, and so any later start.
    // Unless the process is gone by then, SIGALRM ends it, which is what that signal does by
    // default.
    alarm(longestEnd);
    letRobotsGo(world);
    return result;
}
