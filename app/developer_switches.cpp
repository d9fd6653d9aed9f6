#include "app/developer_switches.h"

#include "app/screen_walk.h"
#include "core/texts/text_manager.h"
#include "engine/scene/world.h"
#include "ui/navigation/screens.h"

#include <QCommandLineParser>
#include <QMetaEnum>
#include <QQuickWindow>

namespace {

struct Guide : Service<Guide> {};

// Photographs each scene as it opens, and again once it has settled, if it stays that long.
class Photographer : public Service<Photographer> {
public:
    void watch(QQuickWindow &window, const QString &folder, const QString &lastScene)
    {
        connect(&world(), &World::sceneLoaded, this, [=, this, &window](const QString &scene) {
            stopTasks();
            run([=, &window]() -> Task<> {
                co_await nextFrame();
                co_await until([&] { return window.isExposed(); });
                photograph(window, folder, scene);
                co_await seconds(1.2);
                photograph(window, folder, scene);
                if (scene == lastScene)
                    phone().quit();
            });
        });
    }
};

int screenOf(const QString &nameOrId)
{
    const int named = QMetaEnum::fromType<Screens::Id>().keyToValue(qPrintable(nameOrId));
    return named < 0 ? nameOrId.toInt() : named;
}

} // namespace

void applyDeveloperSwitches(QQuickWindow &window)
{
    const QCommandLineOption screen("screen", "Starts signed in on this screen, such as Feeding or 1071.", "screen");
    const QCommandLineOption language("language", "Starts as on a phone that is set to en or ja.", "language");
    const QCommandLineOption scene("scene", "Starts with this scene instead of the boot screen.", "name");
    const QCommandLineOption walk("walk", "Opens every screen in turn, and fails on one that is broken.");
    const QCommandLineOption shots("shots", "Saves a screenshot of every scene in this folder.", "folder");
    const QCommandLineOption until("until", "Quits once this scene has settled.", "name");
    QCommandLineParser switches;
    switches.addHelpOption();
    switches.addOptions({screen, language, scene, walk, shots, until});
    switches.addPositionalArgument("link", "Opens the app as if this link had been tapped on the phone.", "[link]");
    switches.process(*qApp);

    if (switches.isSet(language))
        QLocale::setDefault(QLocale(switches.value(language)));
    using enum quor00_TextManager::eLanguage; // The boot scene, which chooses it, may be skipped.
    quor00_TextManager::setSystemLanguage(phone().locale().language() == QLocale::Japanese ? Japanese : English);
    if (switches.isSet(scene))
        world().loadScene(switches.value(scene));
    if (switches.isSet(screen))
        Guide::Instance().run(openSignedIn(screenOf(switches.value(screen))));
    if (switches.isSet(walk))
        Guide::Instance().run(walkAllScreens(&window, switches.value(shots)));
    else if (switches.isSet(shots) || switches.isSet(until))
        Photographer::Instance().watch(window, switches.value(shots), switches.value(until));
}
