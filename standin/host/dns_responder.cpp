#include "standin/host/dns_responder.h"

#include "standin/host/cloud_switches.h"

#include <QNetworkDatagram>

namespace standin {
namespace {

constexpr int headerSize = 12;

QByteArray replyTo(const QByteArray &query)
{
    const QByteArray oneQuestionOneAnswer = QByteArray::fromHex("8180 0001 0001 0000 0000");
    const QByteArray loopbackForThatName = QByteArray::fromHex("c00c 0001 0001 0000003c 0004 7f000001");
    return query.left(2) + oneQuestionOneAnswer + query.mid(headerSize) + loopbackForThatName;
}

} // namespace

DnsResponder::DnsResponder(const Switches &switches, QObject *parent) : QUdpSocket(parent)
{
    bind(QHostAddress::LocalHost);
    connect(this, &QUdpSocket::readyRead, this, [this, &switches] {
        while (hasPendingDatagrams()) {
            const QNetworkDatagram query = receiveDatagram();
            if (!switches.dnsSilent && query.data().size() > headerSize)
                writeDatagram(query.makeReply(replyTo(query.data())));
        }
    });
}

} // namespace standin
