#pragma once

#include <QLocale>
#include <QMargins>
#include <QUrl>
#include <QVariantMap>
#include <QVector3D>

#include <functional>

// What the app asks of the phone it runs on. Reach it through phone().

class PhonePermissions {
public:
    // Names are the system's, such as "android.permission.CAMERA".
    virtual bool hasPermission(const QString &name) const = 0;
    // The answer may come at once or when the owner closes the system's dialog.
    virtual void requestPermission(const QString &name, std::function<void(bool granted)> answer) = 0;

protected:
    ~PhonePermissions() = default;
};

class PhoneFacts {
public:
    enum class Network { None, Cellular, Wifi };

    virtual QString operatingSystem() const = 0;
    virtual QString deviceModel() const = 0;
    virtual QString appVersion() const = 0;
    virtual int appVersionCode() const = 0;
    virtual QLocale locale() const = 0;
    virtual Network network() const = 0;
    virtual bool isScreenReaderRunning() const = 0;
    virtual bool isTouchExplorationOn() const = 0;
    // What notches and rounded corners take from each edge, in window pixels.
    virtual QMargins safeAreaMargins() const = 0;
    // In g, with x to the right, y to the top and z out of the screen.
    virtual QVector3D acceleration() const = 0;
    // In radians a second, around the same axes.
    virtual QVector3D rotationRate() const = 0;

protected:
    ~PhoneFacts() = default;
};

class PhoneStorage {
public:
    // The first two exist when asked for; the system may empty the cache at any time.
    virtual QString dataFolder() const = 0;
    virtual QString cacheFolder() const = 0;
    virtual QString picturesFolder() const = 0;
    // Of the storage that holds the data folder.
    virtual qint64 freeBytes() const = 0;
    // Tells the album about a new file.
    virtual void scanMedia(const QString &path) = 0;

protected:
    ~PhoneStorage() = default;
};

class PhoneShell {
public:
    // What the app was opened with.
    struct Launch {
        QString link;
        QVariantMap extras;
        bool isFromPushChannel = false; // Any other app can send extras too.
    };

    virtual Launch launch() const = 0;
    virtual void setLaunch(const Launch &launch) = 0;
    virtual QString clipboardText() const = 0;
    virtual void setClipboardText(const QString &text) = 0;
    // Both tell whether there is an app for it.
    virtual bool openInBrowser(const QUrl &address) = 0;
    virtual bool share(const QString &text, const QStringList &files) = 0;
    virtual void playShutterSound() = 0;
    virtual void setKeepAwake(bool on) = 0;
    virtual void quit() = 0;

protected:
    ~PhoneShell() = default;
};

class Phone : public PhonePermissions, public PhoneFacts, public PhoneStorage, public PhoneShell {
public:
    virtual ~Phone() = default;
};
