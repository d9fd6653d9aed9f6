/*
 * Walks through the first-run scenes by button, drag and typed text, and checks the scene reached,
 * the stored preferences and the body sent to PUT /settings. Time passes through advance and
 * runUntilScene, so a check after a tap often needs one of them first. The earlier tests load the
 * scenes they need themselves; the last two start on the owner settings scene, loaded by their
 * fixture's constructor.
 */
#include "owner/session/region_change.h"
#include "owner/session/testing/session_fixture.h"
#include "ui/loading/loading_icon.h"
#include "ui/screen/input_block.h"

using enum eStringID;
using FirstRunScreens = SessionTest;

TEST_F(FirstRunScreens, LeadHomeWithoutAnAccountInBothLanguages)
{
    for (const QLocale::Language language : {QLocale::English, QLocale::Japanese}) {
        restartApp();
        // Clears the region of the pass before, so the check after the region scene sees this
        // pass's choice.
        UserRegion::ResetRegion();
        fakePhone.state.locale = QLocale(language);
        const bool inJapan = language == QLocale::Japanese;
        // The suffix keeps the pictures of both passes apart, as in 4_instructions_2_en and
        // 4_instructions_2_ja.
        const auto look = [&](const QString &name) {
            advance(0.4);
            shot(name + (inJapan ? "_ja" : "_en"));
        };

        load("1000_bootup");
        look("1_logo");
        ASSERT_TRUE(runUntilScene("1001_117_user_region"));
        tap("NextButton");
        // Picks the other region first and then the wanted one, to show that the last tap counts:
        // in the Japanese pass, US and then JP must give JP.
        tap(inJapan ? "UsButton" : "JpButton");
        tap(inJapan ? "JpButton" : "UsButton");
        look("2_region");
        tap("NextButton");
        ASSERT_TRUE(runUntilScene("1001_104_user_agreement"));
        EXPECT_EQ(UserRegion::GetCurrRegion(), inJapan ? UserRegion::JP : UserRegion::US);
        look("3_terms");
        tap("AgreeButton");
        ASSERT_TRUE(runUntilScene("1001_105_app_instr"));
        EXPECT_EQ(Prefs::GetString("ProcessingEulaVersion"), "1.0.0");
        for (int page = 1; page <= 4; ++page) {
            look(QString("4_instructions_%1").arg(page));
            tap("NextButton");
        }
        ASSERT_TRUE(runUntilScene("1001_107_login_check"));
        look("5_login_check");
        tap("NotSigninButton");
        ASSERT_TRUE(runUntilScene("1004_home"));
        EXPECT_FALSE(Prefs::HasKey("FirstSignInMode"));

        for (const char *scene : {"1001_116_user_agreement_check", "1001_106_user_setting", "1001_102_boot_uCheck"}) {
            load(scene);
            look(QString("6_") + scene);
        }
    }
    restartApp();
    load("1000_bootup");
    cloud.switches.hold("signin_session");
    EXPECT_TRUE(runUntilScene("1001_103_boot_signin"));
}

TEST_F(FirstRunScreens, AnAgreementThatCantBeFetchedSaysSoAndCanBeTriedAgain)
{
    for (const char *scene : {"1001_104_user_agreement", "1001_116_user_agreement_check"}) {
        UserRegion::ResetRegion();
        load(scene);
        // The 404 is set for one request, so the first tap on AgreeButton fails and the second
        // goes through with no further setup.
        cloud.switches.fail("/eula/latest", 404, 1);
        tap("AgreeButton");
        ASSERT_TRUE(confirm(QUOR_STR_ERR_GENERAL_CONNECT_ERR));
        advance(1);
        EXPECT_FALSE(Util::Utility::IsShowLoadingIcon());
        // A failed fetch must not leave a trace of agreement under either key.
        EXPECT_FALSE(Prefs::HasKey("ProcessingEulaVersion") || Prefs::HasKey("TermsOfUse_Agree"));
        tap("AgreeButton");
        EXPECT_TRUE(runUntilScene("1001_105_app_instr"));
    }
}

TEST_F(FirstRunScreens, TheInstructionsTurnByButtonAndBySwipe)
{
    load("1001_105_app_instr");
    const auto page = [&] { return object("quor_1001_105_app_instr_SM")->property("dispPageNo"); };
    // Page 0 has no page before it, so the drag to the right changes nothing; the drag to the left
    // then gives 1 and NextButton 2.
    drag({80, 300}, {320, 300});
    EXPECT_EQ(page(), 0);
    drag({320, 300}, {80, 300});
    tap("NextButton");
    EXPECT_EQ(page(), 2);
    tap("BackButton");
    EXPECT_EQ(page(), 1);
    pressBack();
    advance(0.1);
    EXPECT_EQ(page(), 0);
}

TEST_F(FirstRunScreens, TheConnectionCheckGoesHomeAfterThreeSeconds)
{
    load("1001_102_boot_uCheck");
    ASSERT_TRUE(runUntilScene("1004_home"));
    EXPECT_NEAR(clock.now(), 3.1, 0.1);
}

class OwnerSettingsScreen : public OwnerTest {
public:
    OwnerSettingsScreen() { load("1001_106_user_setting"); }

    void giveName(const QString &name)
    {
        tap("UserNameRow");
        advance(0.4);
        type(name);
        tap("CompleteButton");
        advance(0.4);
    }
    bool canSave() { return item("OkButton")->isEnabled(); }
    // Reads the latest request, so it needs a save that has already gone out.
    QByteArray sent() { return cloud.requests("PUT /settings").last().body; }
};

TEST_F(OwnerSettingsScreen, NeedsANameAndADateThatIsGivenOrPutOff)
{
    // Putting the date off first leaves the name as the one thing missing, so the abandoned popup
    // can be seen to set none.
    tap("LaterSetButton");
    tap("UserNameRow");
    advance(0.4);
    type("Nobody");
    pressBack();
    advance(0.4);
    EXPECT_FALSE(item("CompleteButton")->isVisible());
    EXPECT_FALSE(canSave());
    giveName("Ken");
    EXPECT_TRUE(canSave());
    tap("LaterSetButton");
    EXPECT_FALSE(canSave());

    tap("BirthDayRow");
    advance(0.5);
    shot("owner_date");
    // Confirmed as it opens, the popup gives its starting date, which the body below carries as
    // 2000/01/01.
    ASSERT_TRUE(confirm(QUOR_STR_LBL_USER_CONF_BIRTHDAY));
    advance(0.5);
    shot("owner_filled");
    tap("OkButton");
    ASSERT_TRUE(runUntilScene("1004_home"));
    EXPECT_EQ(sent(), R"({"name":"Ken","dateOfBirth":"2000/01/01","notificationEnable":true,"locale":"en-US"})");
    EXPECT_EQ(app().userSetting.name, "Ken");
}

TEST_F(OwnerSettingsScreen, StaysUsableAfterAFailedSave)
{
    giveName("Ken");
    tap("LaterSetButton");
    fakePhone.state.network = Phone::Network::None;
    tap("OkButton");
    ASSERT_TRUE(confirm(QUOR_STR_ERR_GENERAL_PHONE_NW_ERR));
    advance(1);
    EXPECT_FALSE(UIDisabledManager::Enable() || Util::Utility::IsShowLoadingIcon());
    // The app still has the old name, as its own copy changes after the server has accepted the
    // new one.
    EXPECT_EQ(app().userSetting.name, "Hana");

    fakePhone.state.network = Phone::Network::Wifi;
    tap("OkButton");
    ASSERT_TRUE(runUntilScene("1004_home"));
    // The date was put off, so the body has no dateOfBirth key at all.
    EXPECT_EQ(sent(), R"({"name":"Ken","notificationEnable":true,"locale":"en-US"})");
}
