/*
 * Runs an MQTT session over a WebSocket in the given thread, while the main thread starts it and
 * asks for its state. connect() marks the link as connecting and posts open() to that thread. The
 * socket's signals then lead through greet(), the broker's ConnAck and, if there are topics, its
 * SubAck to Connected. Failures end in drop(), which sets the link to Down, from where connect()
 * can start it again. The main thread reads the outcome from an atomic state and an error text
 * behind a lock.
 */
#include "server/subscriptions/mqtt_client.h"

#include "engine/tasks/outside_work.h"
#include "server/queue/http_client.h"
#include "server/subscriptions/mqtt_codec.h"

#include <QMutex>
#include <QThread>
#include <QTimer>
#include <QWebSocket>
#include <QWebSocketHandshakeOptions>

using Mqtt::Packet;
using Mqtt::PacketType;

namespace {
// The watchdog has to turn more often than this; with the default readTimeout it does so every 30
// seconds.
constexpr quint16 keepAliveSeconds = 60;
constexpr quint16 subscribePacketId = 1; // the only packet of ours that needs one
} // namespace

// The half of the client that lives in the socket's thread.
class MqttClient::Link : public QObject {
public:
    enum class State { Down, Connecting, Connected };

    explicit Link(Options options) : m_options(std::move(options))
    {
        connect(&m_watchdog, &QTimer::timeout, this, &Link::onSilence);
    }

    ~Link() override
    {
        if (state == State::Connected) {
            send({PacketType::Disconnect});
            // Writes the Disconnect out now, because the socket is given up right after.
            m_socket->flush();
        }
        closeSocket();
    }

    void open(std::shared_ptr<OutsideWork> work)
    {
        m_connecting = std::move(work);
        // There is no socket yet. drop() copes with that and still ends the connect with an error.
        if (!isPermittedAddress(m_options.url))
            return drop("the address isn't secure");
        // Bytes left from the previous connection, or its broken state, would spoil the new
        // stream.
        m_reader = {};
        m_isAccepted = false;
        m_socket = new QWebSocket(QString(), QWebSocketProtocol::VersionLatest, this);
        connect(m_socket, &QWebSocket::connected, this, &Link::greet);
        connect(m_socket, &QWebSocket::binaryMessageReceived, this, &Link::receive);
        connect(m_socket, &QWebSocket::disconnected, this, [this] { drop("the connection was closed"); });
        connect(m_socket, qOverload<QAbstractSocket::SocketError>(&QWebSocket::error), this,
                [this] { drop(m_socket->errorString()); });
        // Set from the start, so the watchdog's first turn ends the attempt instead of sending a
        // ping.
        m_awaitingAnswer = true;
        m_watchdog.start(m_options.openTimeout);

        QWebSocketHandshakeOptions handshake;
        handshake.setSubprotocols({"mqttv3.1"});
        m_socket->open(m_options.url, handshake);
    }

    QString connectError() const
    {
        const QMutexLocker lock(&m_errorLock);
        return m_connectError;
    }

    std::atomic<State> state = State::Down;

private:
    void greet()
    {
        // The handshake had openTimeout; from here the broker gets a full readTimeout to answer.
        m_watchdog.start(m_options.readTimeout);
        send(Mqtt::connectPacket(m_options.clientId, keepAliveSeconds));
    }

    void receive(const QByteArray &bytes)
    {
        m_reader.add(bytes);
        // Handling a packet may drop the connection, and then the packets behind it must not be
        // handled.
        while (m_socket) {
            if (const auto packet = m_reader.next())
                handle(*packet);
            else if (m_reader.isBroken())
                drop("a malformed packet");
            else
                return;
        }
    }

    void handle(const Packet &packet)
    {
        if (!m_isAccepted)
            return packet.type == PacketType::ConnAck ? onConnAck(packet) : drop("an unexpected packet");
        if (packet.type == PacketType::SubAck)
            return Mqtt::grantsAll(packet) ? becomeConnected() : drop("the subscription was refused");
        // Once connected, any packet shows that the broker is alive. Before that the flag stays
        // set, so kept messages can't put off the timeout.
        m_awaitingAnswer = state == State::Connecting; // What the broker has kept may come before its SubAck.
        if (packet.type != PacketType::Publish)
            return;
        const auto publication = Mqtt::publicationIn(packet);
        if (!publication)
            return drop("a malformed message");
        // Handed on before it is acknowledged: if the connection breaks in between, the broker
        // still owes the message and can send it again.
        m_options.onMessage(publication->payload);
        if (publication->acknowledgement)
            send(*publication->acknowledgement);
    }

    void onConnAck(const Packet &connAck)
    {
        // The empty reason marks a refusal of the client itself, as connectError() promises.
        if (!Mqtt::isAccepted(connAck))
            return drop({});
        m_isAccepted = true;
        if (m_options.topics.isEmpty())
            return becomeConnected();
        // Also after a reconnect: the broker may have lost the session, or never have had it.
        send(Mqtt::subscribePacket(subscribePacketId, m_options.topics, m_options.qos));
    }

    void becomeConnected()
    {
        m_awaitingAnswer = false;
        endConnect({}, State::Connected);
        m_connecting.reset();
    }

    // A ping at every turn of the watchdog keeps the session alive; no sign of life by the next turn ends it.
    void onSilence()
    {
        // Packets don't restart the timer. With turns every 30 seconds, a broker silent since
        // second 1 is pinged at 30 and dropped at 60.
        if (m_awaitingAnswer)
            return drop("timed out");
        m_awaitingAnswer = true;
        send({PacketType::PingReq});
    }

    void send(const Packet &packet)
    {
        if (m_socket)
            m_socket->sendBinaryMessage(packet.encoded());
    }

    void drop(const QString &reason)
    {
        closeSocket();
        endConnect(reason, State::Down);
        // Released last, when state and error already show the outcome.
        m_connecting.reset();
    }

    void endConnect(const QString &error, State next)
    {
        const QMutexLocker lock(&m_errorLock);
        // Stored before the state changes, so whoever sees the connect end finds its error. Losing
        // an established connection leaves the text alone.
        if (state == State::Connecting)
            m_connectError = error;
        state = next;
    }

    void closeSocket()
    {
        m_watchdog.stop();
        if (QWebSocket *socket = std::exchange(m_socket, nullptr)) {
            // Without this, closing could call drop() again. The deletion is deferred because a
            // signal of this very socket may be running.
            socket->disconnect(this);
            socket->deleteLater();
        }
    }

    const Options m_options;
    QWebSocket *m_socket = nullptr;
    Mqtt::PacketReader m_reader;
    // A child of the link, so moveToThread() takes it along; a timer can only be started in its
    // own thread.
    QTimer m_watchdog{this};
    bool m_awaitingAnswer = false;
    bool m_isAccepted = false;
    std::shared_ptr<OutsideWork> m_connecting; // Until the topics are subscribed.

    mutable QMutex m_errorLock;
    QString m_connectError;
};

void MqttClient::DeleteInItsThread::operator()(Link *link) const
{
    // Socket and timer must be destroyed in their own thread, so the link may outlive its client
    // for a moment.
    link->deleteLater();
}

MqttClient::MqttClient(QThread &thread, Options options) : m_link(new Link(std::move(options)))
{
    m_link->moveToThread(&thread);
}

void MqttClient::connect()
{
    auto down = Link::State::Down;
    // Does nothing unless the link is down, so a second call can't open a second socket.
    if (!m_link->state.compare_exchange_strong(down, Link::State::Connecting))
        return;
    // Queued for the link's thread. Qt discards the call if the link is destroyed first, so the
    // bare pointer is enough.
    QMetaObject::invokeMethod(m_link.get(), [link = m_link.get(), work = std::make_shared<OutsideWork>()]() mutable {
        link->open(std::move(work));
    });
}

bool MqttClient::isConnecting() const
{
    return m_link->state == Link::State::Connecting;
}

bool MqttClient::isConnected() const
{
    return m_link->state == Link::State::Connected;
}

QString MqttClient::connectError() const
{
    return m_link->connectError();
}
