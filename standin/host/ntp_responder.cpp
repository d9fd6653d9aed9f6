#include "standin/host/ntp_responder.h"

#include <QNetworkDatagram>
#include <QtEndian>

#include <cmath>

namespace standin {

NtpResponder::NtpResponder(const CloudClock &clock, QObject *parent) : QUdpSocket(parent)
{
    bind(QHostAddress::LocalHost);
    connect(this, &QUdpSocket::readyRead, this, [this, &clock] {
        while (hasPendingDatagrams())
            answer(clock);
    });
}

void NtpResponder::answer(const CloudClock &clock)
{
    constexpr int packetSize = 48, versionBits = 0x38, modeBits = 0x07, clientMode = 3, serverMode = 4;
    constexpr int originateAt = 24, receiveAt = 32, transmitAt = 40;
    constexpr quint64 secondsFrom1900To1970 = 2'208'988'800;

    const QNetworkDatagram datagram = receiveDatagram();
    const QByteArray question = datagram.data();
    if (question.size() < packetSize || (question[0] & modeBits) != clientMode)
        return;

    double seconds = 0;
    const double fraction = std::modf(clock.now(), &seconds);
    const quint64 time = (quint64(seconds) + secondsFrom1900To1970) << 32 | quint64(std::ldexp(fraction, 32));
    QByteArray packet(packetSize, 0);
    packet[0] = char((question[0] & versionBits) | serverMode);
    packet[1] = 1; // stratum
    packet.replace(originateAt, 8, question.mid(transmitAt, 8));
    qToBigEndian(time, packet.data() + receiveAt);
    qToBigEndian(time, packet.data() + transmitAt);
    writeDatagram(datagram.makeReply(packet));
}

} // namespace standin
