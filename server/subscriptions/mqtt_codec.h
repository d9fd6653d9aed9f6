#pragma once

#include <QByteArray>
#include <QStringList>

#include <optional>

// As much of MQTT 3.1.1 as a client needs that only listens.
namespace Mqtt {

enum class PacketType : quint8 {
    Connect = 1,
    ConnAck = 2,
    Publish = 3,
    PubAck = 4,
    Subscribe = 8,
    SubAck = 9,
    PingReq = 12,
    PingResp = 13,
    Disconnect = 14,
};

struct Packet {
    PacketType type;
    quint8 flags = 0;
    QByteArray body;

    QByteArray encoded() const;
};

// Without credentials or will, and asking the broker to keep the session.
Packet connectPacket(const QString &clientId, quint16 keepAliveSeconds);
Packet subscribePacket(quint16 packetId, const QStringList &topics, quint8 qos);

bool isAccepted(const Packet &connAck);
bool grantsAll(const Packet &subAck);

struct Publication {
    QByteArray payload;
    std::optional<Packet> acknowledgement; // owed to the broker at QoS 1
};

// Nothing when the packet is malformed.
std::optional<Publication> publicationIn(const Packet &publish);

// Cuts a byte stream into packets; a WebSocket message may hold several, or a part of one.
class PacketReader {
public:
    void add(const QByteArray &bytes) { m_bytes += bytes; }
    std::optional<Packet> next();

    // The stream isn't MQTT, and nothing more will come of it.
    bool isBroken() const { return m_broken; }

private:
    QByteArray m_bytes;
    bool m_broken = false;
};

} // namespace Mqtt
