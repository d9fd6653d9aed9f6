/*
 * Answers for the phone with what Qt, the configuration, the file system and the session bus
 * offer. Most methods work out their answer afresh on each call. Only setKeepAwake() carries
 * something from one call to the next: the pending reply to its request, which it needs again to
 * withdraw that request.
 */
#include "engine/phone/desktop_phone.h"

#include "engine/support/config.h"
#include "engine/support/loopback.h"

#include <QClipboard>
#include <QDBusConnection>
#include <QDBusPendingCallWatcher>
#include <QDesktopServices>
#include <QDir>
#include <QGuiApplication>
#include <QNetworkInformation>
#include <QNetworkInterface>
#include <QStandardPaths>

#include <sys/statvfs.h>

namespace {

QString existingFolder(QStandardPaths::StandardLocation location)
{
    // Qt only names the folder. mkpath makes it with its parents, and does no harm when it is
    // there already.
    const QString folder = QStandardPaths::writableLocation(location);
    QDir().mkpath(folder);
    return folder;
}

// Returns before the service has answered. The caller keeps the pending call if it needs the
// reply, as for Inhibit, or drops it, as for UnInhibit.
QDBusPendingCall callScreenSaver(const QString &method, const QVariantList &arguments)
{
    const QString service = "org.freedesktop.ScreenSaver";
    auto call = QDBusMessage::createMethodCall(service, "/org/freedesktop/ScreenSaver", service, method);
    call.setArguments(arguments);
    return QDBusConnection::sessionBus().asyncCall(call);
}

// A pulled cable leaves the address in place.
bool isConnected(const QNetworkInterface &link)
{
    return link.flags().testFlag(QNetworkInterface::IsRunning)
           && std::ranges::any_of(link.addressEntries(), &QHostAddress::isGlobal, &QNetworkAddressEntry::ip);
}

} // namespace

QString DesktopPhone::operatingSystem() const
{
    return Config::text("device.operatingSystem");
}

QString DesktopPhone::deviceModel() const
{
    return Config::text("device.model");
}

QString DesktopPhone::appVersion() const
{
    return Config::text("device.appVersion");
}

int DesktopPhone::appVersionCode() const
{
    return Config::value("device.appVersionCode").toInt();
}

Phone::Network DesktopPhone::network() const
{
    // There is always a way to a cloud on this machine, such as the stand-in.
    if (isLoopback(QUrl(Config::text("servers.QUOR_SERVER"))) || !QNetworkInformation::loadDefaultBackend())
        return Network::Wifi;
    // The instance exists only once a backend has been loaded, so the check above must come first.
    const QNetworkInformation &state = *QNetworkInformation::instance();
    // NetworkManager also calls a network disconnected that works, but isn't its own.
    if (state.reachability() == QNetworkInformation::Reachability::Disconnected
        && std::ranges::none_of(QNetworkInterface::allInterfaces(), isConnected))
        return Network::None;
    // Whatever isn't cellular counts as Wifi, including a cable and an unknown medium.
    return state.transportMedium() == QNetworkInformation::TransportMedium::Cellular ? Network::Cellular
                                                                                     : Network::Wifi;
}

QString DesktopPhone::dataFolder() const
{
    return existingFolder(QStandardPaths::AppDataLocation);
}

QString DesktopPhone::cacheFolder() const
{
    return existingFolder(QStandardPaths::CacheLocation);
}

QString DesktopPhone::picturesFolder() const
{
    // Unlike the two folders above, this one isn't created and may not exist.
    return QStandardPaths::writableLocation(QStandardPaths::PicturesLocation);
}

qint64 DesktopPhone::freeBytes() const
{
    // Not QStorageInfo, which finds nothing where the root isn't a mount point, as in a chroot.
    struct statvfs storage {};
    // Asking through dataFolder() also creates the folder, without which statvfs would fail on a
    // first start. A failure reads as no space left.
    if (statvfs(QFile::encodeName(dataFolder()), &storage) != 0)
        return 0;
    // Blocks that an ordinary user may still fill, times their size: 1,000,000 blocks of 4096
    // bytes give 4,096,000,000.
    return qint64(storage.f_bavail * storage.f_frsize);
}

QString DesktopPhone::clipboardText() const
{
    return QGuiApplication::clipboard()->text();
}

void DesktopPhone::setClipboardText(const QString &text)
{
    QGuiApplication::clipboard()->setText(text);
}

bool DesktopPhone::openInBrowser(const QUrl &address)
{
    return QDesktopServices::openUrl(address);
}

// A desktop has no share chooser: the text is ready to paste, and the files' folder opens to drag them from.
bool DesktopPhone::share(const QString &text, const QStringList &files)
{
    if (!text.isEmpty())
        setClipboardText(text);
    // Only the first file decides which folder opens: /a/b/c.png opens /a/b. With no files the
    // answer is true.
    return files.isEmpty() || QDesktopServices::openUrl(QUrl::fromLocalFile(QFileInfo(files.first()).absolutePath()));
}

void DesktopPhone::playShutterSound()
{
    m_shutter.playOneShot(SoundClip::fromResource("camera_shutter"));
}

void DesktopPhone::setKeepAwake(bool on)
{
    // The optional is filled as soon as Inhibit is sent, not when it is answered, so repeating the
    // same value never sends a second request.
    if (on == m_screenSaverInhibition.has_value())
        return;
    if (on) {
        m_screenSaverInhibition = callScreenSaver("Inhibit", {qApp->applicationName(), "Watching the robot"});
        return;
    }
    // UnInhibit needs the cookie from Inhibit's reply, which may still be on its way when this is
    // switched off quickly. The watcher waits for it, and also reports a reply that came long ago.
    // The optional is emptied at once, so switching on again meanwhile starts a request of its
    // own. The watcher belongs to qApp, as this class is no QObject.
    auto *watcher = new QDBusPendingCallWatcher(*std::exchange(m_screenSaverInhibition, std::nullopt), qApp);
    QObject::connect(watcher, &QDBusPendingCallWatcher::finished, watcher, [watcher] {
        if (const QDBusPendingReply<uint> cookie = *watcher; cookie.isValid())
            callScreenSaver("UnInhibit", {cookie.value()});
        watcher->deleteLater();
    });
}

void DesktopPhone::quit()
{
    // Queued, so that the caller finishes its work before the event loop ends.
    QMetaObject::invokeMethod(qApp, &QCoreApplication::quit, Qt::QueuedConnection);
}
