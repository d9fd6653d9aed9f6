/*
 * Runs live subscriptions over real local sockets, with a test broker and a simulated cloud that
 * answers the set-up requests. A relay between app and broker can be cut and counts connections
 * and bytes. Screens write what their handlers are told into one shared list, so a single text
 * shows both content and order. Retry waits pass on the simulated clock, whereas socket traffic
 * needs real time.
 */
#include "server/subscriptions/app_sync_manager.h"

#include "server/graphql/dish_requests.h"
#include "server/queue/api_proc.h"
#include "server/testing/signed_in_fixture.h"

#include <QTcpServer>
#include <QTest>

namespace {

// The way to the broker, which a test can cut while the broker keeps its sessions.
class Cable : public QTcpServer {
public:
    explicit Cable(const QUrl &broker)
    {
        listen(QHostAddress::LocalHost);
        // This runs long after the constructor has returned, so it needs the copy of the address
        // that [=] makes.
        connect(this, &QTcpServer::newConnection, [=, this] {
            QTcpSocket *app = nextPendingConnection();
            ++connects;
            // A child of the app's socket, so deleting that one removes the pair.
            auto *far = new QTcpSocket(app);
            far->connectToHost(broker.host(), quint16(broker.port()));
            // Connected before the forwarding below, and slots run in the order of connecting: the
            // bytes are counted before readAll() takes them out.
            connect(app, &QTcpSocket::readyRead, [=, this] { bytesFromApp += app->bytesAvailable(); });
            for (const auto &[from, to] : {std::pair(app, far), std::pair(far, app)}) {
                connect(from, &QTcpSocket::readyRead, to, [from = from, to = to] {
                    if (to->isOpen())
                        to->write(from->readAll());
                });
                // Whichever side closes, the app's socket is deleted, and the other end with it.
                connect(from, &QTcpSocket::disconnected, app, &QObject::deleteLater);
            }
        });
    }

    QString url() const { return QString("ws://127.0.0.1:%1/mqtt").arg(serverPort()); }
    // The far sockets are grandchildren and stay out, so the size is the number of the app's
    // connections.
    QList<QTcpSocket *> open() const { return findChildren<QTcpSocket *>(Qt::FindDirectChildrenOnly); }

    void cut()
    {
        // abort() closes at once without an orderly goodbye. Deletion is deferred, so the sockets
        // in this list stay valid during the loop.
        for (QTcpSocket *socket : open())
            socket->abort();
    }

    int connects = 0;
    qint64 bytesFromApp = 0;
};

// Notes all it hears in the test's one list.
struct Screen : QObject {
    Screen(QString name, QStringList &heard) : name(std::move(name)), heard(heard) {}

    void subscribe(const QString &cdid = Cloud::robotId)
    {
        AppSyncManager::Instance().Subscribe(
            addressOf(quorAPIConst::QUOR_NORVALE_SERVER), AppSync::Norvale::SubscriptionQuery::UpdatedDishData,
            {{"cdid", cdid}}, AppSyncManager::QoS::OneOrMulti, handler(),
            [this](bool success, const ApiProc &proc) {
                // A screen that joins a finished set-up gets no proc, and its line then has no
                // status.
                hear((success ? "subscribed" : "failed") + (proc ? QString(" %1").arg(proc->status()) : ""));
            },
            [this](bool isConnected) { hear(isConnected ? "up" : "down"); });
    }

    void hear(const QString &what)
    {
        heard += name + ' ' + what;
        if (afterHearing)
            afterHearing();
    }

    // Made anew at each call, so unsubscribing works only because handlers with the same object
    // and method compare equal.
    AppSyncManager::OnResultHandler handler() { return {this, &Screen::hear}; }
    bool isConnected() { return AppSyncManager::Instance().IsConnected(handler()); }

    QString name;
    QStringList &heard;
    // Runs inside the handler call, which lets a test act on the manager from there.
    std::function<void()> afterHearing;
};

class Subscriptions : public SignedInTest {
protected:
    Subscriptions()
    {
        EXPECT_TRUE(cloud.broker().start());
        // The cable takes over the broker's address, so the broker has to be started first.
        cable.emplace(cloud.broker().url());
    }

    QJsonObject connection(const QString &client, const QString &url = {}) const
    {
        // An empty url stands for the cable. The topic follows from the client's name, so "one"
        // listens to "to/one" and a test can aim at a single connection.
        return {
            {"url", url.isEmpty() ? cable->url() : url}, {"client", client}, {"topics", QJsonArray{"to/" + client}}};
    }

    QJsonObject withoutTopics() const
    {
        QJsonObject silent = connection("silent");
        silent["topics"] = QJsonArray();
        return silent;
    }

    // The answer stays in force for later set-ups too, until another one replaces it, so
    // reconnects get the same offer.
    void offer(const QJsonArray &connections)
    {
        const QJsonObject subscription{{"mqttConnections", connections}};
        cloud.switches.answer("updatedDishData",
                              QJsonObject{{"extensions", QJsonObject{{"subscription", subscription}}}});
    }

    // Sockets take real time, during which frames pass but the clock stands still.
    bool eventually(const std::function<bool()> &condition)
    {
        return QTest::qWaitFor(
            [&] {
                step(1, 0);
                return condition();
            },
            10'000);
    }

    // Waits for that many things to be heard, and forgets them.
    QString next(int count = 1)
    {
        // After a timeout the caller still gets what was heard so far, and its comparison shows
        // what is missing. Extra lines of the same frame are returned as well.
        eventually([&] { return heard.size() >= count; });
        return std::exchange(heard, {}).join(", ");
    }

    void subscribeOverTheCable()
    {
        offer({connection("one")});
        a.subscribe();
        ASSERT_EQ(next(), "a subscribed 200");
    }

    qsizetype setUps() const { return cloud.requests("updatedDishData").size(); }

    // A port where no broker listens, so connecting fails.
    const QString nowhere = "ws://127.0.0.1:1/mqtt";
    std::optional<Cable> cable;
    QStringList heard;
    Screen a{"a", heard}, b{"b", heard}, c{"c", heard};
};

TEST_F(Subscriptions, EqualOnesShareAConnectionAndHearInOrder)
{
    EXPECT_FALSE(a.isConnected());
    a.subscribe();
    b.subscribe();
    // The second subscription with an equal handler adds nothing: b is told once and later gets
    // each message once.
    b.subscribe();
    EXPECT_TRUE(a.isConnected());
    EXPECT_EQ(next(2), "a subscribed 200, b subscribed 200");
    c.subscribe();
    // The set-up is already done, so c joins without a request and hears no status.
    EXPECT_EQ(next(), "c subscribed");
    EXPECT_EQ(setUps(), 1);

    AppSyncManager::Instance().Unsubscribe(c.handler());
    for (const char *message : {"1", "ごはん"})
        cloud.broker().publish("updatedDishData/mivo-1", message);
    EXPECT_EQ(next(4), "a 1, b 1, a ごはん, b ごはん");
    // The content of messages must stay out of the log.
    EXPECT_FALSE(hasLogged("ごはん"));
}

TEST_F(Subscriptions, WhatArrivedBetweenTwoFramesComesInOneSubscriberAfterTheOther)
{
    subscribeOverTheCable();
    offer({connection("two")});
    // Another robot's id makes this a different subscription, with a connection of its own.
    b.subscribe(Cloud::newRobotId);
    ASSERT_EQ(next(), "b subscribed 200");

    const qint64 before = cable->bytesFromApp;
    QStringList expected[2];
    for (int i = 0; i < 500; ++i) {
        // In each round b's message goes out first, yet all of a's are expected before b's.
        // Delivery goes through the subscribers in the order of the list, and within one in order
        // of arrival.
        cloud.broker().publish("to/two", QByteArray::number(i));
        cloud.broker().publish("to/one", QByteArray::number(i));
        expected[0] += QString("a %1").arg(i);
        expected[1] += QString("b %1").arg(i);
    }
    // Four bytes of MQTT acknowledgement, two of frame header and four of mask.
    constexpr int acknowledgementSize = 10; // In its WebSocket frame.
    // 1000 messages give 10,000 bytes of acknowledgements, which shows that the app has received
    // them all. No frame may pass during this wait, so it doesn't use eventually(); the single
    // step afterwards delivers everything at once.
    ASSERT_TRUE(QTest::qWaitFor([&] { return cable->bytesFromApp >= before + 1000 * acknowledgementSize; }, 30'000));
    step();
    EXPECT_EQ(heard, expected[0] + expected[1]);
}

TEST_F(Subscriptions, AFailedSetUpEndsTheSubscription)
{
    // Only the first outcome has a status, because there the request itself failed. In the others
    // it succeeded, and its answer or the connecting failed.
    const std::pair<std::function<void()>, const char *> cases[] = {
        {[&] { cloud.switches.fail("updatedDishData", 500); }, "a failed 500"},
        {[&] {
             cloud.switches.answer("updatedDishData", QJsonObject{{"extensions", QJsonObject()}});
         },
         "a failed"},
        {[&] { offer({}); }, "a failed"},
        {[&] {
             // One usable connection doesn't make up for one without topics.
             offer({connection("one"), withoutTopics()});
         },
         "a failed"},
        {[&] {
             // The first connection can be made, the second can't, so the set-up fails as a whole.
             offer({connection("one"), connection("two", nowhere)});
         },
         "a failed"},
    };
    for (const auto &[arrange, outcome] : cases) {
        arrange();
        // Makes setUps() count this case alone.
        cloud.forgetRequests();
        a.subscribe();
        EXPECT_EQ(next(), outcome);
        EXPECT_FALSE(a.isConnected());
        // Time for a retry that must not come: a failed first set-up is final, unlike a lost
        // connection.
        advance(3);
        EXPECT_EQ(setUps(), 1);
        // A connection that did succeed in a failed set-up has to be closed again.
        EXPECT_TRUE(eventually([&] { return cable->open().isEmpty(); }));
    }
}

TEST_F(Subscriptions, AShortDropGoesUnnoticedAndLosesNothing)
{
    subscribeOverTheCable();
    cable->cut();
    // The broker keeps this message for the session, and the app gets it on resuming.
    cloud.broker().publish("to/one", "meanwhile");
    // No "a down" comes before it, as a drop that is quickly mended isn't reported.
    EXPECT_EQ(next(), "a meanwhile");
    // The first connect and the one after the cut, with no new set-up request.
    EXPECT_EQ(cable->connects, 2);
    EXPECT_EQ(setUps(), 1);
}

TEST_F(Subscriptions, WithoutANetworkItWaitsAndThenResumesItsSession)
{
    subscribeOverTheCable();
    // Set before the cut, so that no quick reconnect can hide the drop.
    fakePhone.state.network = Phone::Network::None;
    cable->cut();
    EXPECT_EQ(next(), "a down");
    b.subscribe();
    // The subscription still exists, so b joins it successfully and is then told its present
    // state.
    EXPECT_EQ(next(2), "b subscribed, b down");
    AppSyncManager::Instance().Unsubscribe(b.handler());
    cloud.broker().publish("to/one", "meanwhile");
    advance(5);
    // In five seconds without a network no connect was tried.
    EXPECT_EQ(cable->connects, 1);

    fakePhone.state.network = Phone::Network::Cellular;
    // The news of the connection and the kept message may come in either order.
    const QString news = next(2);
    EXPECT_TRUE(news.contains("a up") && news.contains("a meanwhile")) << news;
    EXPECT_EQ(setUps(), 1);
}

TEST_F(Subscriptions, ABrokerThatForgotTheSessionIsToldTheTopicsAgain)
{
    a.subscribe();
    ASSERT_EQ(next(), "a subscribed 200");
    cloud.broker().stop();
    cloud.broker().start();
    // The restarted broker knows no topics. Published before the app has named them again, the
    // message would reach nobody.
    ASSERT_TRUE(eventually([&] { return hasLogged("reconnect success"); }));
    cloud.broker().publish("updatedDishData/mivo-1", "again");
    EXPECT_EQ(next(), "a again");
}

TEST_F(Subscriptions, ARefusalIsTriedAgainEverMoreRarely)
{
    offer({connection("")}); // No broker keeps a session without a name.
    a.subscribe();
    EXPECT_EQ(next(2), "a subscribed 200, a down");
    advance(0.5);
    // The second set-up comes within half a second and the third within one more. After that the
    // waits must grow: one try a second would make about 300 set-ups in the next 300 seconds
    // instead of fewer than 15 in total.
    EXPECT_EQ(setUps(), 2);
    advance(1);
    EXPECT_EQ(setUps(), 3);
    advance(300, 0.25);
    EXPECT_LT(setUps(), 15);

    offer({connection("one")});
    // Long enough for the next try to fall due even after the waits have grown.
    advance(60, 0.25);
    EXPECT_EQ(next(), "a up");
}

TEST_F(Subscriptions, AHalfFailedReconnectDoesNotPassForASuccess)
{
    offer({connection("")});
    a.subscribe();
    ASSERT_EQ(next(), "a subscribed 200");
    // One of the two connections works on the retry, but the subscription must still count as
    // down.
    offer({connection("one"), connection("two", nowhere)});
    advance(3);
    EXPECT_EQ(next(), "a down");
    cloud.switches.fail("updatedDishData", 500);
    advance(3);
    // Another failed try changes nothing for the handler, which hears of changes only.
    EXPECT_TRUE(heard.isEmpty());

    offer({connection("one"), connection("two")});
    advance(8);
    EXPECT_EQ(next(), "a up");
    // Sent over the second connection, to show that "up" meant both.
    cloud.broker().publish("to/two", "second");
    EXPECT_EQ(next(), "a second");
}

TEST_F(Subscriptions, AUselessAnswerWhileReconnectingIsAFailedTry)
{
    offer({connection("")});
    a.subscribe();
    ASSERT_EQ(next(), "a subscribed 200");
    // An answer without connections, and later one without topics, must count as failed tries even
    // though the requests succeed.
    offer({});
    advance(3);
    EXPECT_EQ(next(), "a down");
    offer({withoutTopics()});
    advance(3);
    EXPECT_TRUE(heard.isEmpty());

    offer({connection("one")});
    advance(8);
    EXPECT_EQ(next(), "a up");
    // The message shows that the topics are subscribed again, which "a up" alone wouldn't prove.
    cloud.broker().publish("to/one", "back");
    EXPECT_EQ(next(), "a back");
}

TEST_F(Subscriptions, TheConnectionClosesWithItsLastListener)
{
    subscribeOverTheCable();
    auto closing = std::make_unique<Screen>("closing", heard);
    closing->subscribe();
    AppSyncManager::Instance().Unsubscribe(a.handler());
    // Gives the manager frames in which it would close the connection if it took a's leaving for
    // the last.
    step(2);
    EXPECT_EQ(cable->open().size(), 1);
    // Destroying the screen has to work like unsubscribing it.
    closing.reset();
    EXPECT_TRUE(eventually([&] { return cable->open().isEmpty(); }));
}

TEST_F(Subscriptions, UnsubscribingAllClosesAConnectThatIsStillRunning)
{
    offer({connection("one")});
    // The cable's own slot was connected earlier, so the socket is already accepted and counted
    // when this one unsubscribes, while the app is still connecting.
    QObject::connect(&*cable, &QTcpServer::newConnection, [] { AppSyncManager::Instance().UnsubscribeAll(); });
    a.subscribe();
    EXPECT_TRUE(eventually([&] { return cable->connects == 1 && cable->open().isEmpty(); }));
    advance(3);
    // Neither success nor failure is reported for a subscription that was given up.
    EXPECT_TRUE(heard.isEmpty());
}

TEST_F(Subscriptions, AHandlerMayUnsubscribeEverything)
{
    offer({connection("")});
    a.subscribe();
    b.subscribe();
    ASSERT_EQ(next(2), "a subscribed 200, b subscribed 200");
    // The handler clears the list while "down" is being announced. b must then hear nothing, and
    // no further set-up may follow.
    a.afterHearing = [] { AppSyncManager::Instance().UnsubscribeAll(); };
    advance(3);
    EXPECT_EQ(next(), "a down");
    EXPECT_EQ(setUps(), 1);
}

} // namespace
