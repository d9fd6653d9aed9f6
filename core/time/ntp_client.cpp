/*
 * Asks time servers over UDP, one after another, and turns the first believable reply into a UTC
 * time. For each host a local event loop waits for a reply, a socket error or the end of the
 * patience, whichever comes first. The outcome gathers in one Answer handed from host to host: a
 * time ends the round, a failure adds a note to its errors.
 */
#include "core/time/ntp_client.h"

#include <QEventLoop>
#include <QLocale>
#include <QNetworkDatagram>
#include <QThread>
#include <QTimer>
#include <QUdpSocket>
#include <QUrl>
#include <QtEndian>

namespace Ntp {

namespace {

constexpr int defaultPort = 123;
constexpr int packetSize = 48;
// In binary 00 001 011: no leap warning, version 1, mode 3 for a client.
constexpr char versionOneClient = 0x0B;
constexpr int modeMask = 0x07;
constexpr int serverMode = 4;
constexpr int transmitTimeOffset = 40;
constexpr int believableYears = 10;

bool isReply(const QByteArray &datagram)
{
    // The size is tested first, so an empty datagram is never indexed.
    return datagram.size() >= packetSize && (datagram[0] & modeMask) == serverMode;
}

void askHost(const QString &host, std::chrono::milliseconds patience, Answer &answer)
{
    const QUrl address("ntp://" + host);
    if (address.host().isEmpty()) {
        answer.errors += QString("host:%1 [ArgumentNullException] no host name, ").arg(host);
        return;
    }

    // A connected socket hears only its peer, so nobody else can set the time.
    QUdpSocket socket;
    QEventLoop waiting;
    bool hasReplied = false;
    QObject::connect(&socket, &QUdpSocket::connected, &waiting,
                     [&] { socket.write(QByteArray(1, versionOneClient).leftJustified(packetSize, '\0')); });
    QObject::connect(&socket, &QUdpSocket::readyRead, &waiting, [&] {
        // One signal may stand for several datagrams, so the queue is drained. Anything that isn't
        // a reply is passed over and the waiting goes on; the first reply ends the loop, so
        // nothing after it can overwrite its time.
        while (!hasReplied && socket.hasPendingDatagrams()) {
            const QByteArray datagram = socket.receiveDatagram().data();
            hasReplied = isReply(datagram);
            answer.time = timeOfReply(datagram);
        }
        if (hasReplied) // Also with a time that can't be true: it sends no second one.
            waiting.quit();
    });
    // Queued, because an error raised inside connectToHost would come before the loop runs, when a
    // direct quit has no effect.
    QObject::connect(&socket, &QUdpSocket::errorOccurred, &waiting, &QEventLoop::quit, Qt::QueuedConnection);
    QTimer::singleShot(patience, &waiting, &QEventLoop::quit);
    socket.connectToHost(address.host(), quint16(address.port(defaultPort)));
    waiting.exec();

    if (answer.time) {
        answer.host = host;
        return;
    }
    if (hasReplied) {
        answer.errors += QString("host:%1 [InvalidOperationException] a time that can't be true, ").arg(host);
        return;
    }
    // UnknownSocketError is what a socket reports when no error has occurred, so here the wait
    // ended without one and is noted as a timeout.
    const bool silent = socket.error() == QUdpSocket::UnknownSocketError;
    answer.errors += QString("host:%1 [SocketException] %2 : %3, ")
                         .arg(host, QString::number(silent ? QUdpSocket::SocketTimeoutError : socket.error()),
                              silent ? "no answer" : socket.errorString());
}

} // namespace

QDateTime buildDate()
{
    // A day earlier, for the time zone in which it was built.
    return QLocale::c().toDate(QString(__DATE__).simplified(), "MMM d yyyy").addDays(-1).startOfDay(Qt::UTC);
}

std::optional<QDateTime> timeOfReply(const QByteArray &datagram, const QDateTime &earliest)
{
    if (!isReply(datagram))
        return std::nullopt;
    const auto seconds = qFromBigEndian<quint32>(datagram.constData() + transmitTimeOffset);
    const auto fraction = qFromBigEndian<quint32>(datagram.constData() + transmitTimeOffset + 4);
    // The seconds count from 1900 and the fraction is a share of 2^32: 0x80000000 is half a
    // second, or 500 ms.
    const QDateTime time =
        QDate(1900, 1, 1).startOfDay(Qt::UTC).addSecs(seconds).addMSecs(qRound(1000.0 * fraction / 4294967295.0));
    // Both ends are allowed: exactly ten years after the earliest time still passes, a second more
    // doesn't.
    if (time < earliest || time > earliest.addYears(believableYears))
        return std::nullopt;
    return time;
}

Answer ask(const QStringList &hosts, std::chrono::milliseconds patience)
{
    Answer answer;
    for (const QString &host : hosts) {
        // The interruption is looked at between hosts only; during a wait it takes the thread's
        // quit() to end the loop.
        if (answer.time || QThread::currentThread()->isInterruptionRequested())
            break;
        askHost(host, patience, answer);
    }
    return answer;
}

} // namespace Ntp
