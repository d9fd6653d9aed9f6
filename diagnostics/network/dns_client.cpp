#include "diagnostics/network/dns_client.h"

#include "diagnostics/network/dns_message.h"
#include "engine/scene/world.h"
#include "engine/support/log.h"
#include "engine/tasks/answer.h"

#include <QNetworkDatagram>
#include <QUdpSocket>

#include <netdb.h>
#include <thread>

namespace Dns {

Task<std::optional<QStringList>> LookupDns(QString hostOrAddress, quint8 qType, QString dnsServer, quint16 dnsPort)
{
    Log::debug(QString("DNS server:%1, DNS port:%2").arg(dnsServer).arg(dnsPort));
    const auto query = CreateRequestMessage(hostOrAddress, qType);
    QUdpSocket socket;
    socket.connectToHost(QHostAddress(dnsServer), dnsPort); // So that it hears nobody else.
    if (!query || socket.state() != QUdpSocket::ConnectedState || socket.write(*query) < 0)
        co_return std::nullopt;

    const double deadline = world().clock().real() + RECEIVE_TIMEOUT;
    co_await until([&] { return socket.hasPendingDatagrams() || world().clock().real() >= deadline; });
    co_return GetAnswersFromResponse(socket.receiveDatagram().data(), query->size());
}

Task<bool> isKnownToSystem(QString host)
{
    // The system's resolver can't be interrupted, and Qt would wait for a worker of its own when the app ends.
    const Answer<bool> isKnown;
    std::thread([name = host.toStdString(), give = isKnown.giver(), work = std::make_shared<OutsideWork>()] {
        addrinfo *addresses = nullptr;
        const bool found = getaddrinfo(name.c_str(), nullptr, nullptr, &addresses) == 0;
        if (found)
            freeaddrinfo(addresses);
        give(found);
    }).detach();
    co_return co_await isKnown.wait();
}

} // namespace Dns
