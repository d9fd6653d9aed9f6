/*
 * Sends notifications over the session bus and runs a callback when one is clicked. show() asks
 * the service without waiting and files the callback in m_onClick under the id that comes back.
 * The three slots hear the service's signals and look the id up in that map, so ids that aren't in
 * it have no effect.
 */
#include "engine/phone/desktop_notifications.h"

#include <QDBusConnection>
#include <QDBusMessage>
#include <QDBusPendingCallWatcher>
#include <QDBusPendingReply>
#include <QGuiApplication>

namespace {

constexpr auto service = "org.freedesktop.Notifications";
constexpr auto path = "/org/freedesktop/Notifications";
constexpr auto clicked = "default";

} // namespace

DesktopNotifications::DesktopNotifications()
{
    QDBusConnection bus = QDBusConnection::sessionBus();
    // These signatures are matched as text at run time, so a slot whose name or argument types
    // change no longer connects, and the compiler says nothing.
    bus.connect(service, path, service, "ActivationToken", this, SLOT(onActivationToken(uint, QString)));
    bus.connect(service, path, service, "ActionInvoked", this, SLOT(onActionInvoked(uint, QString)));
    bus.connect(service, path, service, "NotificationClosed", this, SLOT(onNotificationClosed(uint, uint)));
}

void DesktopNotifications::show(const QString &title, const QString &text, std::function<void()> onClick)
{
    constexpr int untilTheDesktopsOwnTime = -1;
    auto call = QDBusMessage::createMethodCall(service, path, service, "Notify");
    // The 0 replaces no earlier notification. The text is escaped because the service may read
    // markup in it. Actions come in pairs of key and label.
    call.setArguments({qApp->applicationName(), 0u, QString(), title, text.toHtmlEscaped(),
                       QStringList{clicked, qApp->applicationName()},
                       QVariantMap{{"desktop-entry", QGuiApplication::desktopFileName()}}, untilTheDesktopsOwnTime});
    auto *watcher = new QDBusPendingCallWatcher(QDBusConnection::sessionBus().asyncCall(call), this);
    // The id is known only from the reply. If the call fails, nothing is filed.
    connect(watcher, &QDBusPendingCallWatcher::finished, this, [this, watcher, onClick] {
        if (const QDBusPendingReply<uint> id = *watcher; id.isValid())
            m_onClick[id.value()] = onClick;
        watcher->deleteLater();
    });
}

// It comes before the click, and lets the window come to the front on Wayland. Qt looks for it there.
void DesktopNotifications::onActivationToken(uint id, const QString &token)
{
    if (m_onClick.contains(id))
        qputenv("XDG_ACTIVATION_TOKEN", token.toUtf8());
}

void DesktopNotifications::onActionInvoked(uint id, const QString &action)
{
    // The callback is swapped for an empty one before it runs, so a second signal for the same id
    // does nothing, and erasing the entry meanwhile can't destroy the running function.
    if (const auto found = m_onClick.find(id); found != m_onClick.end() && action == clicked)
        std::exchange(found->second, [] {})();
}

void DesktopNotifications::onNotificationClosed(uint id, uint)
{
    m_onClick.erase(id);
}

#include "moc_desktop_notifications.cpp"
