/*
 * Builds and checks the packets that a listening MQTT client exchanges, and converts them to and
 * from bytes. Outgoing packets get their header in encoded(). Incoming bytes gather in a
 * PacketReader, whose next() is called until it gives nothing; isBroken() then tells a bad stream
 * from one that needs more bytes.
 */
#include "server/subscriptions/mqtt_codec.h"

#include <QtEndian>

namespace Mqtt {

namespace {

constexpr char protocolLevel = 4;
constexpr char noConnectFlags = 0;
// The protocol demands exactly these bits in a Subscribe.
constexpr quint8 subscribeFlags = 0b0010;

// A length is written seven bits at a time, lowest first, in at most four bytes.
constexpr int moreLengthFollows = 0x80;
constexpr int maxLengthBytes = 4;

QByteArray word(quint16 value)
{
    // High byte first: 60 becomes 00 3c.
    return QByteArray().append(char(value >> 8)).append(char(value));
}

QByteArray string(const QString &text)
{
    const QByteArray utf8 = text.toUtf8();
    return word(quint16(utf8.size())) + utf8;
}

} // namespace

QByteArray Packet::encoded() const
{
    QByteArray bytes(1, char(quint8(type) << 4 | flags));
    qsizetype length = body.size();
    // A length of 20,000 becomes a0 9c 01. The cast to char drops the higher bits, which later
    // turns write.
    for (; length >= moreLengthFollows; length >>= 7)
        bytes += char(length | moreLengthFollows);
    return bytes + char(length) + body;
}

Packet connectPacket(const QString &clientId, quint16 keepAliveSeconds)
{
    return {.type = PacketType::Connect,
            .body = string("MQTT") + protocolLevel + noConnectFlags + word(keepAliveSeconds) + string(clientId)};
}

Packet subscribePacket(quint16 packetId, const QStringList &topics, quint8 qos)
{
    Packet packet{PacketType::Subscribe, subscribeFlags, word(packetId)};
    for (const QString &topic : topics)
        packet.body += string(topic) + char(qos);
    return packet;
}

bool grantsAll(const Packet &subAck)
{
    // After the two bytes of the packet id comes one code per topic, 0x80 for a refusal. So 00 01
    // 00 80 grants the first topic only, and the result is false.
    const QByteArray codes = subAck.body.mid(2);
    return !codes.isEmpty() && !codes.contains('\x80');
}

bool isAccepted(const Packet &connAck)
{
    // The second byte is the return code. The first only tells whether the broker had a session.
    return connAck.body.size() == 2 && connAck.body[1] == 0;
}

std::optional<Publication> publicationIn(const Packet &publish)
{
    const int qos = (publish.flags >> 1) & 0b11;
    // QoS 2 needs more than a single acknowledgement, and 3 isn't valid.
    if (qos > 1 || publish.body.size() < 2)
        return std::nullopt;
    const qsizetype topicEnd = 2 + qFromBigEndian<quint16>(publish.body.constData());
    const qsizetype payloadStart = topicEnd + (qos == 1 ? 2 : 0);
    // Must come before the slices below, which need their range inside the body. At QoS 1, 00 01
    // 74 00 07 41 has its topic end at 3 and its payload start at 5.
    if (payloadStart > publish.body.size())
        return std::nullopt;

    Publication publication{.payload = publish.body.sliced(payloadStart)};
    if (qos == 1)
        publication.acknowledgement = {.type = PacketType::PubAck, .body = publish.body.sliced(topicEnd, 2)};
    return publication;
}

std::optional<Packet> PacketReader::next()
{
    qsizetype length = 0;
    qsizetype headerSize = 1;
    for (bool more = true; more; ++headerSize) {
        // A fourth length byte that still announces more takes headerSize to 5, and the stream is
        // broken. Running out of bytes earlier only means waiting; nothing has been removed, so
        // the next call starts over.
        m_broken = headerSize > maxLengthBytes;
        if (m_broken || headerSize >= m_bytes.size())
            return std::nullopt;
        const auto byte = quint8(m_bytes.at(headerSize));
        length |= qsizetype(byte & ~moreLengthFollows) << (7 * (headerSize - 1));
        more = byte & moreLengthFollows;
    }
    if (m_bytes.size() < headerSize + length)
        return std::nullopt;

    const auto first = quint8(m_bytes.at(0));
    Packet packet{PacketType(first >> 4), quint8(first & 0x0F), m_bytes.sliced(headerSize, length)};
    m_bytes.remove(0, headerSize + length);
    return packet;
}

} // namespace Mqtt
