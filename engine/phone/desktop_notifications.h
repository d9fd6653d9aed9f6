#pragma once

#include <QObject>

#include <functional>
#include <unordered_map>

// Notifications of the desktop's own. Where it shows none, nothing happens.
class DesktopNotifications : public QObject {
    Q_OBJECT

public:
    DesktopNotifications();

    void show(const QString &title, const QString &text, std::function<void()> onClick);

private slots:
    void onActivationToken(uint id, const QString &token);
    void onActionInvoked(uint id, const QString &action);
    void onNotificationClosed(uint id, uint reason);

private:
    std::unordered_map<uint, std::function<void()>> m_onClick;
};
