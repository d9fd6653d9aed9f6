/*
 * Checks how a scripted robot answers the messages, REST calls and GraphQL calls that reach it, by
 * watching the records it reports. The fixture sends an order, samples one value while it moves
 * the test clock, and gives back the changes as a single string, so that a test reads as a row of
 * states. Many steps start from the state that the steps before them left, so their order matters.
 * The last test takes a meal from a socket instead and has to let the event loop run as well.
 */
#include "standin/testing/cloud_client.h"

#include <QTest>
#include <QWebSocket>

using namespace standin;

namespace {

class RobotScript : public CloudClientTest {
public:
    void tell(const QString &path, const Object &attributes = {})
    {
        // The attributes travel as JSON text inside the JSON message, hence the inner toText. A
        // status of 200 says only that the message was taken; what the robot made of it has to be
        // read from its records.
        const Object message{{"msg", "/zr" + path}, {"attr", toText(attributes)}};
        EXPECT_EQ(send("POST QUOR_AUTH_SERVER/devices/" + cdid + "/message", message).status, 200) << path;
    }

    Reply read(const QString &record) { return send("GET QUOR_SERVER/robots/" + cdid + '/' + record); }

    // The values that a member takes over the next while, each of which must come with a larger `updatedAt`.
    QString follow(const std::function<Reply()> &poll, const QString &member, const QString &time = "updatedAt")
    {
        QStringList values;
        // This first sample is only the baseline. A change that came with the order itself, before
        // this poll, is missing from the result, which is why INSTALLING is checked on its own
        // before the list is followed.
        Reply last = poll();
        // 48 turns of 0.5 cover 24 on the clock, in the unit of `robotDelay`. A script that runs
        // longer is cut off, and a value that comes and goes between two samples is missed. An
        // empty result means that no sample differed from the one before.
        for (int turn = 0; turn < 48; ++turn) {
            advance(0.5, 0.25);
            const Reply next = poll();
            if (next[member] != last[member]) {
                values.append(next[member].toVariant().toString());
                // An equal time fails too: two reports with the same time could not be put in
                // order.
                EXPECT_GT(next[time].toDouble(), last[time].toDouble()) << values.last();
            }
            last = next;
        }
        return values.join(' ');
    }

    QString follow(const QString &record, const QString &member)
    {
        return follow([&] { return read(record); }, member);
    }

    QString followWifi() { return follow("systemStatus", "systemStatus/wifiNetwork/status"); }
    QString followUpdate() { return follow("systemStatus", "systemStatus/updateProgress"); }

    Reply useFood()
    {
        // The purchase must name the transaction that the item list was read under, so the list is
        // fetched anew for each use.
        const Reply items = send("GET QUOR_PURCHASE_SERVER/users/owner-1/items?language=en&isGetAll=1");
        const Object param{
            {"cdid", cdid}, {"dishNum", 0}, {"transactionId", items["itemsTransactionId"]}, {"timestamp", 0}};
        return graphQl("QUOR_FRIEND_SERVER", "mutation useUserItem", "cuid: ID!, itemId: ID!, param: UseUserItemParam!",
                       "response { result } body { purchaseId itemNum }",
                       {{"cuid", Cloud::ownerId}, {"itemId", "ITEM_010010000000001"}, {"param", param}});
    }

    QString followDish()
    {
        // The dish is polled with a mutation, and its answer lies under the mutation's name. So
        // both the value and its time need a full path here.
        const auto refresh = [&] {
            return graphQl("QUOR_NORVALE_SERVER", "mutation refreshDishData", "cdid: ID, dishNum: Int",
                           "status updatedAt", {{"cdid", cdid}, {"dishNum", 0}});
        };
        return follow(refresh, "data/refreshDishData/status", "data/refreshDishData/updatedAt");
    }

    QString cdid = Cloud::robotId;
};

TEST_F(RobotScript, ConfirmsASettingAfterItsDelayAsItsTemperAllows)
{
    // The clock stops at 2.8, just short of the delay, and then at 3.1, just past it. The first
    // stop proves that nothing is reported early, the second that the answer is there.
    cloud.switches.robotDelay = 3;
    // Silent leaves even `updatedAt` alone, Stubborn reports anew but keeps the old name, and
    // Obedient takes the new one. Obedient has to come last, because the name stays "Pochi" after
    // it and the other two expect "Mochi".
    const struct {
        Temper temper;
        bool answers;
        QString name;
    } cases[] = {
        {Temper::Silent, false, "Mochi"}, {Temper::Stubborn, true, "Mochi"}, {Temper::Obedient, true, "Pochi"}};
    for (const auto &[temper, answers, name] : cases) {
        cloud.switches.robotTemper = temper;
        const double before = read("systemSetting")["updatedAt"].toDouble();
        send("PUT QUOR_SERVER/robots/mivo-1/systemSetting/desired", Object{{"general", Object{{"name", "Pochi"}}}});
        advance(2.8);
        EXPECT_EQ(read("systemSetting")["updatedAt"], before);
        advance(0.3);
        const Reply after = read("systemSetting");
        EXPECT_EQ(after["updatedAt"].toDouble() > before, answers);
        EXPECT_EQ(after["systemSetting/general/name"], name);
        // Only the name was desired, so the volume beside it must survive the merge.
        EXPECT_EQ(after["systemSetting/general/volume/percent"], 50);
    }
    EXPECT_EQ(read("systemStatus")["systemStatus/name"], "Pochi");

    // A hesitating robot reports twice: after one delay with the old name and a new time, after
    // the second with the wish fulfilled. A client that takes the first newer report for the
    // answer would still show "Pochi".
    cloud.robot().data("hesitates").set(true);
    send("PUT QUOR_SERVER/robots/mivo-1/systemSetting/desired", Object{{"general", Object{{"name", "Kuro"}}}});
    const double before = read("systemSetting")["updatedAt"].toDouble();
    for (const char *reported : {"Pochi", "Kuro"}) {
        advance(3.1);
        EXPECT_GT(read("systemSetting")["updatedAt"].toDouble(), before);
        EXPECT_EQ(read("systemSetting")["systemSetting/general/name"], reported);
    }
    const Reply robot =
        graphQl("QUOR_FRIEND_SERVER", "query robot", "cdid: ID!", "body { systemStatus { name } }", {{"cdid", cdid}});
    EXPECT_EQ(toText(robot["data/robot"]), R"({"body":{"systemStatus":{"name":"Kuro"}}})");
}

TEST_F(RobotScript, ReportsWhatItIsAskedForWithALargerTimeEachTime)
{
    // This robot has published neither a brain nor a scan yet, so both records start as 404. With
    // a delay of 0 the report is there right after the message, without moving the clock.
    cdid = Cloud::newRobotId;
    cloud.switches.robotDelay = 0;
    EXPECT_EQ(read("brain").status, 404);
    EXPECT_EQ(read("systemSetting/ssidScanResult").status, 404);
    for (const auto &[message, record] : {std::pair{"/system/information/outdated", "systemStatus"},
                                          {"/system/wireless/scan", "systemSetting/ssidScanResult"},
                                          {"/brain/memory/start", "brain"}}) {
        for (int round = 0; round < 2; ++round) {
            const double before = read(record)["updatedAt"].toDouble();
            tell(message);
            // The clock goes back a minute after each message. The second round thus reports 60
            // seconds before the first one's time, and a stamp taken straight from the clock would
            // be smaller than the last.
            clock.setUtc(clock.utc().addSecs(-60));
            EXPECT_GT(read(record)["updatedAt"].toDouble(), before) << record;
        }
    }
}

TEST_F(RobotScript, ShowsANewMoodOnlyOnceItsBrainIsAsked)
{
    const auto joy = [&] {
        // The memory is a string that itself holds JSON, so it is parsed a second time before the
        // emotion can be looked up.
        return fromText(read("brain")["brain/memory"].toString().toUtf8())
            .toObject()["emotion"]
            .toObject()["joy_sadness"]
            .toDouble();
    };
    cloud.robot().data("mind/emotion/joy_sadness").set(-1);
    // The mind already holds -1, but the published record still has the earlier mood.
    EXPECT_GT(joy(), 0);
    tell("/brain/memory/start");
    advance(1);
    EXPECT_EQ(joy(), -1);
}

TEST_F(RobotScript, JoinsAndLeavesWifiNetworks)
{
    tell("/system/wireless/connect", {{"ssid", "Upstairs"}, {"psk", "wrong"}, {"enc", "psk"}, {"tp", "auto"}});
    // A wrong key fails before startL3setup, while the right one below passes through it to
    // Connected.
    EXPECT_EQ(followWifi(), "startL2setup Disconnected");
    tell("/system/wireless/connect", {{"ssid", "Upstairs"}, {"psk", "tennis-ball"}, {"enc", "psk"}, {"tp", "auto"}});
    EXPECT_EQ(followWifi(), "startL2setup startL3setup Connected");
    EXPECT_EQ(read("systemSetting/ssidScanResult")["ssidScanResult/1/known"], true);

    tell("/system/wireless/remove", {{"ssid", "Upstairs"}});
    // Removing the network in use also ends the connection: the robot falls back to LTE, and the
    // scan result no longer marks the network as known.
    EXPECT_EQ(followWifi(), "Disconnected");
    EXPECT_EQ(read("systemStatus")["systemStatus/activeNetwork"], "LTE");
    EXPECT_EQ(read("systemSetting/ssidScanResult")["ssidScanResult/1/known"], false);

    const Object pushButton{{"startWPS", Object{{"pin", "00000000"}}}};
    tell("/system/wireless/startWPS", pushButton);
    // Lets the push-button script get under way, so that there is something to cancel. The follow
    // after it then sees only "Disconnected"; a step left over from the cancelled script would
    // show up as a further value.
    advance(1.5);
    tell("/system/wireless/cancelWPS");
    EXPECT_EQ(followWifi(), "Disconnected");
    tell("/system/wireless/startWPS", pushButton);
    EXPECT_EQ(followWifi(), "startWPS startL2setup startL3setup Connected");
    // The push button names no network, so the one it joined is read from the status.
    EXPECT_EQ(read("systemStatus")["systemStatus/wifiNetwork/ssid"], "Downstairs");
}

TEST_F(RobotScript, UpdatesItsFirmwareOneApprovalAtATime)
{
    // With no update found yet, an order to install one changes nothing.
    tell("/system/firmware/update");
    EXPECT_EQ(followUpdate(), "");
    tell("/system/firmware/checkupdate");
    EXPECT_EQ(followUpdate(), "WaitingApprovalForDL");
    tell("/system/firmware/download");
    // The second order must not start a second download: "Downloading" and the state after it
    // appear once each.
    tell("/system/firmware/download");
    EXPECT_EQ(followUpdate(), "Downloading WaitingApprovalForExec");
    tell("/system/firmware/update");
    EXPECT_EQ(followUpdate(), "Preparing Executing Latest");
    EXPECT_EQ(read("systemStatus")["systemStatus/firmwareVersion"], "7.10");
    tell("/system/firmware/checkupdate");
    // The robot is up to date now, so another check leaves the progress as it is.
    EXPECT_EQ(followUpdate(), "");
}

TEST_F(RobotScript, InstallsAndRemovesAContent)
{
    cdid = Cloud::newRobotId;
    const auto list = [&] { return read("contentList?filterHidden=true"); };
    EXPECT_EQ(list()["contentList/0/contentInfo/cmid"], "eyes-basic") << "it comes with the robot";
    // The path spells out mivo-2, which must stay the id that `Cloud::newRobotId` stands for, or
    // the list read above would belong to another robot.
    const QString wishes = " QUOR_SERVER/users/owner-1/robots/mivo-2/desiredContents";
    send("POST" + wishes, Object{{"cmid", "blow-a-kiss"}}); // The first by its id.
    EXPECT_EQ(list()["contentList/0/status"], "INSTALLING");
    EXPECT_EQ(follow(list, "contentList/0/status", "contentList/0/updatedAt"), "INSTALLED");
    send("DELETE" + wishes, Object{{"cmid", "blow-a-kiss"}});
    EXPECT_EQ(list()["contentList/0/status"], "UNINSTALLING");
    advance(2, 0.25);
    // An uninstalled content loses its whole record and doesn't keep a final status.
    EXPECT_FALSE(cloud.robot(cdid).data("contents/blow-a-kiss").exists());
}

TEST_F(RobotScript, ChangesItsModeOrLetsTheExecutionTimeOut)
{
    const auto setMode = [&](const QString &mode) {
        const Reply started = send("POST QUOR_SERVIC_LINK_YUX_SERVER/devices/mivo-1/capabilities/set_mode/execute",
                                   Object{{"arguments", Object{{"ModeName", mode}}}});
        // Long enough for an execution that gets no answer to run into its timeout; the silent
        // case below depends on it.
        advance(70, 1);
        return send("GET QUOR_SERVIC_LINK_YUX_SERVER/executions/" + started["executionId"].toString())["status"];
    };
    EXPECT_EQ(setMode("ZURA"), "SUCCEEDED");
    cloud.switches.robotTemper = Temper::Silent;
    EXPECT_EQ(setMode("NORMAL"), "TIMEOUT");
    // The silent robot never took up NORMAL, so the shadow still shows the mode from the first
    // call.
    EXPECT_EQ(send("GET QUOR_AWSIOT_YUX_SERVER/devices/mivo-1/shadow/state")["state/custom/mode"], "ZURA");
}

TEST_F(RobotScript, IsResetAndSetUpAgain)
{
    tell("/system/setting/initialization");
    const auto progress = [&] { return send("GET QUOR_INITIALIZATION_SERVER/robots/mivo-1/initialize/status"); };
    EXPECT_EQ(follow(progress, "status"), "processing success");
    EXPECT_EQ(read("systemStatus")["systemStatus/name"], "mivo");
    EXPECT_EQ(cloud.data("owner/uses").list(), List()) << "what it wore";
    tell("/system/setting/usersetup", {{"status", "complete"}});
    EXPECT_EQ(follow("systemStatus", "systemStatus/userSetupCompleted"), "true");
}

TEST_F(RobotScript, EatsItsFoodOnceUnlessItIsTakenBack)
{
    const QJsonValue purchaseId = useFood()["data/useUserItem/body/purchaseId"];
    // The first food still lies in the dish, so a second one is refused until it is taken back.
    EXPECT_EQ(useFood()["data/useUserItem/response/result"], "FAILURE");
    graphQl("QUOR_NORVALE_SERVER", "mutation cancelFeed", "cdid: ID!, dishNum: Int, purchaseId: ID!, cuid: ID!",
            "status", {{"cdid", cdid}, {"purchaseId", purchaseId}, {"cuid", Cloud::ownerId}});
    // Once the food is taken back, no meal follows, and the dish is free for the feeding below.
    EXPECT_EQ(followDish(), "");

    const qsizetype mealsBefore = cloud.robot().data("meals").list().size();
    EXPECT_EQ(useFood()["data/useUserItem/body/itemNum"], 7);
    tell("/brain/norvale/action", {{"trigger", "put_feed"}});
    // OCCUPIED is missing here because the food was in the dish before the first sample; the
    // broker test below sees it.
    EXPECT_EQ(followDish(), "TARGETED LICKED VACANT");
    EXPECT_EQ(cloud.robot().data("meals").list().size(), mealsBefore + 1);
}

TEST_F(RobotScript, PublishesItsMealThroughTheBroker)
{
    const Reply subscription =
        graphQl("QUOR_NORVALE_SERVER", "subscription updatedDishData", "cdid: ID!", "status", {{"cdid", cdid}});
    const QString connection = "extensions/subscription/mqttConnections/0/";
    QNetworkRequest request(subscription[connection + "url"].toString());
    request.setRawHeader("Sec-WebSocket-Protocol", "mqttv3.1");

    QWebSocket socket;
    QByteArray received;
    // One MQTT packet may be spread over several messages, so everything is gathered in one array
    // and searched as a whole.
    QObject::connect(&socket, &QWebSocket::binaryMessageReceived, [&](const QByteArray &bytes) { received += bytes; });
    socket.open(request);
    ASSERT_TRUE(QTest::qWaitFor([&] { return socket.isValid(); }));
    const QByteArray topic = subscription[connection + "topics/0"].toString().toUtf8();
    // The test writes its MQTT packets by hand: first the connection, then the subscription to the
    // topic from the reply.
    socket.sendBinaryMessage(QByteArray::fromHex("100d00044d5154540402003c000174"));
    // The length byte counts what follows it: three fixed bytes, one for the topic's size, the
    // topic and a closing zero, so a topic of 30 gives 35. MQTT uses seven bits of that byte,
    // which limits the topic to 122 bytes.
    socket.sendBinaryMessage(QByteArray::fromHex("82") + char(topic.size() + 5) + QByteArray::fromHex("000100")
                             + char(topic.size()) + topic + '\0');
    // The food must wait for this acknowledgement, since a status published before the
    // subscription stands might not arrive.
    ASSERT_TRUE(QTest::qWaitFor([&] { return received.contains(QByteArray::fromHex("90030001")); }));

    useFood();
    tell("/brain/norvale/action", {{"trigger", "put_feed"}});
    advance(25, 0.5);
    ASSERT_TRUE(QTest::qWaitFor([&] { return received.contains("VACANT"); }));
    // Latin-1 turns each byte into one character, so the binary parts do no harm. Line feeds go
    // because a dot in the pattern doesn't match them, and a packet's bytes may contain one.
    EXPECT_TRUE(
        QString::fromLatin1(received).remove('\n').contains(QRegularExpression("OCCUPIED.*TARGETED.*LICKED.*VACANT")));
}

} // namespace
