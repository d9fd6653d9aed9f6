#pragma once

#include <QStringList>
#include <QUrl>

#include <chrono>
#include <functional>
#include <memory>

class QThread;

// An MQTT client on a WebSocket. It is used from the main thread and never waits: the socket lives in `thread`.
// Destroying it closes the connection, also one that is still being made.
class MqttClient {
public:
    struct Options {
        QUrl url;
        QString clientId;
        QStringList topics; // subscribed after every connect
        quint8 qos = 0;
        std::function<void(const QByteArray &payload)> onMessage; // called in the socket's thread
        std::chrono::milliseconds openTimeout = std::chrono::seconds(10);
        std::chrono::milliseconds readTimeout = std::chrono::seconds(30);
    };

    MqttClient(QThread &thread, Options options);

    void connect();

    bool isConnecting() const;
    // With all its topics.
    bool isConnected() const;

    // Why the last connect failed. Empty when it didn't, and when the broker refused the client itself.
    QString connectError() const;

private:
    class Link;
    struct DeleteInItsThread {
        void operator()(Link *link) const;
    };

    std::unique_ptr<Link, DeleteInItsThread> m_link;
};
