#include "app/openings.h"

#include "app/launcher/single_instance.h"
#include "engine/scene/world.h"
#include "engine/support/config.h"

#include <QTimer>
#include <QWindow>

namespace {

void openAgain(QWindow &window, World &world, const PhoneShell::Launch &launch)
{
    if (!launch.link.isEmpty() || !launch.extras.isEmpty()) { // The app looks at them when it comes back.
        world.setInBackground(true);
        phone().setLaunch(launch);
    }
    window.setWindowStates(window.windowStates() & ~Qt::WindowMinimized);
    window.raise();
    window.requestActivate();
    world.setInBackground(false);
}

} // namespace

void followOpenings(QWindow &window, World &world, SingleInstance &instance)
{
    const auto open = [&](const PhoneShell::Launch &launch) { openAgain(window, world, launch); };
    instance.openedAgain = [&instance, open] { open({.link = instance.link}); };

    if (!Config::flag("standIn.enabled"))
        return;
    auto *watch = new QTimer(&world);
    watch->callOnTimeout([open] {
        if (const QString link = Config::text("standIn.tappedLink"); !link.isEmpty()) {
            Config::set("standIn.tappedLink", "");
            open({.link = link});
        }
    });
    watch->start(std::chrono::milliseconds(500));
}
