/*
 * Acts on the switches of a developer build once there is a window: it chooses the language, opens
 * a scene or a signed-in screen, walks through the screens or photographs scenes as they load. A
 * screen's name is checked before anything starts, so nothing is under way when `apply` returns
 * false. Longer work runs as tasks on the two services here, and `apply` returns without waiting
 * for it.
 */
#include "app/developer_switches.h"

#include "app/screen_walk.h"
#include "core/texts/text_manager.h"
#include "engine/scene/world.h"
#include "ui/navigation/screens.h"

#include <QMetaEnum>
#include <QQuickWindow>

namespace {

struct Guide : Service<Guide> {};

// Photographs each scene as it opens, and again once it has settled, if it stays that long.
class Photographer : public Service<Photographer> {
public:
    // Each loaded scene stops the tasks of the one before. A scene that gives way within 1.2
    // seconds thus gets no second picture, and `lastScene` quits the program only if it stays that
    // long.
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

// `unknown` for a name or an id that no screen has.
int screenOf(const QString &nameOrId)
{
    // A name is tried before a number. Text that is neither becomes 0 in toInt, and `apply` needs
    // `unknown` to be 0, as it tests the result like a bool.
    const auto screens = QMetaEnum::fromType<Screens::Id>();
    bool isNamed = false;
    const int named = screens.keyToValue(qPrintable(nameOrId), &isNamed);
    const int id = isNamed ? named : nameOrId.toInt();
    return screens.valueToKey(id) ? id : Screens::unknown;
}

void listScreens()
{
    const auto screens = QMetaEnum::fromType<Screens::Id>();
    for (int i = 1; i < screens.keyCount(); ++i)
        fprintf(stderr, "%8d %s\n", screens.value(i), screens.key(i));
}

} // namespace

bool DeveloperSwitches::apply(QQuickWindow &window)
{
    parse(QCoreApplication::arguments());
    if (isSet(screen) && !screenOf(value(screen))) {
        listScreens();
        fprintf(stderr, "There is no screen %s. These are all.\n", qPrintable(value(screen)));
        return false;
    }
    using enum quor00_TextManager::eLanguage; // The boot scene, which chooses it, may be skipped.
    quor00_TextManager::setSystemLanguage(phone().locale().language() == QLocale::Japanese ? Japanese : English);
    if (isSet(scene))
        world().loadScene(value(scene));
    if (isSet(screen))
        Guide::Instance().run(openSignedIn(screenOf(value(screen))));
    if (isSet(walk))
        Guide::Instance().run(walkAllScreens(&window, value(shots)));
    else if (isSet(shots) || isSet(until))
        Photographer::Instance().watch(window, value(shots), value(until));
    return true;
}
