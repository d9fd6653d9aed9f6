/*
 * Looks twice a second for a link in the config, and hands it to the app as a launch between going
 * to the background and coming back.
 */
#include "app/tapped_links.h"

#include "engine/phone/phone.h"
#include "engine/scene/world.h"
#include "engine/support/config.h"

#include <QTimer>

void followTappedLinks(World &world)
{
    // As the world's child, the timer ends with it and can't call into a world that is gone.
    auto *watch = new QTimer(&world);
    watch->callOnTimeout([&world] {
        const QString link = Config::text("standIn.tappedLink");
        if (link.isEmpty())
            return;
        // Emptied before the launch, so that the next tick doesn't open the same link again.
        Config::set("standIn.tappedLink", "");
        world.setInBackground(true);
        phone().setLaunch({.link = link});
        world.setInBackground(false);
    });
    watch->start(std::chrono::milliseconds(500));
}
