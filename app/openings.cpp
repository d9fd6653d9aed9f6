/*
 * Brings the running app to the front again, and passes on a link or a message's data if there is
 * one. Later starts, clicks on notifications and a setting polled twice a second all end in
 * openAgain. The callbacks hold references to the window, the world and the instance, so these
 * have to outlive them.
 */
#include "app/openings.h"

#include "app/launcher/single_instance.h"
#include "core/texts/text_manager.h"
#include "engine/phone/desktop_notifications.h"
#include "engine/scene/world.h"
#include "engine/support/config.h"
#include "owner/push/push_client.h"

#include <QGuiApplication>
#include <QTimer>
#include <QWindow>

namespace {

void openAgain(QWindow &window, World &world, const PhoneShell::Launch &launch)
{
    if (!launch.link.isEmpty() || !launch.extras.isEmpty()) { // The app looks at them when it comes back.
        // An app that is in front already has no return at which to look at the launch. So it's
        // sent to the background first, and comes back below.
        world.setInBackground(true);
        phone().setLaunch(launch);
    }
    // Only the minimised state is taken away. A maximised window stays maximised.
    window.setWindowStates(window.windowStates() & ~Qt::WindowMinimized);
    window.raise();
    window.requestActivate();
    world.setInBackground(false);
}

QVariantMap extrasOf(const PushMessage &message)
{
    QVariantMap extras;
    for (const auto &[key, value] : message.data.asKeyValueRange())
        extras[key] = value;
    return extras;
}

} // namespace

void followOpenings(QWindow &window, World &world, SingleInstance &instance)
{
    const auto open = [&](const PhoneShell::Launch &launch) { openAgain(window, world, launch); };
    instance.openedAgain = [&instance, open] { open({.link = instance.link}); };

    shared<PushServices>().showNotification = [open](const PushMessage &message) {
        if (QGuiApplication::applicationState() == Qt::ApplicationActive)
            return;
        const QString title = textOf(eStringID::QUOR_STR_LBL_NOTICE_FROM_OZLE);
        // The click may come long after this call has returned, so the lambda keeps its own copy
        // of the message.
        shared<DesktopNotifications>().show(message.title.isEmpty() ? title : message.title, message.text,
                                            [=] { open({.extras = extrasOf(message), .isFromPushChannel = true}); });
    };

    if (!Config::flag("standIn.enabled"))
        return;
    auto *watch = new QTimer(&world);
    watch->callOnTimeout([open] {
        if (const QString link = Config::text("standIn.tappedLink"); !link.isEmpty()) {
            // Emptied before the link is opened, or the next tick would open it again.
            Config::set("standIn.tappedLink", "");
            open({.link = link});
        }
    });
    watch->start(std::chrono::milliseconds(500));
}
