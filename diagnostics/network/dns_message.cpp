#include "diagnostics/network/dns_message.h"

#include "engine/support/log.h"

#include <QHostAddress>
#include <QtEndian>

namespace Dns {
namespace {

constexpr qsizetype headerSize = 12, longestName = 255;
constexpr quint8 pointerMark = 0xC0;

// A read past the end gives zeros and spoils the whole message.
class Reader {
public:
    Reader(QByteArrayView data, qsizetype position) : m_data(data), m_position(position) {}

    bool isSound() const { return m_isSound; }

    QByteArray bytes(qsizetype count)
    {
        m_isSound = m_isSound && m_position + count <= m_data.size();
        if (!m_isSound)
            return QByteArray(count, 0);
        m_position += count;
        return m_data.sliced(m_position - count, count).toByteArray();
    }

    template <class T> T number() { return qFromBigEndian<T>(bytes(sizeof(T)).constData()); }

    QString GetIPAddress(qsizetype length)
    {
        m_isSound = m_isSound && (length == 4 || length == 16);
        if (length == 16)
            return QHostAddress(reinterpret_cast<const quint8 *>(bytes(16).constData())).toString();
        return QHostAddress(number<quint32>()).toString();
    }

    QString GetDomainName()
    {
        QByteArrayList labels;
        std::optional<qsizetype> resumeAt;
        qsizetype length = 0;
        // Each pointer leads to before the piece that holds it, so none can lead round in a circle.
        for (qsizetype pieceStart = m_position; m_isSound && m_position < m_data.size();) {
            const auto first = number<quint8>();
            if (first == 0)
                break;
            if (first >= pointerMark) {
                const qsizetype target = (first - pointerMark) << 8 | number<quint8>();
                resumeAt = resumeAt.value_or(m_position);
                m_isSound = m_isSound && target < pieceStart;
                m_position = pieceStart = target;
            } else {
                labels.append(bytes(first));
                length += first + 1;
                m_isSound = m_isSound && length <= longestName;
            }
        }
        m_position = resumeAt.value_or(m_position);
        return QString::fromLatin1(labels.join('.'));
    }

private:
    QByteArrayView m_data;
    qsizetype m_position;
    bool m_isSound = true;
};

QString readAnswer(Reader &reader)
{
    Log::debug("Domain:" + reader.GetDomainName());
    const auto type = reader.number<quint16>();
    reader.number<quint16>(); // The class.
    Log::debug("TTL:" + QString::number(reader.number<qint32>()));
    const auto length = reader.number<quint16>();
    switch (type) {
    case Address:
    case Address6: return reader.GetIPAddress(length);
    case MailExchange: Log::debug("Preference:" + QString::number(reader.number<qint16>())); [[fallthrough]];
    case NameServer:
    case CanonicalName:
    case Pointer: return reader.GetDomainName();
    }
    reader.bytes(length);
    return QString("(対応していないType(%1)の回答)").arg(type);
}

} // namespace

std::optional<QByteArray> CreateRequestMessage(const QString &qName, quint8 qType)
{
    const QString name = qType == Pointer ? ConvertToArpaAddress(qName) : qName;
    if (name.isEmpty())
        return std::nullopt;
    QByteArray message = QByteArray::fromHex("0000 0100 0001 0000 0000 0000"); // One question, with recursion.
    for (const QByteArray &label : name.toLatin1().split('.'))
        message += char(label.size()) + label;
    return message + QByteArray::fromHex("00 00") + char(qType) + QByteArray::fromHex("0001");
}

QString ConvertToArpaAddress(const QString &ipString)
{
    const QHostAddress address(ipString);
    if (address.isNull())
        return {};
    const bool isV4 = address.protocol() == QHostAddress::IPv4Protocol;
    const QByteArray bytes(reinterpret_cast<const char *>(address.toIPv6Address().c), 16);
    QStringList labels = isV4 ? address.toString().split('.') : QString(bytes.toHex()).split("", Qt::SkipEmptyParts);
    std::ranges::reverse(labels);
    return labels.join('.') + (isV4 ? ".in-addr.arpa" : ".ip6.arpa");
}

std::optional<QStringList> GetAnswersFromResponse(const QByteArray &data, qsizetype startPos)
{
    if (data.size() < headerSize)
        return std::nullopt;
    const auto count = qFromBigEndian<qint16>(data.constData() + 6);
    Log::debug("Response Code:" + QString::number(data[3] & 0x0F));
    Log::debug("Answers Count:" + QString::number(count));

    Reader reader(data, startPos);
    QStringList answers;
    while (answers.size() < count) {
        answers.append(readAnswer(reader));
        if (!reader.isSound())
            return std::nullopt;
        Log::debug(answers.last());
    }
    return answers;
}

} // namespace Dns
