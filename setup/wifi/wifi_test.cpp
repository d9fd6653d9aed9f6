/*
 * Plays an owner's way through the Wi-Fi screens against a simulated cloud and robot, and checks
 * the codes and lists beneath them directly. The tests choose texts on the screen, then look at
 * the next screen, at the messages sent to the robot, or at the robot's own data. Trouble is
 * arranged through cloud.switches: requests that fail, a robot that answers late, or one that is
 * silent or stubborn. The moment at which a switch is set matters, since it decides which step of
 * a flow meets the trouble.
 */
#include "core/json/json.h"
#include "engine/phone/wifi_scan.h"
#include "engine/support/chance.h"
#include "setup/testing/setup_fixture.h"
#include "setup/wifi/robot_wifi.h"

using namespace WifiUtil;

namespace {

class Wifi : public SetupTest {
public:
    // Asks the simulated robot itself, so it tells where the robot really is, whatever the screen
    // shows.
    QString joined() { return cloud.robot().data("status/wifiNetwork/ssid").text(); }
    void typePassword(const QString &password)
    {
        choose(QUOR_STR_LBL_WIFI_SSID_1_PASSWORD);
        enter(password);
    }
    // Puts a whole list into one string, so that a single comparison covers order, level and
    // encryption: "A0*" is network A at level 0, encrypted.
    static QString names(const SsidList &list)
    {
        QStringList described;
        for (const Ssid_Item &item : list)
            described.append(item.ssid + QString::number(item.rssi) + (item.isEncrypt() ? "*" : ""));
        return described.join(' ');
    }
};

TEST_F(Wifi, CodesAreWrittenLetterByLetter)
{
    NetworkRecord network;
    // The name holds a non-ASCII letter and a quote, both of which must leave escaped. The gateway
    // is passed before the mask but written after it, so an exchange of the two would show.
    network.Set("家\"", {}, ENC_NONE, false, StaticAddresses{"10.0.0.2", "10.0.0.1", "255.0.0.0", "10.0.0.3"});
    EXPECT_EQ(networkCode(network),
              R"({"wifiSetting":{"ssid":"\u5BB6\"","psk":"","enc":"none","tp":"manual",)"
              R"("ip":"10.0.0.2","nw":"255.0.0.0","gw":"10.0.0.1","dns1":"10.0.0.3","dns2":""}})");
    // Scaled by 9'999'998, the scripted fraction lies midway between two whole numbers, so
    // floating-point error can't tip the draw. The last digit of a WPS PIN is a checksum: for
    // 1234567, 3 * (1 + 3 + 5 + 7) + (2 + 4 + 6) = 60, a multiple of ten, hence 0.
    Chance::script({1234566.5 / 9'999'998});
    EXPECT_EQ(wpsCode(drawWpsPin()), R"({"wifiSetting":{"startWPS":{"pin":"12345670"}}})");
    EXPECT_EQ(removeAllCode("abc"), R"({"wifiSetting":{"removeAll":{"key":)"
                                    R"("ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad"}}})");
}

TEST_F(Wifi, ListsAreSorted)
{
    // The strengths sit on both sides of each step: 33 and 34, 66 and 67. 99999 is clamped to 100
    // and gives level 2. "far" would be strong by its number, but is inactive and so gets -1.
    const ScanResult scan{
        .ssidScanResult = {
            {"far", "99", true, true}, {"a", "66"}, {"b", "67"}, {"own", "34", true}, {"on", "33"}, {"odd", "99999"}}};
    const SsidList list = CreateSsidList(scan, "on");
    EXPECT_EQ(names(list), "on0 own1 b2 odd2 a1 far-1");
    // "on" was connected but never stored, so it drops from first to last. "far" now precedes "b",
    // because afterJoining() ranks stored networks first even without a signal.
    EXPECT_EQ(names(afterJoining(list, "new")), "new2 own1 far-1 b2 odd2 a1 on0");

    // A comes twice at the same strength, and the later entry wins, which makes it encrypted. C
    // has no security at all and is read as open. C and B share level 1 but keep their order by
    // dBm.
    shared<PhoneWifiScan>().fixedAnswer = R"([{"ssid": "A", "rssi": -80, "security": "[WPS][ESS]"},
        {"ssid": "B", "rssi": -60, "security": ""}, {"ssid": "A", "rssi": -80, "security": "[WEP][ESS]"},
        {"ssid": "C", "rssi": -58}])";
    EXPECT_EQ(names(await(SSIDManager::GetSSIDList())), "C1 B1 A0*");
}

TEST_F(Wifi, AScanTakesNothingFromAnOlderStatus)
{
    open(Screens::RobotSettings);
    RobotWifi robot(Cloud::robotId);
    ASSERT_TRUE(await(robot.GetRobotsSystemStatus()));
    // Set only in the app, so that the last check can tell whether the failed status read has
    // overwritten it.
    app().SetRobotFirmwareVersion(Cloud::robotId, "7.10");
    // From here on the scan works but the status doesn't. The status read above must not be used
    // to mark a network as the connected one.
    cloud.switches.fail("GET /systemStatus", 404);
    ASSERT_EQ(await(robot.SsidScan()), E_SCAN_STATE::Scanned);
    EXPECT_FALSE(robot.CreateSsidList().first().connecting);
    EXPECT_EQ(app().GetCurrentRobotInfo().firmwareVersion, "7.10");
}

TEST_F(Wifi, JoinsByPasswordWithFixedAddressesAndForgetsTheOldNetwork)
{
    open(Screens::WifiStatus);
    holdStill();
    look("wifi_status");
    choose("Upstairs");
    typePassword("tennis-ball");
    choose(QUOR_STR_BTN_WIFI_SSID_1_OPTION);
    choose(QUOR_STR_LBL_WIFI_SSID_1_IPSETTING);
    choose(QUOR_STR_BTN_WIFI_SSID_1_STATIC);
    // Each field gets its own last number, 1 to 4 in the order of the loop, so the message shows
    // whether gateway (2) and mask (3) have changed places.
    int last = 0;
    for (const eStringID field : {QUOR_STR_LBL_WIFI_SSID_1_IP_ADRS, QUOR_STR_LBL_WIFI_SSID_1_GATEWAY,
                                  QUOR_STR_LBL_WIFI_SSID_1_SUBNETMASK, QUOR_STR_LBL_WIFI_SSID_1_DNS_1}) {
        choose(field);
        enter("192.168.100." + QString::number(++last));
    }
    look("wifi_addresses");
    choose(QUOR_STR_BTN_WIFI_SSID_1_SAVE_SETTING);
    look("wifi_password");
    choose(QUOR_STR_BTN_WIFI_SSID_1_CONNECTION);
    look("wifi_connecting");
    ASSERT_TRUE(sees(QUOR_STR_GUD_WIFI_CONF_CONNECT_SUCS));
    EXPECT_TRUE(messages("connect").last().contains(R"("nw":"192.168.100.3","gw":"192.168.100.2")"));
    holdStill();
    // The back key must not close the popup: OK has to be there afterwards.
    pressBack();
    choose(QUOR_STR_BTN_GENERAL_OK);
    ASSERT_TRUE(arrivesAt(Screens::WifiStatus));

    // Now that the robot is on Upstairs, Downstairs is merely stored, and deleting it must leave
    // the connection alone.
    choose("Downstairs");
    look("wifi_details");
    choose(QUOR_STR_BTN_WIFI_STUS_CONF_AND_DEL);
    choose(QUOR_STR_BTN_WIFI_DEL_DELETE);
    holdStill();
    EXPECT_EQ(joined(), "Upstairs");
    EXPECT_FALSE(cloud.robot().data("networks/0/known").flag());
}

TEST_F(Wifi, EachEndOfAConnectionHasItsPopupAndItsWayOn)
{
    // A robot that returns to its old network and one that says nothing more must look the same to
    // the owner: same popup, same screen.
    const struct {
        QString habit;
        QString password;
        eStringID popup;
        int screen;
    } cases[] = {
        {"fallBack", "wrong", QUOR_STR_ERR_WIFI_CONF_CONNECT_FAIL, Screens::RobotSettings},
        {"silent", "wrong", QUOR_STR_ERR_WIFI_CONF_CONNECT_FAIL, Screens::RobotSettings},
        {"", "tennis-ball", QUOR_STR_GUD_WIFI_CONF_CONNECT_SUCS, Screens::WifiStatus},
    };
    for (const auto &each : cases) {
        cloud.robot().data("afterFailedJoin").set(each.habit);
        // Each pass starts from the same connection, whatever the pass before did to the robot.
        cloud.robot().data("status/wifiNetwork").merge({{"status", "Connected"}, {"ssid", "Downstairs"}});
        open(Screens::WifiStatus);
        choose("Upstairs");
        typePassword(each.password);
        choose(QUOR_STR_BTN_WIFI_SSID_1_CONNECTION);
        ASSERT_TRUE(sees(each.popup)) << each.habit;
        choose(QUOR_STR_BTN_GENERAL_OK);
        EXPECT_TRUE(arrivesAt(each.screen)) << each.habit;
    }
}

TEST_F(Wifi, AListThatCantBeReadDoesntMakeTheRobotOffline)
{
    // Without the status, the network that the robot is on would look like any other.
    for (const char *read : {"GET /ssidScanResult", "GET /systemStatus"}) {
        // Fails one of the two reads at a time, since either alone must be enough to withhold the
        // list.
        cloud.switches.fail(read, 500);
        open(Screens::WifiStatus);
        choose(QUOR_STR_BTN_GENERAL_OK);
        look("wifi_unread");
        // Setup by code is for a robot that can't be reached. Here only a read has failed, so it
        // must not be offered.
        EXPECT_FALSE(canChoose(QUOR_STR_BTN_REGST_WIFI_CONF));
        cloud.switches.clear();
        // With the failure lifted, trying again on the same screen must bring the list, or
        // "Upstairs" couldn't be chosen.
        choose(QUOR_STR_BTN_WIFI_CONF_RETRY);
        choose("Upstairs");
    }
}

TEST_F(Wifi, ARobotThatTheServiceCannotReachGetsItsWifiByCode)
{
    // Here the message to the robot is refused, not a read. Both answers must lead to setup by
    // code.
    for (const int refusal : {409, 404}) {
        cloud.switches.fail("POST /message", refusal);
        open(Screens::WifiStatus);
        choose(QUOR_STR_BTN_GENERAL_OK);
        choose(QUOR_STR_BTN_REGST_WIFI_CONF);
        choose(QUOR_STR_BTN_GENERAL_OK);
        choose(QUOR_STR_BTN_WIFI_CONF_EASY_WIFI);
        EXPECT_TRUE(sees(QUOR_STR_GUD_WIFI_WPS_2_QR_READ_01)) << refusal;
    }
}

TEST_F(Wifi, AStoredNetworkThatTheRobotFallsBackFromIsAFailure)
{
    // Stored beforehand, so that the robot can be told to connect without a password being typed.
    cloud.robot().data("networks/1").merge({{"known", true}});
    cloud.robot().data("afterFailedJoin").set("fallBack");
    open(Screens::WifiStatus);
    choose("Upstairs");
    // Only after the row has been chosen does the network vanish, so the list still offered it but
    // the robot can't join it.
    cloud.robot().data("networks/1/inactive").set(true);
    choose(QUOR_STR_BTN_WIFI_STUS_CONNECTION);
    EXPECT_TRUE(sees(QUOR_STR_ERR_WIFI_CONF_CONNECT_FAIL, 10));
}

TEST_F(Wifi, ARouterCanConnectTheRobotToTheNetworkThatItIsOn)
{
    // Writes the robot's status by hand and lets time pass, so that the app can notice each state
    // before the next.
    const auto report = [this](const QString &status, const QString &ssid) {
        cloud.robot().data("status/wifiNetwork").merge({{"status", status}, {"ssid", ssid}});
        step(30, coarseFrame);
    };
    for (const eStringID way : {QUOR_STR_BTN_WIFI_STUS_WPS_CONF, QUOR_STR_BTN_WIFI_STUS_PIN_MODE}) {
        cloud.forgetRequests();
        // The robot has to answer while the screen loads its list. It falls silent before the
        // search starts, so that only report() moves its status.
        cloud.switches.robotTemper = Temper::Obedient;
        open(Screens::WifiStatus);
        choose(QUOR_STR_BTN_WIFI_STUS_ADD_WIFI);
        cloud.switches.robotTemper = Temper::Silent;
        choose(way);
        if (way == QUOR_STR_BTN_WIFI_STUS_PIN_MODE)
            choose(QUOR_STR_BTN_GENERAL_NEXT);
        ASSERT_TRUE(waitFor([&] { return !messages("startWPS").isEmpty(); }));
        report("startWPS", ""); // The steps that follow can fall between two looks.
        // The same network as before the search. Success can't be told by a change of name, so the
        // app must go by the search itself.
        report("Connected", "Downstairs");
        EXPECT_TRUE(sees(QUOR_STR_GUD_WIFI_CONF_CONNECT_SUCS, 10));
    }
}

TEST_F(Wifi, ThePushButtonCanBeCancelled)
{
    // Slows the robot down, so that the search is still running when it is cancelled.
    cloud.switches.robotDelay = 3;
    open(Screens::WifiStatus);
    choose(QUOR_STR_BTN_WIFI_STUS_ADD_WIFI);
    look("wifi_others");
    choose(QUOR_STR_BTN_WIFI_STUS_WPS_CONF);
    ASSERT_TRUE(sees(QUOR_STR_GUD_WIFI_WPS_1_INTRO_02));
    cloud.switches.robotTemper = Temper::Silent;
    // The push button uses the same message as PIN mode, with eight zeros as the pin.
    EXPECT_EQ(messages("startWPS"), QStringList{R"({ "startWPS" : { "pin" : "00000000" }})"});
    holdStill();
    look("wifi_wps");
    pressBack();
    EXPECT_TRUE(arrivesAt(Screens::WifiStatus));
    EXPECT_EQ(messages("cancelWPS").size(), 1);
}

TEST_F(Wifi, WhoeverLeavesTheSearchForARouterEndsIt)
{
    cloud.switches.robotDelay = 3;
    // Where the owner is when leaving: on the status screen with the search just asked for, at the
    // gauge once its text shows, or in PIN mode.
    enum Place { StatusScreen, Gauge, Pin };
    for (const Place place : {StatusScreen, Gauge, Pin}) {
        SCOPED_TRACE(place);
        cloud.forgetRequests();
        // The first cancel is refused, so two messages are expected below: the refused one and its
        // repetition.
        cloud.switches.fail("cancelWPS", 500, 1);
        open(Screens::WifiStatus);
        choose(QUOR_STR_BTN_WIFI_STUS_ADD_WIFI);
        choose(place == Pin ? QUOR_STR_BTN_WIFI_STUS_PIN_MODE : QUOR_STR_BTN_WIFI_STUS_WPS_CONF);
        if (place == Pin)
            choose(QUOR_STR_BTN_GENERAL_NEXT);
        ASSERT_TRUE(place == Gauge ? sees(QUOR_STR_GUD_WIFI_WPS_1_INTRO_02)
                                   : waitFor([&] { return !messages("startWPS").isEmpty(); }));
        EXPECT_EQ(messages("cancelWPS").size(), 0);
        // Changes the scene directly, without the back key, so the cancel has to come from leaving
        // and not from a button.
        Util::Utility::GoToScene(Screens::Home);
        EXPECT_TRUE(waitFor([&] { return messages("cancelWPS").size() == 2; }, 5));
        EXPECT_FALSE(cloud.robot().data("joining").exists());
    }
}

TEST_F(Wifi, ASearchThatFindsNoRouterIsEnded)
{
    cloud.switches.robotDelay = 3;
    // Nobody leaves here: the search runs out by itself. The robot must be told all the same, and
    // again after one refusal.
    cloud.switches.fail("cancelWPS", 500, 1);
    open(Screens::WifiStatus);
    choose(QUOR_STR_BTN_WIFI_STUS_ADD_WIFI);
    choose(QUOR_STR_BTN_WIFI_STUS_WPS_CONF);
    ASSERT_TRUE(sees(QUOR_STR_GUD_WIFI_WPS_1_INTRO_02));
    cloud.switches.robotTemper = Temper::Silent;
    ASSERT_TRUE(sees(QUOR_STR_ERR_WIFI_CONF_CONNECT_FAIL, 150));
    EXPECT_TRUE(waitFor([&] { return messages("cancelWPS").size() == 2; }, 5));
}

TEST_F(Wifi, ACancelIsSentUntilItIsHeardButNeverEndsANewerConnection)
{
    cloud.switches.robotDelay = 3;
    // ASSERT_TRUE returns only from this lambda, so the test goes on after a failure in it. The
    // robot is made obedient again at the end, because the next screen needs its answers.
    const auto cancel = [this] {
        open(Screens::WifiStatus);
        choose(QUOR_STR_BTN_WIFI_STUS_ADD_WIFI);
        choose(QUOR_STR_BTN_WIFI_STUS_WPS_CONF);
        ASSERT_TRUE(sees(QUOR_STR_GUD_WIFI_WPS_1_INTRO_02));
        cloud.switches.robotTemper = Temper::Silent;
        holdStill();
        pressBack();
        cloud.switches.robotTemper = Temper::Obedient;
    };
    // Two refusals and then a success make three messages.
    cloud.switches.fail("cancelWPS", 503, 2);
    cancel();
    EXPECT_TRUE(arrivesAt(Screens::WifiStatus));
    EXPECT_EQ(messages("cancelWPS").size(), 3);

    // Without a count the refusals last until clear(), so the owner gets a popup to close.
    cloud.switches.fail("cancelWPS", 500);
    cancel();
    choose(QUOR_STR_BTN_GENERAL_OK);
    ASSERT_TRUE(arrivesAt(Screens::WifiStatus));
    choose("Upstairs");
    typePassword("tennis-ball");
    choose(QUOR_STR_BTN_WIFI_SSID_1_CONNECTION);
    ASSERT_TRUE(waitFor([&] { return !messages("connect").isEmpty(); }));
    // Cancels could get through from now on, while the slow robot is still joining. One that was
    // still being repeated would end the new connection, and success would not appear.
    cloud.switches.clear();
    cloud.switches.robotDelay = 10;
    EXPECT_TRUE(sees(QUOR_STR_GUD_WIFI_CONF_CONNECT_SUCS));
}

TEST_F(Wifi, AllNetworksAreForgottenByACodeForThisRobot)
{
    speakJapanese();
    open(Screens::WifiStatus);
    choose(QUOR_STR_BTN_WIFI_STUS_ADD_WIFI);
    choose(QUOR_STR_BTN_WIFI_STUS_DELETE_ALL);
    look("wifi_delete_all");
    choose(QUOR_STR_BTN_GENERAL_NEXT);
    // The robot is handed the code under its own id and obeys it. The next test uses another id,
    // so this robot hears nothing and the app has to give up.
    showCodeTo(Cloud::robotId);
    ASSERT_TRUE(arrivesAt(Screens::WifiStatus));
    EXPECT_EQ(joined(), "");
    EXPECT_FALSE(cloud.robot().data("networks").find("known", true));
}

TEST_F(Wifi, ARobotThatMissesTheCodeKeepsItsNetworksAndTheOwnerIsTold)
{
    open(Screens::WifiStatus);
    choose(QUOR_STR_BTN_WIFI_STUS_ADD_WIFI);
    choose(QUOR_STR_BTN_WIFI_STUS_DELETE_ALL);
    choose(QUOR_STR_BTN_GENERAL_NEXT);
    showCodeTo("mivo-4");
    EXPECT_TRUE(sees(QUOR_STR_ERR_GENERAL_SYSTEM_ERR, 70));
    choose(QUOR_STR_BTN_GENERAL_OK);
    EXPECT_TRUE(arrivesAt(Screens::WifiStatus));
}

TEST_F(Wifi, ServesASystemUpdate)
{
    // A robot on LTE without Wi-Fi, for which the update offers to set Wi-Fi up first.
    cloud.robot().data("status").merge(
        {{"activeNetwork", "LTE"}, {"wifiNetwork", standin::Object{{"status", "Disconnected"}, {"ssid", ""}}}});
    open(Screens::SystemUpdate);
    choose(QUOR_STR_BTN_SYSUPD_CHECK);
    choose(QUOR_STR_BTN_SYSUPD_WIFI_CONF_NOW);
    ASSERT_TRUE(arrivesAt(Screens::WifiSetting));
    holdStill();
    look("wifi_menu");
    pressBack();
    // The back key must have led to the update screen again, where this button is.
    choose(QUOR_STR_BTN_SYSUPD_WIFI_CONF_NOW);
    choose(QUOR_STR_BTN_WIFI_CONF_CONNECT_SSID);
    choose(QUOR_STR_BTN_WIFI_STUS_ADD_WIFI);
    // Deleting all networks has no place in the middle of an update.
    EXPECT_FALSE(canChoose(QUOR_STR_BTN_WIFI_STUS_DELETE_ALL));
    choose(QUOR_STR_BTN_WIFI_STUS_PIN_MODE);
    look("wifi_pin");
    choose(QUOR_STR_BTN_GENERAL_NEXT);
    choose(QUOR_STR_BTN_GENERAL_OK);
    choose(QUOR_STR_BTN_SYSUPD_AGREE_TERM_ALREADY);
    EXPECT_TRUE(sees(QUOR_STR_GUD_SYSUPD_INTRO_05));
}

TEST_F(Wifi, ANetworkThatTheRobotKeepsIsNotRemovedInSilence)
{
    cloud.robot().data("networks/1").merge({{"known", true}});
    // The robot keeps its networks whatever it is told, so both removals must end in an error.
    cloud.switches.robotTemper = Temper::Stubborn;
    // Losing the network in use and losing a merely stored one have different words and lead to
    // different screens. Only the first row names std::tuple; the list takes its element type from
    // there.
    for (const auto &[network, words, next] :
         {std::tuple{"Downstairs", QUOR_STR_ERR_REGST_FAIL_NW_TO_OZLE, Screens::RobotSettings},
          {"Upstairs", QUOR_STR_ERR_GENERAL_SYSTEM_ERR, Screens::WifiStatus}}) {
        open(Screens::WifiStatus);
        choose(network);
        choose(QUOR_STR_BTN_WIFI_STUS_CONF_AND_DEL);
        choose(QUOR_STR_BTN_WIFI_DEL_DELETE);
        EXPECT_TRUE(sees(words, 30)) << network;
        choose(QUOR_STR_BTN_GENERAL_OK);
        EXPECT_TRUE(arrivesAt(next));
    }
}

TEST_F(Wifi, TheRobotIsNotBlamedWhenTheServerCannotSayWhetherItHasLeftItsNetwork)
{
    open(Screens::WifiStatus);
    choose("Downstairs");
    choose(QUOR_STR_BTN_WIFI_STUS_CONF_AND_DEL);
    // Set after the details are open, so that only the check after the removal fails. The words
    // must then blame the service, not the robot.
    cloud.switches.fail("GET /systemStatus", 502);
    choose(QUOR_STR_BTN_WIFI_DEL_DELETE);
    EXPECT_TRUE(sees(QUOR_STR_ERR_GENERAL_CLOUD_ERR, 30));
}

TEST_F(Wifi, TheRobotIsNotBlamedWhenTheServerCannotSayWhetherItHasConnected)
{
    for (const QString network : {"Upstairs", "Downstairs"}) { // By then the robot knows both.
        cloud.forgetRequests();
        open(Screens::WifiStatus);
        choose(network);
        if (network == "Upstairs")
            typePassword("tennis-ball");
        // Chosen by its words, because the password screen and the details of a stored network
        // have separate string ids for it.
        choose("Connect");
        ASSERT_TRUE(waitFor([&] { return !messages("connect").isEmpty(); }, 10));
        // Only once the command is out, so that the list could load and just the wait for the
        // result is cut off.
        cloud.switches.fail("GET /systemStatus", 502);
        EXPECT_TRUE(sees(QUOR_STR_ERR_GENERAL_CLOUD_ERR, 90)) << network;
        choose(QUOR_STR_BTN_GENERAL_OK);
        EXPECT_TRUE(arrivesAt(Screens::RobotSettings));
        cloud.switches.clear();
    }
}

TEST_F(Wifi, AThousandNetworksNeedFewRows)
{
    standin::List networks;
    for (int number = 0; number < 1000; ++number)
        networks.append(standin::Object{{"ssid", QString::number(number)}, {"rssi", 50}});
    cloud.robot().data("networks").set(networks);
    open(Screens::WifiStatus);
    holdStill();
    // The model holds all rows, but the view may create items only for those near the visible
    // part. Otherwise a long list would slow the screen down.
    EXPECT_EQ(item("NetworkList")->property("count"), 1000);
    EXPECT_LT(item("NetworkList")->property("contentItem").value<QQuickItem *>()->childItems().size(), 25);
}

} // namespace
