#include "standin/host/cloud_broker.h"

#include <QFile>
#include <QStandardPaths>
#include <QTcpServer>

#include <csignal>
#include <sys/prctl.h>

namespace standin {
namespace {

constexpr int patienceMs = 5000;

// "user root" only keeps a broker that root started from changing its user, which would untie it from our process.
constexpr auto configuration = R"(user root
allow_anonymous true
set_tcp_nodelay true
max_queued_messages 0
log_dest stderr
listener %1 127.0.0.1
protocol websockets
socket_domain ipv4
listener %2 127.0.0.1
)";

QByteArray mqttText(const QByteArray &text)
{
    return QByteArray().append(char(text.size() >> 8)).append(char(text.size())).append(text);
}

QByteArray mqttPacket(char type, const QByteArray &content)
{
    QByteArray packet(1, type);
    qsizetype length = content.size();
    for (; length > 0x7f; length >>= 7)
        packet.append(char(length | 0x80));
    return packet.append(char(length)).append(content);
}

} // namespace

bool Broker::start()
{
    if (m_process.state() == QProcess::Running)
        return true;
    // Somebody else may take a free port before the broker does, so it gets a few tries with new ones.
    for (int attempt = 0; attempt < 3; ++attempt) {
        if (attempt > 0 || m_plainPort == 0) {
            QTcpServer first, second;
            first.listen(QHostAddress::LocalHost);
            second.listen(QHostAddress::LocalHost);
            m_webSocketPort = first.serverPort();
            m_plainPort = second.serverPort();
        }
        if (launch() && connectPublisher())
            return true;
        stop();
    }
    return false;
}

void Broker::stop()
{
    m_publisher.abort();
    m_process.kill();
    m_process.waitForFinished(patienceMs);
}

QString Broker::url() const
{
    return QString("ws://127.0.0.1:%1/mqtt").arg(m_webSocketPort);
}

void Broker::publish(const QString &topic, const QByteArray &payload)
{
    if (m_publisher.state() != QAbstractSocket::ConnectedState)
        return;
    // At least once, so that a kept session gets what it missed. One packet id serves, as nothing is sent again.
    m_publisher.write(mqttPacket(0x32, mqttText(topic.toUtf8()) + QByteArray("\0\1", 2) + payload));
    m_publisher.flush();
    m_publisher.readAll();
}

bool Broker::launch()
{
    QFile file(m_folder.emplace().filePath("mosquitto.conf"));
    if (!file.open(QIODevice::WriteOnly))
        return false;
    file.write(QString(configuration).arg(m_webSocketPort).arg(m_plainPort).toUtf8());
    file.close();

    const QString outsidePath = QStandardPaths::findExecutable("mosquitto", {"/usr/sbin", "/usr/local/sbin"});
    m_process.setChildProcessModifier([] { prctl(PR_SET_PDEATHSIG, SIGKILL); });
    m_process.setReadChannel(QProcess::StandardError);
    m_process.start(outsidePath.isEmpty() ? "mosquitto" : outsidePath, {"-c", file.fileName()});
    for (QByteArray log; !log.contains(" running"); log += m_process.readAll()) {
        if (!m_process.waitForReadyRead(patienceMs))
            return false;
    }
    return true;
}

bool Broker::connectPublisher()
{
    m_publisher.connectToHost(QHostAddress::LocalHost, m_plainPort);
    if (!m_publisher.waitForConnected(patienceMs))
        return false;
    m_publisher.setSocketOption(QAbstractSocket::LowDelayOption, 1);
    const QByteArray version311CleanNoKeepAlive("\4\2\0\0", 4);
    m_publisher.write(mqttPacket(0x10, mqttText("MQTT") + version311CleanNoKeepAlive + mqttText("cloud")));
    return m_publisher.waitForReadyRead(patienceMs);
}

} // namespace standin
