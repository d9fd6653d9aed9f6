#include "app/developer_switches.h"

#include "engine/scene/world.h"

#include <QCommandLineParser>
#include <QDir>
#include <QQuickWindow>

namespace {

// Photographs each scene as it opens, and again once it has settled, if it stays that long.
class Photographer : public Service<Photographer> {
public:
    void watch(QQuickWindow &window, const QString &folder, const QString &lastScene)
    {
        connect(&world(), &World::sceneLoaded, this, [=, this, &window](const QString &scene) {
            stopTasks();
            run([=, &window]() -> Task<> {
                const auto photograph = [&] {
                    if (!folder.isEmpty() && QDir().mkpath(folder))
                        window.grabWindow().save(folder + '/' + scene + ".png");
                };
                co_await nextFrame();
                photograph();
                co_await seconds(1.2);
                photograph();
                if (scene == lastScene)
                    phone().quit();
            });
        });
    }
};

} // namespace

void applyDeveloperSwitches(QQuickWindow &window)
{
    const QCommandLineOption scene("scene", "Starts with this scene instead of the boot screen.", "name");
    const QCommandLineOption shots("shots", "Saves a screenshot of every scene in this folder.", "folder");
    const QCommandLineOption until("until", "Quits once this scene has settled.", "name");
    const QCommandLineOption link("link", "Starts as if this link had been tapped on the phone.", "address");
    QCommandLineParser switches;
    switches.addHelpOption();
    switches.addOptions({scene, shots, until, link});
    switches.process(*qApp);

    if (switches.isSet(link))
        phone().setLaunch({.link = switches.value(link)});
    if (switches.isSet(scene))
        world().loadScene(switches.value(scene));
    if (switches.isSet(shots) || switches.isSet(until))
        Photographer::Instance().watch(window, switches.value(shots), switches.value(until));
}
