#pragma once

#include <QProcess>
#include <QTcpSocket>
#include <QTemporaryDir>

#include <optional>

namespace standin {

// A mosquitto broker on loopback for the live messages. The first subscription starts it.
class Broker : public QObject {
public:
    using QObject::QObject;
    ~Broker() override { stop(); }

    // True once it takes connections. Started again, it keeps its address but has forgotten its sessions.
    bool start();
    // Cuts every connection.
    void stop();

    // "ws://127.0.0.1:port/mqtt"
    QString url() const;
    // While the broker doesn't run nobody can be listening, and the message is dropped.
    void publish(const QString &topic, const QByteArray &payload);

private:
    bool launch();
    bool connectPublisher();

    std::optional<QTemporaryDir> m_folder;
    QProcess m_process{this};
    QTcpSocket m_publisher{this};
    quint16 m_webSocketPort = 0;
    quint16 m_plainPort = 0;
};

} // namespace standin
