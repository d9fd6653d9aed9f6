#include "core/prefs/settings_store.h"
#include "owner/session/region_change.h"
#include "owner/session/testing/session_fixture.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/navigation/transition_manager.h"
#include "ui/screen/input_block.h"
#include "ui/web/platform_web_view.h"
#include "ui/web/testing/loads_web_engine.h"
#include "ui/web/web_view.h"

#include <QTest>

using enum eStringID;

class SignInScreen : public SessionTest {
public:
    static constexpr auto scene = "1001_103_boot_signin";

    SignInScreen() { passFirstRun(); }

    // Coming through the login check matters for the tests that back out, since that is the scene
    // they expect to return to.
    void openFromLoginCheck(const QString &button = "SigninButton")
    {
        load("1001_107_login_check");
        tap(button);
        ASSERT_TRUE(runUntilScene(scene));
    }

    quor_WebView &web() { return component<quor_WebView>("webView_Manager"); }
    [[nodiscard]] bool pageLoads()
    {
        // Both must hold: the view has its page, and the screen has taken its loading icon away.
        return runUntil([&] { return web().IsLoaded() && !Util::Utility::IsShowLoadingIcon(); });
    }

    // What a page sets off by itself is nothing that the test's clock would wait for.
    [[nodiscard]] bool submitForm()
    {
        if (!pageLoads())
            return false;
        web().EvaluateJavaScript("document.getElementById('submit').click()");
        // This waits in real time, at most 60'000 ms, and ends as soon as the view holds a token.
        // It returns false if none comes.
        return QTest::qWaitFor([&] { return !web().tokenPass.isEmpty(); }, 60'000);
    }

    // Backing out must leave nothing behind: none of the three sign-in flags, no block on input
    // and no entry for the back key.
    void expectBackAtLoginCheck()
    {
        ASSERT_TRUE(runUntilScene("1001_107_login_check"));
        for (const char *key : {"DispLoginCheck", "FirstSignInMode", "SignUpMode"})
            EXPECT_FALSE(Prefs::HasKey(key)) << key;
        EXPECT_FALSE(UIDisabledManager::Enable());
        EXPECT_TRUE(BackKeyManager::ids().isEmpty());
    }
};

TEST_F(SignInScreen, ANewOwnerGetsFromTheBootScreenToHome)
{
    // The fixture's constructor has passed the first run, so the cloud's data and the region are
    // set back before the app boots.
    cloud.load({"first_start"});
    UserRegion::ResetRegion();
    load("1000_bootup");
    // Each entry is a scene to wait for and the buttons to tap there in order. The instructions
    // take four taps on the same button, and the last scene takes none.
    const std::pair<const char *, QStringList> road[] = {
        {"1001_117_user_region", {"UsButton", "NextButton"}},
        {"1001_104_user_agreement", {"AgreeButton"}},
        {"1001_105_app_instr", QStringList(4, "NextButton")},
        {"1001_107_login_check", {"SignupButton"}},
        {scene, {}},
    };
    for (const auto &[screen, buttons] : road) {
        ASSERT_TRUE(runUntilScene(screen));
        for (const QString &button : buttons)
            tap(button);
    }
    ASSERT_TRUE(pageLoads());
    // These 90 seconds are more than pageLoadLimit's 60, so the test fails if the limit still runs
    // once the page is there.
    advance(90, 0.5); // Typing may take as long as it likes.
    EXPECT_TRUE(isOnScreen("127.0.0.1"));
    EXPECT_FALSE(item("SecureMark")->isVisible());
    ASSERT_TRUE(submitForm());

    ASSERT_TRUE(runUntilScene("1054_userprofile"));
    advance(0.5);
    tap("UserNameRow");
    advance(0.4);
    type("Ken");
    tap("CompleteButton");
    advance(0.4);
    tap("LaterSetButton");
    tap("OkButton");
    ASSERT_TRUE(runUntilScene("1004_home"));

    // One request for the whole road: the screen must not open a second session.
    EXPECT_EQ(cloud.requests("POST /signup_session").size(), 1);
    EXPECT_EQ(cloud.data("owner/settings/name").text(), "Ken");
    EXPECT_EQ(cloud.data("owner/eulaAgreement/version").text(), "1.0.0");
    EXPECT_EQ(app().cdid(), Cloud::robotId);
    EXPECT_EQ(Prefs::GetString("FCMcuid"), Cloud::ownerId);
    EXPECT_FALSE(Prefs::HasKey("SignUpMode"));
    // The token passes through the page's address, and must not get into the log from there.
    EXPECT_FALSE(hasLogged("signin_token="));

    // The second start shows that what was stored is enough: the app goes from boot to home with
    // no web page between.
    restartApp();
    load("1000_bootup");
    ASSERT_TRUE(runUntilScene("1004_home"));
    EXPECT_TRUE(runUntil([] { return app().HasAnyRobot(); }));
    EXPECT_EQ(app().userSetting.name, "Ken");
}

TEST_F(SignInScreen, TheLockFollowsThePage)
{
    openFromLoginCheck();
    ASSERT_TRUE(pageLoads());
    // The signal is sent by hand, so no page is loaded from that address. The step gives the
    // screen a frame to take it over.
    web().webViewObject()->addressChanged(QUrl("https://accounts.example/"));
    step();
    EXPECT_TRUE(item("SecureMark")->isVisible() && isOnScreen("https://accounts.example"));
}

TEST_F(SignInScreen, BackingOutLeadsToWhereTheOwnerCameFrom)
{
    openFromLoginCheck("SignupButton");
    ASSERT_TRUE(pageLoads());
    pressBack();
    expectBackAtLoginCheck();

    // Here the scene is loaded directly, with no login check before it, so both buttons lead home
    // and the owner stays signed out.
    for (const char *button : {"CloseButton", "SkipButton"}) {
        load(scene);
        ASSERT_TRUE(pageLoads());
        tap(button);
        ASSERT_TRUE(runUntilScene("1004_home"));
        EXPECT_FALSE(GlobalParams::IsSignIn());
    }
}

TEST_F(SignInScreen, BackingOutKeepsATokenThatTheKeyringHasntToldYet)
{
    // Its read and write never call back, so the app can't learn whether a token exists. Only
    // removals are recorded.
    struct SilentKeyring : Keyring {
        explicit SilentKeyring(QStringList &forgotten) : forgotten(forgotten) {}
        void read(const QString &, std::function<void(std::optional<Secret>)>) override {}
        void write(const QString &, const Secret &, std::function<void(bool)>) override {}
        void remove(const QString &key) override { forgotten.append(key); }
        QStringList &forgotten;
    };
    QFile whereabouts(fakePhone.dataFolder() + "/credentials.json");
    ASSERT_TRUE(whereabouts.open(QFile::WriteOnly));
    // This names both keys as kept in the keyring and holds no values itself. It is written before
    // the restart so that the app finds it when it starts.
    whereabouts.write(R"({"inKeyring":["SIGNIN","SIGNIN_SSID"],"here":{}})");
    whereabouts.close();
    restartApp();
    speakEnglish();

    // The list lives outside the keyring, which is handed over to the store and could not be asked
    // afterwards.
    QStringList forgotten;
    SettingsStore::Instance().useKeyring(std::make_unique<SilentKeyring>(forgotten));
    openFromLoginCheck();
    ASSERT_TRUE(pageLoads());
    pressBack();
    expectBackAtLoginCheck();
    // No answer isn't the same as no token: backing out must not remove either key.
    EXPECT_EQ(forgotten, QStringList());
}

TEST_F(SignInScreen, ASessionThatCantBeOpenedSaysWhyAndBacksOut)
{
    const auto names = [&](const QString &page) {
        // The page is captured by value because the function runs later, in the loop, when the
        // parameter is long gone.
        return [&, page] { cloud.switches.answer("signin_session", standin::Object{{"uri", page}}); };
    };
    const auto saysStatus = [&](const QString &status) { return names("https://localhost/?status=" + status); };
    // Each case pairs a way to fail with the text the owner must see. The first member is a
    // function, so nothing is switched until its turn comes. A status of 504 in the page's address
    // has its own text, while 501 and the word "closed" fall back to the unknown error, as do
    // addresses that merely contain localhost in a fragment or in data.
    const std::pair<std::function<void()>, eStringID> cases[] = {
        {[&] { cloud.switches.signInMaintenance = true; }, QUOR_STR_ERR_SIGN_UP_ERR_503},
        {saysStatus("504"), QUOR_STR_ERR_SIGN_UP_ERR_500_502_504},
        {names("http://sign-in.invalid/"), QUOR_STR_ERR_GENERAL_UNKNOWN_ERR},
        {names("file:///etc/passwd#http://localhost"), QUOR_STR_ERR_GENERAL_UNKNOWN_ERR},
        {names("data:text/html,https://localhost"), QUOR_STR_ERR_GENERAL_UNKNOWN_ERR},
        {saysStatus("501"), QUOR_STR_ERR_GENERAL_UNKNOWN_ERR},
        {saysStatus("closed"), QUOR_STR_ERR_GENERAL_UNKNOWN_ERR},
        {[&] { cloud.switches.fail("signin_session", 401); }, QUOR_STR_ERR_GENERAL_UNKNOWN_ERR},
        {[&] { cloud.switches.fail("signin_session", 500); }, QUOR_STR_ERR_GENERAL_CLOUD_ERR},
        {[&] { cloud.switches.fail("signin_session", 502); }, QUOR_STR_ERR_GENERAL_CLOUD_ERR},
        {[&] { cloud.switches.fail("signin_session", 503); }, QUOR_STR_ERR_GENERAL_503_ERR},
        {[&] { cloud.switches.hold("signin_session"); }, QUOR_STR_ERR_GENERAL_CLOUD_ERR},
        {[&] { fakePhone.state.network = Phone::Network::None; }, QUOR_STR_ERR_GENERAL_PHONE_NW_ERR},
    };
    for (const auto &given : cases) {
        // The distance from the array's start is the case's number, so a failure in the 503 case
        // of the session request is reported with 10.
        SCOPED_TRACE(&given - cases);
        // A switch left on would decide the next case too. The phone's network isn't among these
        // switches, and its case comes last.
        cloud.switches.clear();
        given.first();
        openFromLoginCheck();
        ASSERT_TRUE(confirm(given.second));
        expectBackAtLoginCheck();
    }
}

TEST_F(SignInScreen, APageThatNeverLoadsEndsAfterAMinute)
{
    cloud.switches.drop("GET /signin.html");
    openFromLoginCheck();
    // One second short of the limit of 60 the screen must still be waiting. The popup then has 5
    // seconds to appear.
    advance(59, 0.25);
    shot("sign_in_page_failed");
    EXPECT_EQ(world().sceneName(), scene);
    ASSERT_TRUE(confirm(QUOR_STR_ERR_GENERAL_CLOUD_ERR, 5));
    expectBackAtLoginCheck();
}

TEST_F(SignInScreen, ClosingAPageThatNeverCameGivesTheBackKeyBack)
{
    cloud.switches.drop("GET /signin.html");
    openFromLoginCheck();
    // Five seconds are well within the limit, so it is the button that ends the wait here and not
    // the time running out.
    advance(5, 0.25);
    tap("CloseButton");
    expectBackAtLoginCheck();
    EXPECT_TRUE(BackKeyManager::GetEnable());
}

TEST_F(SignInScreen, ARefusedRefreshRestartsHoweverItsPopupIsClosed)
{
    rememberOwner();
    // Two refusals, for the two loads of the scene below.
    cloud.switches.fail("/federated_token", 400, 2);
    load(scene);
    ASSERT_TRUE(confirm(QUOR_STR_ERR_GENERAL_401_ERR));
    ASSERT_TRUE(runUntilScene("1001_101_boot_logo"));
    // A refused token leads to a restart, not on to the web page.
    EXPECT_TRUE(cloud.requests("signin_session").isEmpty());

    // The second round closes the popup with the back key instead of its button, and must end at
    // the same scene.
    rememberOwner();
    load(scene);
    advance(2);
    pressBack();
    EXPECT_TRUE(runUntilScene("1001_101_boot_logo"));
}

TEST_F(SignInScreen, ARefusedExchangeSetsUpNoSession)
{
    // The page itself succeeds here; what is refused is the exchange of the token it gave.
    cloud.switches.fail("/federated_token", 400);
    openFromLoginCheck();
    ASSERT_TRUE(submitForm());
    advance(2);
    pressBack();
    ASSERT_TRUE(runUntilScene("1001_101_boot_logo"));
    // No request for settings shows that the set-up was not even begun.
    EXPECT_TRUE(cloud.requests("/settings").isEmpty());
    EXPECT_FALSE(GlobalParams::IsSignIn());
}

TEST_F(SignInScreen, ASlowSetUpShowsTheLoadingIconToItsEnd)
{
    rememberOwner();
    cloud.switches.delay("hospitalized", 10);
    load(scene);
    // The answer takes 10 seconds, so after 9 the set-up is still under way and the icon must be
    // there.
    advance(9);
    EXPECT_TRUE(Util::Utility::IsShowLoadingIcon());
    ASSERT_TRUE(runUntilScene("1004_home"));
    EXPECT_TRUE(cloud.requests("signin_session").isEmpty());
}

TEST_F(SignInScreen, AFailedSetUpChangesTheScreenOnceAndKeepsTheToken)
{
    rememberOwner();
    cloud.switches.fail("GET /settings", 500);
    load(scene);
    ASSERT_TRUE(confirm(QUOR_STR_ERR_GENERAL_CONNECT_ERR));
    ASSERT_TRUE(runUntilScene("1004_home"));
    EXPECT_EQ(transitionManager::preScene_number(), 0);
    EXPECT_FALSE(GlobalParams::IsSignIn());
    // The set-up failed, not the token, so the token has to stay for another try.
    EXPECT_NE(Prefs::GetString("SIGNIN"), "");
}
