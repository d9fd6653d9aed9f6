#pragma once

#include "engine/scene/world.h"
#include "engine/support/secret.h"
#include "server/queue/api_transport.h"

#include <QTimer>

struct PushMessage {
    QMap<QString, QString> data;
    bool opened = false; // The owner tapped its notification.
    QString title, text; // Of its notification.
};

// The system's services that push needs: shared<PushServices>(). A desktop has no dialog to show.
struct PushServices {
    static constexpr int available = 0;

    std::function<int()> status = [] { return available; };
    std::function<void(int status, std::function<void()> onCancel)> showErrorDialog = [](int, auto) {};
    // A message that nobody has opened yet. The system shows it unless the app is in front.
    std::function<void(const PushMessage &)> showNotification = [](const PushMessage &) {};
};

// The phone's push service: a token, topics and messages. This desktop form gets them from "servers.PUSH_SERVER"
// (see standin/README.md) and is silent without one.
class PushClient : public Service<PushClient> {
public:
    PushClient();

    // From now on they hear of the token, of each new one, and of every message.
    void listen(std::function<void(const Secret &)> onToken, std::function<void(const PushMessage &)> onMessage);

    // These end whatever comes of them. A new token has no topics.
    Task<> deleteToken();
    Task<> requestToken();

    // Sent in order. A change is kept until it has been sent, even beyond this run.
    void subscribe(const QString &topic) { change("PUT", topic); }
    void unsubscribe(const QString &topic) { change("DELETE", topic); }

protected:
    void suspended(bool inBackground) override;

private:
    void change(const QString &method, const QString &topic);
    void startSending();
    Task<> sendTopicChanges();
    Task<> fetchToken();
    Task<> collectMessages();
    void collectInBackground();
    void deliver(const QByteArray &answer);

    std::function<void(const Secret &)> m_onToken;
    std::function<void(const PushMessage &)> m_onMessage;
    TaskHandle m_fetchingToken, m_sendingTopics, m_collecting;
    QTimer m_backgroundBeat;
    quorAPICore m_backgroundRequest;
    double m_backgroundDeadline = 0;
    bool m_isInBackground = false;
};
