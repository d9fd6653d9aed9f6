/*
 * Plays the owner's way through the first setup against a simulated cloud and phone, by pressing
 * buttons and reading the screen. The first tests go from the guidance to the end, the later ones
 * enter at one page and make the robot, the server or the phone's network fail there. A robot's
 * temper and the failing requests are set just before the press that they should affect, and
 * lifted again before the owner goes on. Results are checked both in the words shown and in what
 * the cloud holds for the robot.
 */
#include "engine/phone/wifi_scan.h"
#include "setup/testing/setup_fixture.h"

namespace {

class FirstSetup : public SetupTest {
public:
    // Gives the owner a second robot besides the usual one, and that is the one most tests set up.
    FirstSetup() { cloud.load({"spare_robot"}); }

    void next(const QString &pageName = {})
    {
        holdStill();
        if (!pageName.isEmpty())
            look(pageName);
        choose(QUOR_STR_BTN_GENERAL_NEXT);
    }
    // With the robot that the owner has still in its box, past its Wi-Fi.
    void openAtLanguage()
    {
        // A test may have signed in already, because it cuts the network or changes the region
        // before it comes here.
        if (!GlobalParams::IsSignIn())
            signInOwner();
        app().initial_state_cdid = Cloud::newRobotId;
        app().IsAddHontai_Setting = true;
        open(Screens::FirstSetupLanguage);
    }
    void slideVolumeToItsEnd()
    {
        holdStill();
        // A tap 20 short of the right end is enough: on a slider 300 wide it lands at 280.
        tapAt(item("VolumeSlider")->mapToScene({item("VolumeSlider")->width() - 20, 40}).toPoint());
    }
    void finish()
    {
        // The OK answers the question that follows the button. What comes after it, success or an
        // error, is left to the test.
        choose(QUOR_STR_BTN_REGST_FINISH_REG);
        choose(QUOR_STR_BTN_GENERAL_OK);
    }
    // Reads what the cloud holds for the robot being set up, so a choice that was shown but never
    // written is noticed.
    standin::Data setting(const QString &path) { return cloud.robot(app().initial_state_cdid).data("setting/" + path); }
};

TEST_F(FirstSetup, BringsABrandNewRobotOnlineByCodeAndHome)
{
    shared<PhoneWifiScan>().fixedAnswer = R"([{"ssid": "Upstairs", "rssi": -60, "security": "[WPA2-PSK]"}])";
    // The spare robot is taken from the owner, so the setup has to be about the one that is added
    // by its code below.
    cloud.robot(Cloud::newRobotId).data("owned").set(false);
    open(Screens::AddRobot);
    choose(QUOR_STR_LBL_REGST_PRODUCTKEY);
    enter("MIVO-0000-0004");
    choose(QUOR_STR_BTN_REGST_REGISTER);
    ASSERT_TRUE(arrivesAt(Screens::FirstSetup));
    look("first_guidance");
    choose(QUOR_STR_BTN_REGST_CONF_NOW);
    choose(QUOR_STR_BTN_GENERAL_YES);
    look("first_wifi");
    choose(QUOR_STR_BTN_REGST_WIFI_CONF_NOW);
    choose(QUOR_STR_BTN_WIFI_CONF_CONNECT_SSID);
    choose("Upstairs");
    choose(QUOR_STR_LBL_WIFI_SSID_1_PASSWORD);
    enter("tennis-ball");
    choose(QUOR_STR_BTN_GENERAL_NEXT);
    showCodeTo("mivo-4");
    ASSERT_TRUE(sees(QUOR_STR_GUD_WIFI_CONF_CONNECT_SUCS));
    choose(QUOR_STR_BTN_GENERAL_NEXT);

    choose(QUOR_STR_BTN_LANG_CONF_ENGLISH);
    // Answers the question in chooseLanguage(), which then replaces the Japanese name with the
    // English default.
    choose(QUOR_STR_BTN_GENERAL_OK);
    next("first_language");
    choose(QUOR_STR_LBL_RENAME_NAME);
    enter("R2");
    choose(QUOR_STR_BTN_SEX_CONF_FAMALE);
    choose(QUOR_STR_BTN_GENERAL_OK);
    next("first_name");
    // The text is composed after the confirmed write, from the pronunciation. That has followed
    // the name so far, so R2 is read as "R two".
    ASSERT_TRUE(sees("entered, R two."));
    // From the volume page a correction is written at once, without pressing next, and the text
    // changes with it.
    choose(QUOR_STR_LBL_RENAME_HOWTOREAD_EN);
    enter("Artoo");
    ASSERT_TRUE(sees("entered, Artoo."));
    slideVolumeToItsEnd();
    next("first_volume");
    next("first_zone");
    choose(QUOR_STR_LBL_PHOTO_CONF_AUTO_PHOTO_CONF_V1_1_0);
    look("first_camera");
    finish();
    ASSERT_TRUE(sees(QUOR_STR_GUD_REGST_FINISH_REG));
    look("first_completed");
    choose(QUOR_STR_BTN_REGST_TO_HOME);
    ASSERT_TRUE(arrivesAt(Screens::Home));

    const RobotInfo robot = app().GetCurrentRobotInfo();
    EXPECT_EQ(robot.cdid + robot.name + robot.gender + robot.firmwareVersion, "mivo-4R2female5.00");
    // The joined fields are mivo-4, R2, female and 5.00, so one comparison covers the robot, its
    // name, its gender and its firmware.
    EXPECT_TRUE(robot.userSetupCompleted && robot.GetBirthDay() && !robot.bodyColor.isEmpty());
    // The end of the slider stands for 100 percent.
    EXPECT_EQ(setting("general/volume/percent").integer(), 100);
    // The switch for automatic photos was the one touched. The other two keep the values that the
    // screen starts with, true and false.
    EXPECT_EQ(setting("camera").object(),
              (standin::Object{{"shootEnabled", true}, {"autoShootEnabled", true}, {"shutterSoundEnabled", false}}));
}

TEST_F(FirstSetup, TakesAnOldRobotThroughInJapanese)
{
    speakJapanese();
    const auto robot = cloud.robot(Cloud::newRobotId);
    // This firmware is too old for the photo switch, which the camera page must therefore leave
    // out.
    robot.data("status/firmwareVersion").set("1.05");
    // With no volume reported, the screen's own 50 has to be used and written, as checked below.
    robot.data("setting/general/volume").remove();
    open(Screens::FirstSetup);
    look("first_guidance");
    choose(QUOR_STR_BTN_REGST_CONF_NOW);
    choose(QUOR_STR_BTN_REGST_WIFI_CONF_NOW);
    choose(QUOR_STR_BTN_WIFI_CONF_EASY_WIFI);
    ASSERT_TRUE(sees(QUOR_STR_GUD_WIFI_CONF_CONNECT_SUCS));
    choose(QUOR_STR_BTN_GENERAL_NEXT);
    ASSERT_TRUE(arrivesAt(Screens::FirstSetup));
    next("first_language");
    choose(QUOR_STR_LBL_RENAME_HOWTOREAD);
    enter("ポチ");
    next("first_name");
    next("first_volume");
    EXPECT_EQ(setting("general/volume/percent").integer(), 50);
    // The owner typed katakana, ポチ, and the robot gets hiragana, ぽち.
    EXPECT_EQ(setting("general/namePronunciation").text(), "ぽち");
    next("first_zone");
    holdStill();
    look("first_camera");
    EXPECT_FALSE(canChoose(QUOR_STR_LBL_PHOTO_CONF_SHOT_CONF_V1_1_0));
    finish();
    choose(QUOR_STR_BTN_REGST_TO_HOME);
    EXPECT_TRUE(robot.data("status/userSetupCompleted").flag());
}

// A robot in hospital ends the setup before the Wi-Fi pages: the message's OK leads home.
TEST_F(FirstSetup, ARobotInHospitalSendsTheOwnerHome)
{
    cloud.robot(Cloud::newRobotId).data("hospitalized").set(true);
    open(Screens::FirstSetup);
    choose(QUOR_STR_BTN_REGST_CONF_NOW);
    ASSERT_TRUE(sees(QUOR_STR_ERR_REGST_IN_HOSPITAL, 5));
    look("first_hospital");
    choose(QUOR_STR_BTN_GENERAL_OK);
    EXPECT_TRUE(arrivesAt(Screens::Home));
}

TEST_F(FirstSetup, AsksAboutThePowerOnlyWhenTheRobotsWereSilent)
{
    // With both robots waiting, a failure on either one has to be told, and so the cases below
    // differ in which robot they hit.
    cloud.robot().data("status/userSetupCompleted").set(false); // Now two are waiting.
    open(Screens::FirstSetup);
    // In each case the robots are silent too, but something else has failed on the way to them.
    // The owner must read about that, and not be asked about the power.
    const std::pair<std::function<void()>, eStringID> failures[] = {
        {[&] { cloud.switches.fail("GET /mivo-1/systemStatus", 500); }, QUOR_STR_ERR_GENERAL_CLOUD_ERR},
        {[&] { cloud.switches.fail("POST /message", 502); }, QUOR_STR_ERR_GENERAL_CLOUD_ERR},
        {[&] { cloud.switches.answer("GET /mivo-2/systemStatus", Response("<html>", "text/html")); },
         QUOR_STR_ERR_GENERAL_CLOUD_ERR},
        {[&] { fakePhone.state.network = Phone::Network::None; }, QUOR_STR_ERR_GENERAL_PHONE_NW_ERR},
    };
    for (const auto &[fail, words] : failures) {
        SCOPED_TRACE(qPrintable(textOf(words)));
        cloud.switches.robotTemper = Temper::Silent;
        fail();
        choose(QUOR_STR_BTN_REGST_CONF_NOW);
        ASSERT_TRUE(sees(words));
        choose(QUOR_STR_BTN_GENERAL_OK);
        holdStill();
        // One OK has to settle it: neither the question about the power nor the same error again
        // may follow.
        EXPECT_FALSE(isOnScreen(textOf(QUOR_STR_ERR_REGST_OZLE_POWER_CHK)) || isOnScreen(textOf(words)));
        cloud.switches.clear();
        fakePhone.state.network = Phone::Network::Wifi;
    }
    // Now nothing but the silence is left, so the question about the power is the right one.
    cloud.switches.robotTemper = Temper::Silent;
    choose(QUOR_STR_BTN_REGST_CONF_NOW);
    ASSERT_TRUE(sees(QUOR_STR_ERR_REGST_OZLE_POWER_CHK));
    choose(QUOR_STR_BTN_GENERAL_NO);
    // A 409 counts as silence as well, so the question still comes, after one OK.
    cloud.switches.fail("POST /message", 409); // The service can't reach it.
    choose(QUOR_STR_BTN_REGST_CONF_NOW);
    choose(QUOR_STR_BTN_GENERAL_OK);
    ASSERT_TRUE(sees(QUOR_STR_ERR_REGST_OZLE_POWER_CHK));
    choose(QUOR_STR_BTN_GENERAL_NO);
    cloud.switches.clear();
    cloud.switches.robotTemper = Temper::Obedient;
    choose(QUOR_STR_BTN_REGST_CONF_NOW);
    EXPECT_TRUE(sees(QUOR_STR_GUD_REGST_WIFI_CONF));
}

TEST_F(FirstSetup, ThePageAfterWifiLeadsOnOnlyIfTheRobotAnswers)
{
    signInOwner();
    // These fields stand in for a visit to the Wi-Fi pages, which would have left them like this.
    app().initial_state_cdid = Cloud::newRobotId;
    app().IsWifiConnect_Completed = true;
    app().Connected_Wifi_SSID = "Upstairs";
    cloud.switches.robotTemper = Temper::Silent;
    open(Screens::FirstSetupWifiConnected);
    EXPECT_TRUE(sees("Upstairsに接続しました"));
    next("first_connected");
    choose(QUOR_STR_BTN_GENERAL_OK);
    ASSERT_TRUE(sees(QUOR_STR_ERR_REGST_FAIL_LTE_TO_OZLE));
    holdStill();
    look("first_wifi_or_home");
    // The back key does the same as the way to Wi-Fi, so the owner isn't stuck with a robot that
    // can't be reached.
    pressBack();
    ASSERT_TRUE(sees(QUOR_STR_GUD_REGST_WIFI_CONF, 5));

    cloud.switches.robotTemper = Temper::Obedient;
    Util::Utility::GoToScene(Screens::FirstSetupWifiConnected);
    next();
    ASSERT_TRUE(sees(QUOR_STR_GUD_REGST_LANG_CONF));
    // Next was pressed twice on this page, once in vain, and that makes one message in the end.
    EXPECT_EQ(messages("/usersetup").size(), 1);
    next();
    ASSERT_TRUE(sees(QUOR_STR_GUD_REGST_NAME_CONF));
    EXPECT_TRUE(canChoose(QUOR_STR_BTN_GENERAL_NEXT)) << "the robot's name has been read";
}

TEST_F(FirstSetup, ARobotThatIsToHearEnglishHasAnEnglishName)
{
    signInOwner();
    // The region US asks for English while the robot still has its Japanese setting, so reading it
    // has to replace the name みゔぉ with mivo.
    Prefs::SetEnum("UserRegion", UserRegion::US);
    openAtLanguage();
    next();
    holdStill();
    EXPECT_FALSE(isOnScreen("みゔぉ"));
}

TEST_F(FirstSetup, TellsOfEachWriteThatTheRobotDoesntConfirm)
{
    // Runs one write against a silent robot, expects the message that it wasn't applied, and lets
    // the robot listen again before taking the given way on. The long wait leaves time for the
    // confirmation to run out.
    const auto unheard = [&](const std::function<void()> &write, eStringID wayOn) {
        holdStill();
        cloud.switches.robotTemper = Temper::Silent;
        write();
        ASSERT_TRUE(sees(QUOR_STR_ERR_REGST_FAIL_APPLY_CONF, 40));
        cloud.switches.robotTemper = Temper::Obedient;
        choose(wayOn);
    };
    // The robot needs a name that differs from the one to be written. Otherwise hasTaken() would
    // be content with a robot that has kept its old setting.
    cloud.robot(Cloud::newRobotId).data("setting/general").merge({{"name", "Kuro"}, {"cognitiveLanguage", "en-US"}});
    openAtLanguage();
    next();
    unheard([&] { next(); }, QUOR_STR_BTN_WIFI_CONF_RETRY);
    holdStill();
    // This robot answers but doesn't change, so its report has to be compared and not just
    // received.
    cloud.switches.robotTemper = Temper::Stubborn;
    next();
    ASSERT_TRUE(sees(QUOR_STR_ERR_REGST_FAIL_APPLY_CONF, 40)) << "it has kept its old name";
    cloud.switches.robotTemper = Temper::Obedient;
    choose(QUOR_STR_BTN_WIFI_CONF_RETRY);
    // A robot that hesitates must still be waited for: the volume step below needs the page that
    // follows.
    cloud.robot(Cloud::newRobotId).data("hesitates").set(true);
    next();
    unheard([&] { slideVolumeToItsEnd(); }, QUOR_STR_BTN_GENERAL_OK);
    // The failed write is undone, so the slider is back at the level of the earlier volume, here
    // 4.
    EXPECT_EQ(item("VolumeSlider")->property("value"), 4);
    next();
    next();
    unheard([&] { finish(); }, QUOR_STR_BTN_GENERAL_OK);

    for (const char *request : {"GET /mivo-2/systemStatus", "POST /message"}) {
        // Fails a single time, so that the next turn of the loop begins with a working cloud.
        cloud.switches.fail(request, 500, 1);
        finish();
        ASSERT_TRUE(sees(QUOR_STR_ERR_GENERAL_CLOUD_ERR, 10)) << "the robot was never told that it is set up";
        // The app's own list mustn't run ahead of the robot, or the setup would seem done.
        EXPECT_FALSE(app().FindRobotInfo(Cloud::newRobotId)->userSetupCompleted);
        choose(QUOR_STR_BTN_GENERAL_OK);
    }
}

TEST_F(FirstSetup, ANameThatTheRobotDidntHearCanBeTypedAgain)
{
    openAtLanguage();
    choose(QUOR_STR_BTN_LANG_CONF_ENGLISH);
    choose(QUOR_STR_BTN_GENERAL_OK);
    next();
    next();
    ASSERT_TRUE(sees(QUOR_STR_GUD_REGST_VOL_CONF_ST));
    // On the volume page this opens the edit that writes by itself, with a retry that returns to
    // the typing.
    choose(QUOR_STR_LBL_RENAME_NAME);
    cloud.switches.robotTemper = Temper::Silent;
    enter("Rex");
    ASSERT_TRUE(sees(QUOR_STR_ERR_REGST_FAIL_APPLY_CONF, 40));
    cloud.switches.robotTemper = Temper::Obedient;
    choose(QUOR_STR_BTN_WIFI_CONF_RETRY);
    enter("Max");
    // The write runs on after the typing has ended, so the cloud is watched until the name
    // arrives.
    EXPECT_TRUE(waitFor([&] { return setting("general/name").text() == "Max"; }, 40));
}

TEST_F(FirstSetup, AskingTwiceForTheWayBackKeepsTheNewName)
{
    openAtLanguage();
    next();
    choose(QUOR_STR_LBL_RENAME_NAME);
    enter("ポチ");
    holdStill();
    // The second request comes while the first may still be under way. ポチ hasn't been written yet,
    // so reading the robot's setting again would replace it with the old name.
    for (int press = 0; press < 2; ++press) {
        Util::Utility::GoToScene(Screens::FirstSetupLanguage);
        step();
    }
    ASSERT_TRUE(sees(QUOR_STR_GUD_REGST_LANG_CONF));
    next();
    holdStill();
    EXPECT_TRUE(isOnScreen("ポチ"));
}

TEST_F(FirstSetup, BlamesTheRobotOnlyWhenItCouldBeAsked)
{
    // Signing in has to happen while the phone still has a network. openAtLanguage() then finds
    // the owner signed in.
    signInOwner();
    fakePhone.state.network = Phone::Network::None;
    openAtLanguage();
    ASSERT_TRUE(sees(QUOR_STR_ERR_GENERAL_PHONE_NW_ERR));
    fakePhone.state.network = Phone::Network::Wifi;
    // Of these three, just the 404 speaks of the robot itself. 502 and 503 come from the server
    // and each has its own words.
    for (const auto &[request, status, words] : {std::tuple{"systemStatus", 502, QUOR_STR_ERR_GENERAL_CLOUD_ERR},
                                                 {"systemSetting", 503, QUOR_STR_ERR_GENERAL_503_ERR},
                                                 {"systemStatus", 404, QUOR_STR_ERR_REGST_FAIL_NW_TO_OZLE}}) {
        cloud.switches.fail(request, status);
        choose(QUOR_STR_BTN_WIFI_CONF_RETRY);
        EXPECT_TRUE(sees(words)) << status;
        cloud.switches.clear();
    }
    choose(QUOR_STR_BTN_WIFI_CONF_RETRY);
    next();
    holdStill();
    // The same distinction holds for writing: a PUT that the server refuses is told as a cloud
    // error, not as a setting that the robot didn't apply.
    cloud.switches.fail("PUT /desired", 502);
    next();
    EXPECT_TRUE(sees(QUOR_STR_ERR_GENERAL_CLOUD_ERR, 40));
}

TEST_F(FirstSetup, SaysThatThePhoneIsOfflineInsteadOfBlamingTheRobot)
{
    // Each tap is made without a network and must give the phone's message. The network returns
    // before the next step, so every page is tested from a working state.
    const auto offline = [&](const std::function<void()> &tap, eStringID wayOn) {
        holdStill();
        fakePhone.state.network = Phone::Network::None;
        tap();
        EXPECT_TRUE(sees(QUOR_STR_ERR_GENERAL_PHONE_NW_ERR, 40));
        choose(wayOn);
        holdStill();
        // The first message has said it all, and a second one about the robot would contradict it.
        EXPECT_FALSE(isOnScreen(textOf(QUOR_STR_ERR_REGST_FAIL_NW_TO_OZLE))) << "told twice";
        fakePhone.state.network = Phone::Network::Wifi;
    };
    signInOwner();
    app().initial_state_cdid = Cloud::newRobotId;
    open(Screens::FirstSetupWifiConnected);
    offline([&] { next(); }, QUOR_STR_BTN_GENERAL_OK);
    next();
    ASSERT_TRUE(sees(QUOR_STR_GUD_REGST_LANG_CONF));
    next();
    offline([&] { next(); }, QUOR_STR_BTN_WIFI_CONF_RETRY);
    next();
    offline([&] { slideVolumeToItsEnd(); }, QUOR_STR_BTN_GENERAL_OK);
    next();
    next();
    offline([&] { finish(); }, QUOR_STR_BTN_GENERAL_OK);
}

TEST_F(FirstSetup, TellsOnceThatTheServerCantReachTheRobotsWifi)
{
    open(Screens::FirstSetup);
    choose(QUOR_STR_BTN_REGST_CONF_NOW);
    choose(QUOR_STR_BTN_REGST_WIFI_CONF_NOW);
    // The server refuses the request itself, so the robot never tried to connect and mustn't be
    // said to have failed.
    cloud.switches.fail("startWPS", 500);
    choose(QUOR_STR_BTN_WIFI_CONF_EASY_WIFI);
    ASSERT_TRUE(sees(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    choose(QUOR_STR_BTN_GENERAL_OK);
    EXPECT_TRUE(sees(QUOR_STR_GUD_REGST_WIFI_CONF, 5));
    EXPECT_FALSE(isOnScreen(textOf(QUOR_STR_ERR_WIFI_CONF_CONNECT_FAIL)));
}

TEST_F(FirstSetup, WritesNothingUnreadAndEndsWithItsScreens)
{
    // The first reading fails once, and the retry gets through. Without it there would be no name
    // to go on with.
    cloud.switches.fail("GET /mivo-2/systemSetting", 404, 1);
    openAtLanguage();
    choose(QUOR_STR_BTN_WIFI_CONF_RETRY);
    next();
    holdStill();
    // This hits the reading that comes before each write. With nothing read there is nothing to
    // build the new setting on, so no PUT may follow.
    cloud.switches.fail("GET /mivo-2/systemSetting", 500, 1);
    next();
    choose(QUOR_STR_BTN_REGST_HOME);
    ASSERT_TRUE(arrivesAt(Screens::Home));
    EXPECT_TRUE(cloud.requests("PUT /desired").isEmpty());
    // Leaving for home has to end the adding of a robot too, or the flag set in openAtLanguage()
    // would live on.
    EXPECT_FALSE(app().IsAddHontai_Setting);
}

} // namespace
