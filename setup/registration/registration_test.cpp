/*
 * Takes an owner through registration against a simulated cloud and camera. The tests differ in
 * what the server answers, or fails to answer, and in whether the robot has reported before. They
 * check the scene reached, the words shown and the record kept in the app.
 */
#include "engine/qr/qr_code.h"
#include "engine/testing/fake_camera.h"
#include "setup/testing/setup_fixture.h"

namespace {

class Registration : public SetupTest {
public:
    Registration() { cloud.load({"spare_robot"}); }

    void fillIn(eStringID row, const QString &text)
    {
        choose(row);
        enter(text);
    }
};

TEST_F(Registration, AFirstRobotThatWasSetUpBeforeIsScannedAndSelected)
{
    // With neither robot owned the account is empty, so the one scanned below is the first.
    for (const char *cdid : {Cloud::robotId, Cloud::newRobotId})
        cloud.robot(cdid).data("owned").set(false);
    open(Screens::AddRobotGuidance);
    look("guidance");
    EXPECT_TRUE(Prefs::GetBool("FirstHontaiAddPopup"));
    choose(QUOR_STR_BTN_REGST_LINK_OZLE);
    ASSERT_TRUE(sees(QUOR_STR_GUD_REGST_OZLE_LINK_MSID_INITIAL));
    choose(QUOR_STR_BTN_REGST_READ_QR_CODE);
    look("scan");
    shared<FakeCamera>().sees = QrCode::write("MIVO-0000-0005");
    holdStill();
    look("product_key");
    choose(QUOR_STR_BTN_REGST_REGISTER);
    // One result is enough to close the camera, without the owner doing anything.
    EXPECT_FALSE(shared<FakeCamera>().isOpen());
    choose(QUOR_STR_BTN_REGST_TO_HOME);
    EXPECT_TRUE(arrivesAt(Screens::Home));
    EXPECT_EQ(app().GetCurrentRobotInfo().name, "Biscuit");
    // This robot was set up before but has no personality in the app yet, so registration has to
    // set one.
    EXPECT_NE(app().GetCurrentRobotInfo().personality, RobotInfo::ePersonality::None);
}

TEST_F(Registration, ARobotThatIsOffIsKnownByWhatItLastReported)
{
    signInOwner();
    open(Screens::AddRobot);
    fillIn(QUOR_STR_LBL_REGST_PRODUCTKEY, "MIVO-0000-0005");
    // Silenced after the key is entered but before it is registered, so the name has to come from
    // the robot's last report.
    cloud.switches.robotTemper = standin::Temper::Silent;
    choose(QUOR_STR_BTN_REGST_REGISTER);
    choose(QUOR_STR_BTN_REGST_TO_HOME);
    EXPECT_EQ(app().FindRobotInfo("mivo-5")->name, "Biscuit");
}

TEST_F(Registration, ARobotThatHasNeverReportedIsNew)
{
    signInOwner();
    open(Screens::AddRobot);
    fillIn(QUOR_STR_LBL_REGST_PRODUCTKEY, "MIVO-0000-0005");
    // Without any status the robot counts as not set up, gets the default name and goes to first
    // setup.
    cloud.switches.fail("GET /mivo-5/systemStatus", 404);
    choose(QUOR_STR_BTN_REGST_REGISTER);
    EXPECT_TRUE(arrivesAt(Screens::FirstSetup));
    EXPECT_EQ(app().FindRobotInfo("mivo-5")->name, "mivo");
}

TEST_F(Registration, ARobotThatWasAddedWithoutAnAnswerIsWelcome)
{
    signInOwner();
    open(Screens::AddRobot);
    fillIn(QUOR_STR_LBL_REGST_PRODUCTKEY, "MIVO-0000-0005");
    // The first answer comes too late although the robot has been added. The repeated request is
    // refused, and the robot is then found in the account.
    cloud.switches.delay("registerUserRobot", 100, 1);
    choose(QUOR_STR_BTN_REGST_REGISTER);
    EXPECT_TRUE(sees(QUOR_STR_BTN_REGST_TO_HOME));
}

TEST_F(Registration, ARobotThatWasAddedWithoutAnAnswerIsKnownBesideThatOfAnotherPhone)
{
    signInOwner();
    // Added after the owner signed in, so the app doesn't know mivo-3. It turns up as new together
    // with mivo-4, and both are accepted.
    cloud.robot("mivo-3").data("owned").set(true);
    open(Screens::AddRobot);
    fillIn(QUOR_STR_LBL_REGST_PRODUCTKEY, "MIVO-0000-0004");
    cloud.switches.delay("registerUserRobot", 100, 1);
    choose(QUOR_STR_BTN_REGST_REGISTER);
    EXPECT_TRUE(arrivesAt(Screens::FirstSetup));
    EXPECT_TRUE(app().FindRobotInfo("mivo-4"));
}

TEST_F(Registration, ARobotThatAnotherPhoneHasAddedIsNotTakenForThisOne)
{
    signInOwner();
    cloud.robot("mivo-3").data("owned").set(true);
    open(Screens::AddRobot);
    fillIn(QUOR_STR_LBL_REGST_PRODUCTKEY, "MIVO-0000-0004");
    // Neither request gets an answer, so the account isn't searched. Otherwise mivo-3 would pass
    // for the robot with this key.
    cloud.switches.drop("registerUserRobot");
    choose(QUOR_STR_BTN_REGST_REGISTER);
    EXPECT_TRUE(sees(QUOR_STR_ERR_GENERAL_CONNECT_ERR));
    EXPECT_FALSE(canChoose(QUOR_STR_BTN_REGST_TO_HOME));
}

TEST_F(Registration, EachRefusalHasItsWordsAndItsPanel)
{
    signInOwner();
    // Set before the screen opens, because the region is read when it starts.
    Prefs::SetEnum("UserRegion", UserRegion::US);
    open(Screens::AddRobot);
    // The first three fail on the key, once written without hyphens, and return to its panel. The
    // last two have a key in order but a ZIP code that is refused, and stay where they are.
    const struct {
        QString key, zip;
        eStringID words;
        bool returnsToKey;
    } cases[] = {
        {"MIVO-0000-0099", "94103", QUOR_STR_ERR_REGST_INVALID_CODE_US, true},
        {"MIVO00000001", "94103", QUOR_STR_ERR_REGST_INVALID_CODE_US, true},
        {"MIVO-0000-0403", "94103", QUOR_STR_ERR_REGST_INVALID_CODE_US, true},
        {"MIVO-0000-0003", "00000", QUOR_STR_ERR_REGST_INVALID_ZIPCODE, false},
        {"MIVO-0000-0003", "99999", QUOR_STR_ERR_REGST_INVALID_ZIPCODE_REGION_GENERAL, false},
    };
    for (const auto &each : cases) {
        SCOPED_TRACE((each.key + ' ' + each.zip).toStdString());
        fillIn(QUOR_STR_LBL_REGST_PRODUCTKEY, each.key);
        choose(QUOR_STR_BTN_GENERAL_NEXT);
        fillIn(QUOR_STR_LBL_REGST_ZIPCODE_INPUT, each.zip);
        look("zip_code");
        choose(QUOR_STR_BTN_REGST_REGISTER);
        ASSERT_TRUE(sees(each.words));
        holdStill();
        // Closes the message. The panel behind it is then what the next check sees.
        pressBack();
        holdStill();
        EXPECT_EQ(canChoose(QUOR_STR_LBL_REGST_PRODUCTKEY), each.returnsToKey);
        // Goes from the ZIP code back to the key, where the next case begins.
        if (!each.returnsToKey)
            pressBack();
    }
}

TEST_F(Registration, ACameraWithoutAPictureLetsGo)
{
    shared<FakeCamera>().sees = {};
    open(Screens::AddRobot);
    choose(QUOR_STR_BTN_REGST_READ_QR_CODE);
    ASSERT_TRUE(sees(QUOR_STR_ERR_GENERAL_CAMERA, 12));
    choose(QUOR_STR_BTN_GENERAL_OK);
    // Were the underscore kept, the key would have 13 characters and isKey() would reject it. The
    // entry therefore has to deal with it before the key can be submitted.
    fillIn(QUOR_STR_LBL_REGST_PRODUCTKEY, "MIVO_0000-0003");
    choose(QUOR_STR_BTN_REGST_REGISTER);
    EXPECT_TRUE(arrivesAt(Screens::FirstSetup));
    // Adding another robot leaves the one already selected in place.
    EXPECT_EQ(app().cdid(), Cloud::robotId);
}

} // namespace
