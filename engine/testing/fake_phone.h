/*
 * Stands in for the device with plain values in memory. Tests write to state, which the getters
 * read back, and look in asked for the calls that came in. Permissions are the one exchange in two
 * steps: requestPermission() keeps the callback, and answerPermission() calls it later. Folders
 * are real ones on disk, below a temporary directory that goes away with the phone.
 */
#pragma once

#include "engine/phone/phone.h"

#include <QDir>
#include <QSet>
#include <QTemporaryDir>

// A phone whose every answer a test sets, and which remembers what it was asked to do.
class FakePhone final : public Phone {
public:
    // The setters for launch and clipboard write here as well, so later reads see what the app
    // itself has set.
    struct {
        QString operatingSystem = "Android OS 13 / API-33";
        QString deviceModel = "Test phone";
        QString appVersion = "1.0.0";
        int appVersionCode = 100;
        QLocale locale{QLocale::English, QLocale::UnitedStates};
        Network network = Network::Wifi;
        bool screenReader = false;
        bool touchExploration = false;
        QMargins safeAreaMargins;
        QVector3D acceleration{0, -1, 0};
        QVector3D rotationRate;
        qint64 freeBytes = 64'000'000'000;
        // Asking for one of these opens a dialog, which answerPermission() closes.
        QSet<QString> missingPermissions;
        Launch launch;
        QString clipboard;
        bool hasOtherApps = true; // To open or share something with.
    } state;

    // Permissions, files, pages and shares are kept in call order, repeats included. The two flags
    // hold just the latest state.
    struct {
        QStringList permissions;
        QStringList scannedFiles;
        QList<QUrl> browserPages;
        QList<std::pair<QString, QStringList>> shares;
        int shutterSounds = 0;
        bool keepAwake = false;
        bool quit = false;
    } asked;

    // Needs an open request: it takes the last name asked for and calls the stored callback, which
    // must not be empty.
    void answerPermission(bool granted)
    {
        // Removed before the callback runs, so hasPermission() is already true inside it. A
        // refusal leaves the name missing, and the next request opens a dialog again.
        if (granted)
            state.missingPermissions.remove(asked.permissions.last());
        // The member is emptied before the call, because the callback may request another
        // permission and store its own answer there.
        std::exchange(m_permissionDialog, {})(granted);
    }

    bool hasPermission(const QString &name) const override { return !state.missingPermissions.contains(name); }
    void requestPermission(const QString &name, std::function<void(bool)> answer) override
    {
        asked.permissions.append(name);
        m_permissionDialog = std::move(answer);
        // A permission that is already held is answered within this call, before
        // requestPermission() returns.
        if (hasPermission(name))
            answerPermission(true);
    }

    QString operatingSystem() const override { return state.operatingSystem; }
    QString deviceModel() const override { return state.deviceModel; }
    QString appVersion() const override { return state.appVersion; }
    int appVersionCode() const override { return state.appVersionCode; }
    QLocale locale() const override { return state.locale; }
    Network network() const override { return state.network; }
    bool isScreenReaderRunning() const override { return state.screenReader; }
    bool isTouchExplorationOn() const override { return state.touchExploration; }
    QMargins safeAreaMargins() const override { return state.safeAreaMargins; }
    QVector3D acceleration() const override { return state.acceleration; }
    QVector3D rotationRate() const override { return state.rotationRate; }

    QString dataFolder() const override { return folder("data"); }
    QString cacheFolder() const override { return folder("cache"); }
    QString picturesFolder() const override { return folder("pictures"); }
    qint64 freeBytes() const override { return state.freeBytes; }
    void scanMedia(const QString &path) override { asked.scannedFiles.append(path); }

    Launch launch() const override { return state.launch; }
    void setLaunch(const Launch &launch) override { state.launch = launch; }
    QString clipboardText() const override { return state.clipboard; }
    void setClipboardText(const QString &text) override { state.clipboard = text; }
    bool openInBrowser(const QUrl &address) override
    {
        asked.browserPages.append(address);
        // The call is recorded even when it reports that no other app could take it.
        return state.hasOtherApps;
    }
    bool share(const QString &text, const QStringList &files) override
    {
        asked.shares.append({text, files});
        return state.hasOtherApps;
    }
    void playShutterSound() override { ++asked.shutterSounds; }
    void setKeepAwake(bool on) override { asked.keepAwake = on; }
    void quit() override { asked.quit = true; }

private:
    QString folder(const QString &name) const
    {
        // Made on each call, which does no harm when the folder exists, so callers can write to
        // the path at once.
        QDir().mkpath(m_storage.filePath(name));
        return m_storage.filePath(name);
    }

    QTemporaryDir m_storage;
    std::function<void(bool)> m_permissionDialog;
};
