/*
 * Implements Phone for a desktop. Questions without a counterpart there get a fixed answer right
 * here, and the others are answered in the source file. Apart from the sound player, two fields
 * hold state between calls: the launch last set, and the request that keeps the screen awake.
 */
#pragma once

#include "engine/phone/phone.h"
#include "engine/sound/sound_player.h"

#include <QDBusPendingReply>

#include <optional>

// The desktop's own service where it has one. Otherwise a phone that stands upright, grants everything
// and runs no screen reader.
class DesktopPhone final : public Phone {
public:
    bool hasPermission(const QString &) const override { return true; }
    // The answer runs before this returns, so a caller must have its own state ready before it
    // asks.
    void requestPermission(const QString &, std::function<void(bool)> answer) override { answer(true); }

    QString operatingSystem() const override;
    QString deviceModel() const override;
    QString appVersion() const override;
    int appVersionCode() const override;
    QLocale locale() const override { return QLocale(); }
    Network network() const override;
    bool isScreenReaderRunning() const override { return false; }
    bool isTouchExplorationOn() const override { return false; }
    QMargins safeAreaMargins() const override { return {}; }
    // One g straight down, as for a phone at rest. MotionSensors turns this vector by its own
    // roll.
    QVector3D acceleration() const override { return {0, -1, 0}; }
    QVector3D rotationRate() const override { return {}; }

    QString dataFolder() const override;
    QString cacheFolder() const override;
    QString picturesFolder() const override;
    qint64 freeBytes() const override;
    void scanMedia(const QString &) override {}

    Launch launch() const override { return m_launch; }
    void setLaunch(const Launch &launch) override { m_launch = launch; }
    QString clipboardText() const override;
    void setClipboardText(const QString &text) override;
    bool openInBrowser(const QUrl &address) override;
    bool share(const QString &text, const QStringList &files) override;
    void playShutterSound() override;
    void setKeepAwake(bool on) override;
    void quit() override;

private:
    Launch m_launch;
    SoundPlayer m_shutter;
    // Has a value from the moment the screen is to stay awake until that is switched off. It holds
    // the pending reply, not the cookie, so that nobody has to wait for the service.
    std::optional<QDBusPendingReply<uint>> m_screenSaverInhibition;
};
