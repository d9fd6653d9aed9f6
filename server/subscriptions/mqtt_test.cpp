/*
 * Checks the codec against known bytes, and the client against a local WebSocket server whose
 * answers the tests write in hex. The fixture collects each message from the client as a hex
 * string in `heard`. Tests wait for a number of messages before they answer, and then for the
 * state the client should reach.
 */
#include "engine/testing/scene_fixture.h"
#include "server/subscriptions/mqtt_client.h"
#include "server/subscriptions/mqtt_codec.h"

#include <QTcpServer>
#include <QTest>
#include <QWebSocket>
#include <QWebSocketServer>

using namespace Mqtt;
using namespace std::chrono_literals;

namespace {

TEST(MqttCodec, FindsPacketsHoweverTheStreamIsCut)
{
    const QByteArray large(20'000, 'x');
    const QByteArray stream = Packet{PacketType::Publish, 2, large}.encoded() + Packet{PacketType::PingResp}.encoded();
    EXPECT_EQ(stream.left(4).toHex(), "32a09c01");

    // Single bytes cut everywhere, three bytes cut the four-byte header, and the whole stream
    // brings both packets at once.
    for (const qsizetype piece : {qsizetype(1), qsizetype(3), stream.size()}) {
        PacketReader reader;
        QByteArrayList bodies;
        for (qsizetype start = 0; start < stream.size(); start += piece) {
            reader.add(stream.mid(start, piece));
            while (const auto packet = reader.next())
                bodies += packet->body;
        }
        EXPECT_TRUE(bodies == (QByteArrayList{large, {}})) << piece;
    }
}

// A broker that says what a test tells it to, for what a real one never does.
class MqttLink : public SceneTest {
protected:
    MqttLink()
    {
        server.setSupportedSubprotocols({"mqttv3.1"});
        server.listen(QHostAddress::LocalHost);
        QObject::connect(&server, &QWebSocketServer::newConnection, [this] {
            peer.reset(server.nextPendingConnection());
            QObject::connect(peer.get(), &QWebSocket::binaryMessageReceived,
                             [this](const QByteArray &bytes) { heard += bytes.toHex(); });
        });
        thread.start();
    }

    ~MqttLink() override
    {
        // Goes first, while its thread still runs and can delete the link. The thread must have
        // ended before it is destroyed.
        client.reset();
        thread.quit();
        thread.wait();
    }

    void connect(MqttClient::Options options)
    {
        // hears() counts from the latest connect, so a test can connect several times.
        heard.clear();
        options.url = options.url.isEmpty() ? server.serverUrl() : options.url;
        options.onMessage = [](const QByteArray &) {};
        client.emplace(thread, std::move(options)).connect();
    }

    // The default is a bare ConnAck, enough only without topics. With topics the answer must hold
    // a SubAck as well, or the wait below fails.
    void accept(const char *answer = "20020000")
    {
        ASSERT_TRUE(hears(1));
        say(answer);
        ASSERT_TRUE(QTest::qWaitFor([&] { return client->isConnected(); }));
    }

    // fromHex() skips the spaces, which merely group the bytes.
    void say(const char *hex) { peer->sendBinaryMessage(QByteArray::fromHex(hex)); }
    bool hears(int count)
    {
        // The wait keeps this thread's event loop running, without which the server would receive
        // nothing.
        return QTest::qWaitFor([&] { return heard.size() >= count; });
    }
    bool goesDown()
    {
        return QTest::qWaitFor([&] { return !client->isConnecting() && !client->isConnected(); });
    }

    QWebSocketServer server{"broker", QWebSocketServer::NonSecureMode};
    // The server is this socket's parent, so the socket is declared after it and destroyed before
    // it.
    std::unique_ptr<QWebSocket> peer;
    QByteArrayList heard;
    QThread thread;
    std::optional<MqttClient> client;
};

TEST_F(MqttLink, SpeaksTheProtocolFromConnectToDisconnect)
{
    connect({.clientId = "c", .topics = {"t"}, .qos = 1});
    // ConnAck and SubAck in one message, which the client has to take apart.
    accept("20020000 9003 0001 01");
    EXPECT_EQ(peer->subprotocol(), "mqttv3.1");
    // A Publish at QoS 1 on topic "t", with packet id 7 and payload "A". The third message heard
    // is its acknowledgement, 40020007.
    say("3206 000174 0007 41");
    ASSERT_TRUE(hears(3));
    client.reset();
    ASSERT_TRUE(hears(4));
    // The Connect has a body of 13 bytes (0d), in which 003c is the keep-alive of 60 seconds.
    EXPECT_EQ(heard.join(' '), "100d00044d5154540400003c000163 8206000100017401 40020007 e000");
}

TEST_F(MqttLink, DropsABrokerThatTalksNonsense)
{
    // In turn: a length that doesn't end, a body too short for a topic length, a topic of 255
    // bytes where one follows, and a message at QoS 2.
    for (const char *nonsense : {"30ffffffff7f", "3001 00", "3003 00ff74", "3405 000174 0007"}) {
        connect({});
        accept();
        say(nonsense);
        EXPECT_TRUE(goesDown()) << nonsense;
    }
}

TEST_F(MqttLink, IsNotConnectedWithoutItsTopics)
{
    for (const bool hangsUp : {false, true}) {
        connect({.topics = {"t", "u"}});
        ASSERT_TRUE(hears(1));
        say("20020000");
        ASSERT_TRUE(hears(2));
        EXPECT_FALSE(client->isConnected());
        // Either the broker closes the connection, or it grants the first topic and refuses the
        // second.
        hangsUp ? peer->close() : say("9004 0001 00 80");
        ASSERT_TRUE(goesDown());
        EXPECT_NE(client->connectError(), "");
    }
}

TEST_F(MqttLink, PingsASilentBrokerAndThenGivesUp)
{
    // Short enough to see both turns of the watchdog: the ping after about 500 ms and the drop
    // after about 1000.
    connect({.readTimeout = 500ms});
    accept();
    EXPECT_TRUE(goesDown());
    EXPECT_TRUE(heard.contains("c000"));
}

TEST_F(MqttLink, AConnectEndsWithAnErrorWhenNothingOpensOrTheAddressIsNotSecure)
{
    // Takes TCP connections but never answers the WebSocket handshake, so only openTimeout can end
    // the attempt.
    QTcpServer mute;
    mute.listen(QHostAddress::LocalHost);
    connect({.url = "ws://127.0.0.1:" + QString::number(mute.serverPort()), .openTimeout = 20ms});
    ASSERT_TRUE(goesDown());
    EXPECT_EQ(client->connectError(), "timed out");

    // Refused before a socket is made, so it doesn't matter that the name can't be resolved.
    connect({.url = QUrl("ws://broker.invalid/mqtt")});
    ASSERT_TRUE(goesDown());
    EXPECT_EQ(client->connectError(), "the address isn't secure");
}

} // namespace
