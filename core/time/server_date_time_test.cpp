/*
 * Runs the time service against a real UDP socket on the local machine that plays the server. Each
 * test chooses through onRequest what the server sends back, if anything, then refreshes and
 * compares the service's time, the log or the recorded requests. The fixture's clock starts at the
 * build date, so a refresh that brings nothing leaves exactly that time.
 */
#include "core/time/server_date_time.h"

#include "engine/support/config.h"
#include "engine/testing/scene_fixture.h"

#include <QJsonArray>
#include <QNetworkDatagram>
#include <QTest>
#include <QUdpSocket>
#include <QtEndian>

using namespace std::chrono_literals;

namespace {

// Builds the smallest packet that counts as a reply: first byte 0x08 for version 1 plus the mode,
// whole seconds since 1900 at byte 40, the fraction at 44. For 500 ms the fraction is 0x80000000.
QByteArray reply(const QDateTime &time, char mode = 4)
{
    QByteArray packet(48, '\0');
    packet[0] = char(0x08 | mode);
    qToBigEndian(quint32(QDate(1900, 1, 1).startOfDay(Qt::UTC).secsTo(time)), packet.data() + 40);
    qToBigEndian(quint32(time.time().msec() / 1000.0 * 0x1p32), packet.data() + 44);
    return packet;
}

class NetworkTime : public SceneTest {
protected:
    NetworkTime()
    {
        clock.setUtc(Ntp::buildDate());
        // Without a port given, the system picks a free one, which the host entry then names.
        server.bind(QHostAddress::LocalHost);
        host = "127.0.0.1:" + QString::number(server.localPort());
        Config::set("servers.NTPHosts", QJsonArray{host});
        QObject::connect(&server, &QUdpSocket::readyRead, [this] {
            requests += server.receiveDatagram();
            onRequest(requests.last());
        });
    }

    void answerWith(const QDateTime &time)
    {
        // The time is captured by value because the handler runs after this method has returned.
        onRequest = [=, this](const QNetworkDatagram &request) {
            server.writeDatagram(request.makeReply(reply(time)));
        };
    }

    QDateTime refreshed()
    {
        await(ServerDateTime::Instance().UpdateServetDateTime());
        return ServerDateTime::Instance().ServerTimeUtc();
    }

    // Half a second is exact in binary, so it survives the trip through the fraction and can be
    // compared for equality.
    const QDateTime trueTime = Ntp::buildDate().addDays(30).addMSecs(500);
    QUdpSocket server;
    QString host;
    QList<QNetworkDatagram> requests;
    std::function<void(const QNetworkDatagram &)> onRequest = [](const QNetworkDatagram &) {};
};

TEST_F(NetworkTime, MovesOnlyForwardAndTriesTheNextHost)
{
    // The empty first entry must be noted and skipped, not end the round.
    Config::set("servers.NTPHosts", QJsonArray{"", host});
    answerWith(trueTime);
    EXPECT_EQ(refreshed(), trueTime);
    EXPECT_EQ(requests.first().data(), '\x0B' + QByteArray(47, '\0'));
    EXPECT_TRUE(hasLogged("Warning host: [ArgumentNullException]"));

    answerWith(trueTime.addSecs(-1));
    EXPECT_EQ(refreshed(), trueTime);
}

TEST_F(NetworkTime, BelievesNoHostileReply)
{
    const QDateTime built = QDate(2020, 1, 1).startOfDay(Qt::UTC);
    // In order: one byte short, a client's mode, a broadcast's mode, a second too early, a second
    // too late, a proper server header with a zero time, which means 1900, and an empty datagram.
    const QByteArray hostile[] = {
        reply(built.addDays(1)).chopped(1),
        reply(built.addDays(1), 3),
        reply(built.addDays(1), 5),
        reply(built.addSecs(-1)),
        reply(built.addYears(10).addSecs(1)),
        '\x0C' + QByteArray(47, '\0'),
        {},
    };
    for (const QByteArray &datagram : hostile)
        EXPECT_FALSE(Ntp::timeOfReply(datagram, built)) << datagram.toHex().constData();
    EXPECT_EQ(Ntp::timeOfReply(reply(built.addYears(10)), built), built.addYears(10));

    // The stranger's time is believable and a year later, so it would win if the socket heard it.
    // The noise comes from the right peer and must not end the wait for the real reply behind it.
    onRequest = [this](const QNetworkDatagram &request) {
        QUdpSocket stranger;
        stranger.writeDatagram(reply(trueTime.addYears(1)), request.senderAddress(), quint16(request.senderPort()));
        server.writeDatagram(request.makeReply("noise"));
        server.writeDatagram(request.makeReply(reply(trueTime)));
    };
    EXPECT_EQ(refreshed(), trueTime);
}

TEST_F(NetworkTime, DoesNotWaitOnAfterATimeThatCannotBeTrue)
{
    // About eleven months before the build date, so the reply is well-formed but refused, and the
    // log must tell this from silence.
    answerWith(trueTime.addYears(-1));
    EXPECT_EQ(refreshed(), Ntp::buildDate());
    EXPECT_TRUE(hasLogged("a time that can't be true"));
}

TEST_F(NetworkTime, GivesUpOnASilentHost)
{
    // 5 is the number of SocketTimeoutError.
    EXPECT_EQ(Ntp::ask({host}, 20ms).errors, "host:" + host + " [SocketException] 5 : no answer, ");
}

TEST_F(NetworkTime, AsksOnceAtATimeAndNeverWithoutANetwork)
{
    fakePhone.state.network = Phone::Network::None;
    EXPECT_EQ(refreshed(), Ntp::buildDate());

    fakePhone.state.network = Phone::Network::Wifi;
    answerWith(trueTime);
    // The first caller is stopped at once, yet its refresh must finish; the second call must find
    // it running and send no request of its own.
    tasks().run(ServerDateTime::Instance().UpdateServetDateTime()).stop();
    tasks().run(ServerDateTime::Instance().UpdateServetDateTime());
    step(2);
    EXPECT_EQ(requests.size(), 1);
    EXPECT_EQ(ServerDateTime::Instance().ServerTimeUtc(), trueTime);
}

TEST_F(NetworkTime, QuittingWakesTheWorker)
{
    Config::set("servers.NTPHosts", QJsonArray{host, host, host});
    tasks().run(ServerDateTime::Instance().UpdateServetDateTime());
    ASSERT_TRUE(QTest::qWaitFor([&] { return !requests.isEmpty(); }));
    // A silent host is given five seconds, so ending within four shows that the wait was cut short
    // rather than run out.
    const QDeadlineTimer beforeItWouldGiveUp(4s);
    restartApp();
    EXPECT_FALSE(beforeItWouldGiveUp.hasExpired());
}

} // namespace
