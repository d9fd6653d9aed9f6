/*
 * Plays one long story through the whole app, from the first start to signing out. The constructor
 * sets up the cloud's data, the Wi-Fi scan and the region; the single test then calls the chapters
 * in a fixed order on one fixture, so that app and cloud carry their state from one chapter to the
 * next. A chapter can't run alone or change places, for it looks for controls on the screen where
 * the one before stopped. Most steps go through the fixture's waiting methods, and some chapters
 * also check the cloud, the saved files or the stored secret.
 */
#include "app/testing/whole_app_fixture.h"
#include "core/files/photo_album.h"
#include "engine/phone/wifi_scan.h"
#include "engine/testing/fake_video_player.h"
#include "engine3d/effects/snapshot.h"
#include "friends/cursor/tutorial_cursor.h"
#include "owner/session/region_change.h"
#include "ui/navigation/screens.h"
#include "ui/web/testing/loads_web_engine.h"
#include "ui/web/web_view.h"

#include <QTest>

namespace {

// Ken's first day with Pepper. He has no account, no coins and no food, and the robot is still in its box.
// Each chapter begins where the last one ended, and finds there what the earlier ones did.
class FirstDay : public WholeAppTest {
public:
    FirstDay()
    {
        // The data sets must be loaded first, for the lines below take out of them what a newcomer
        // would not have yet.
        cloud.load(Cloud::allDataSets() << "first_start");
        for (const char *cdid : {Cloud::robotId, Cloud::newRobotId})
            cloud.robot(cdid).data("owned").set(false);
        for (const char *belongings : {"items", "uses", "stamps"})
            cloud.data("owner")[belongings].remove();
        // With both balances at zero, the first trade in buysCoinsAndFood runs into the popup
        // about too few coins.
        cloud.data("owner/coins").set(QJsonObject{{"currency", 0}, {"freeCurrency", 0}});
        // This is the "Upstairs" that putsItOnWifi selects, and that turnsTheFaceBackupOn later
        // reads in the settings.
        shared<PhoneWifiScan>().fixedAnswer = R"([{"ssid": "Upstairs", "rssi": -60, "security": "[WPA2-PSK]"}])";
        UserRegion::ResetRegion();
    }

    void signsUp()
    {
        load("1000_bootup");
        chooseInTurn({"United States", "Next", "AgreeButton", "Next", "Next", "Next", "Let's go", "Create an account"});
        awaitScreen(Screens::SignIn);
        // The sign-in form is a web page, whose button is no control that choose could find.
        submitSignInPage();
        fillIn("Your nickname", "Ken");
        chooseInTurn({"Set date of birth later", "OK"});
    }

    void registersTheRobot()
    {
        choose("Add a mivo");
        fillIn("Product key", "MIVO-0000-0004");
        choose("Next");
        fillIn("ZIP Code", "94103");
        chooseInTurn({"Add", "Start set-up", "Yes"});
    }

    void putsItOnWifi()
    {
        chooseInTurn({"Set up Wi-Fi", "Select a network", "Upstairs"});
        fillIn("Password", "tennis-ball");
        chooseInTurn({"Next", "Next", "Show QR code"});
        awaitRest();
        // The robot is handed the picture of the code as the app drew it, not the text behind it.
        // The awaitRest before keeps a half-finished transition out of that picture.
        ASSERT_TRUE(pepper().see(await(Snapshot::take({item("QrCode")}))));
        wait(4);
        choose("Next");
        awaitWords(QUOR_STR_GUD_WIFI_CONF_CONNECT_SUCS);
        choose("Next");
    }

    void namesIt()
    {
        chooseInTurn({"English", "Next"});
        fillIn("Name", "Pepper");
        chooseInTurn({"Girl", "OK", "Next", "Next", "Next", "Finish set-up", "OK", "Go to Home"});
        acknowledge("Daily stamp card");
        acknowledge("About the backup of face data");
        awaitWords("Pepper");
    }

    void buysCoinsAndFood()
    {
        chooseInTurn({"Food", "Download", "Close", "OK"});
        // This trade is meant to fail, as there are no coins yet. The same dinner is bought again
        // below, once the coins are paid for.
        chooseInTurn({"Shop", "Buy Salmon dinner", "Trade"});
        acknowledge("You do not have enough coins.");
        chooseInTurn({"Buy 500 coins", "Pay", "OK"});
        goBack();
        chooseInTurn({"Buy Salmon dinner", "Trade", "OK"});
        goBack();
        // The balance began at 0, so 485 is what 500 bought coins leave after the dinner. A
        // missing or a second charge would show another number.
        awaitControl("Your coins 485");
    }

    void feedsIt()
    {
        // The constructor emptied the belongings, so the dinner can be given here because the
        // chapter before bought it.
        chooseInTurn({"Belongings", "Salmon dinner", "Give"});
        acknowledge("Your mivo earned a stamp!");
        choose("Yum-Yum notes");
        awaitWords("Had Salmon dinner.");
        choose("Home");
    }

    // The tutorial leads through the friends, a meal, home and the robot link.
    void findsItFriends()
    {
        chooseInTurn({"My mivo", "Friends", "Next", "Let's go"});
        for (const char *hint : {"Try to find a friend.", "Why not have a meal", "Let's invite", "it for a meal."})
            followCursor(hint);
        acknowledge("You have decided who to invite");
        followCursor("Tap the food");
        followCursor("Happy meal time");
        acknowledge("finished every bite");
        followCursor("have become friends now");
        chooseInTurn({"OK", "OK", "Go to My mivo Home"});
        acknowledge("Your mivo has made a new friend!");
        followCursor("and became friends with");
        acknowledge("has been added to the Friends list!");
        acknowledge("Your mivo has two friends now!");
        choose("Turn on robot link");
        followCursor("Try tapping Settings.");
        followCursor("Tap Robot link and turn it on.");
        awaitScreen(Screens::RobotLink);
        chooseInTurn({"Switch", "Apply"});
        acknowledge("That's the end of the tutorial.");
        choose("Friends");
        awaitWords("Number of friends: 2");
        goBack();
    }

    void teachesItATrick()
    {
        chooseInTurn({"Contents", "Tricks", "Later", "Blow a kiss", "Teach mivo", "Try trick"});
        awaitRest();
        // Reads the newest message, since others may have been posted before it. As an EXPECT it
        // records a failure but lets the story go on.
        EXPECT_TRUE(cloud.requests("POST /message").last().json["attr"].toString().contains("blow-a-kiss"));
        goBack(3);
    }

    // The patrol needs the backup, and the backup a newer system.
    void turnsTheFaceBackupOn()
    {
        chooseInTurn({"Patrol", "Next", "I understand"});
        awaitWords("Face data backup is turned off.");
        goBack();
        choose("Settings");
        // The settings must name the network that putsItOnWifi chose.
        awaitWords("Upstairs");
        // The first "Apply" leads to a system update instead of the backup. Once the update is
        // through, the same way through the settings is taken again below, and then nothing stands
        // between "Apply" and going back.
        chooseInTurn({"Face data backup", "Back up", "Apply", "Update", "Check and update", "Update now", "Update"});
        awaitWords("Downloading");
        choose("Update");
        awaitWords(QUOR_STR_INF_SYSUPD_NEW_VER);
        chooseInTurn({"OK", "Close", "Settings", "Face data backup", "Back up", "Apply"});
        goBack(2);
    }

    void setsUpAPatrol()
    {
        chooseInTurn({"Patrol", "Patrol settings", "People to visit", "Add a person"});
        fillIn("NameRow", "Ken");
        chooseInTurn({"GoOn", "GoOn", "GoOn"});
        acknowledge("remembered Ken's face");
        goBack(2);
        chooseInTurn({"Patrol destination", "Edit"});
        awaitWords("Tap one of the blinking locations");
        // choose waits for a screen at rest by itself; a tap at a bare point needs this line to do
        // it.
        awaitRest();
        tapAt(besideTheRobot);
        enter("Sofa");
        goBack();
        choose("Turn on the patrol");
        acknowledge("Pepper's patrol is turned on.");
        awaitWords("Your mivo will start the daily patrol.");
        goBack();
    }

    void watchesLive()
    {
        chooseInTurn({"Photos", "Live view"});
        awaitScreen(Screens::LiveVideo);
        wait(2);
        EXPECT_EQ(FakeVideoPlayer::newest()->state(), VideoPlayer::State::Playing);
        choose("Back");
        awaitScreen(Screens::PhotoList);
        // Leaving the live view must also stop the robot's stream, not just close the screen.
        EXPECT_TRUE(pepper().data("stream/isStopped").flag());
    }

    void savesAPhoto()
    {
        chooseInTurn({"Photo0", "Download"});
        awaitWords(QUOR_STR_GUD_PHOTO_SAVE_FINISH);
        // Exactly one file: nothing saved, or the photo saved twice, would fail alike.
        EXPECT_EQ(QDir(Util::Utility::GetPhotoSavePath()).entryList(QDir::Files).size(), 1);
        wait(4);
        goBack(3);
    }

    void signsOut()
    {
        chooseInTurn({"Menu", "Sign out", "YesButton"});
        awaitControl("Sign in");
        // Signing out has to take the robot off the screen and also empty the stored sign-in, or
        // the next start could still find it.
        EXPECT_FALSE(isOnScreen("Pepper"));
        EXPECT_TRUE(Prefs::GetSecret("SIGNIN").reveal().isEmpty());
    }

private:
    // Fits the layout of the destination screen at the test's window size. If either changes, the
    // tap may miss the blinking location, and no field for "Sofa" would open.
    static constexpr QPoint besideTheRobot{200, 330};

    standin::ScriptedRobot pepper() { return cloud.robot("mivo-4"); }

    // What a page sets off by itself is nothing that the test's clock would wait for.
    void submitSignInPage()
    {
        auto &web = component<quor_WebView>("webView_Manager");
        ASSERT_TRUE(runUntil([&] { return web.IsLoaded(); }));
        web.EvaluateJavaScript("document.getElementById('submit').click()");
        // Waits in real time, for at most 60,000 ms, which is one minute. A filled tokenPass is
        // the sign that the page has answered the click.
        ASSERT_TRUE(QTest::qWaitFor([&] { return !web.tokenPass.isEmpty(); }, 60'000));
    }

    // Taps wherever the tutorial's cursor points, rather than a control by name. If the cursor
    // leads to the wrong place, the story ends at the next hint or popup, which then never comes.
    void followCursor(const QString &hint)
    {
        awaitWords(hint);
        // The hole's place is read just once, so the cursor gets a second of the test's time
        // before that.
        wait(1);
        const auto &cursor = quor_1072_tutorial_cursor::Instance();
        // The hole is measured in the cursor item's own coordinates and must be mapped to the
        // scene before the tap.
        tapAt(cursor.item()->mapToScene(cursor.hole->center()).toPoint());
    }
};

TEST_F(FirstDay, LeadsFromTheBoxToTheDailyPatrol)
{
    // A fatal failure in one chapter ends the test, as does the exception of a wait in vain, for
    // the later chapters would search a screen that was never reached.
    for (const auto chapter :
         {&FirstDay::signsUp, &FirstDay::registersTheRobot, &FirstDay::putsItOnWifi, &FirstDay::namesIt,
          &FirstDay::buysCoinsAndFood, &FirstDay::feedsIt, &FirstDay::findsItFriends, &FirstDay::teachesItATrick,
          &FirstDay::turnsTheFaceBackupOn, &FirstDay::setsUpAPatrol, &FirstDay::watchesLive, &FirstDay::savesAPhoto,
          &FirstDay::signsOut})
        ASSERT_NO_FATAL_FAILURE((this->*chapter)());
}

} // namespace
