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

void DeveloperSwitches::apply(QQuickWindow &window)
{
    parse(QCoreApplication::arguments());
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
}
