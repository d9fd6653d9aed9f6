/*
 * Runs the boot logo against a simulated phone and cloud and checks where it leads the owner. A
 * test first lays down what earlier runs left (settings, a remembered owner) and which requests
 * fail or hang, then loads a scene and lets the test clock run until a popup or another scene
 * appears. The faults have to be set before the scene is loaded, because its requests start right
 * away. Several tests also check what survives a failure, above all the stored token under SIGNIN.
 */
#include "owner/boot/boot_logo.h"
#include "owner/links/deep_link_manager.h"
#include "owner/session/region_change.h"
#include "owner/session/testing/session_fixture.h"
#include "server/tokens/token_manager.h"
#include "standin/services/cloud_services.h"
#include "ui/navigation/scene_table.h"
#include "ui/navigation/transition_manager.h"
#include "ui/testing/empty_screens.h"

using enum eStringID;
using Logo = quor_1001_boot_logo_SceneManager;

class BootLogo : public SessionTest {
public:
    BootLogo() { emptyScreens(*this, {Screens::PushedNews}); }

    // Enters at the logo itself. Tests that load 1000_bootup instead go through the boot scene
    // first.
    void start() { load("1001_101_boot_logo"); }
    QString nextScene()
    {
        // A timeout is recorded without ending the test. The logo's own name is then returned, so
        // the caller's comparison fails as well.
        EXPECT_TRUE(runUntil([] { return world().sceneName() != "1001_101_boot_logo"; }));
        return world().sceneName();
    }
};

TEST_F(BootLogo, SendsTheOwnerToTheFirstScreenThatIsStillOpen)
{
    // A screen number is the scene's digits run together: 1001117 is 1001_117_user_region. New
    // terms are asked for when neither the accepted nor the pending version matches the latest:
    // 1.0.1 and 1.0.2 against 1.0.3 give 1001116. An empty latest version asks for nothing. With
    // no version stored, 1.0.0 counts as agreed to but 1.0.1 does not. Parts compare as numbers,
    // so 1.02 equals 1.2, yet 1.0 differs from 1.0.0.
    const struct {
        QStringList done;
        QString accepted, pending, latest;
        int screen;
    } cases[] = {
        {{}, "", "", "1.0.0", 1001117},
        {{"UserRegion"}, "", "", "1.0.1", 1001104},
        {{"TermsOfUse_Agree"}, "", "", "1.0.0", 1001105}, // From before there were regions.
        {{"TermsOfUse_Agree", "DispLoginCheck"}, "", "", "1.0.0", 1001105},
        {{"TermsOfUse_Agree", "DispAppInstrScene"}, "", "", "1.0.0", 1001107},
        {{"TermsOfUse_Agree", "DispAppInstrScene", "DispLoginCheck"}, "", "", "1.0.0", 1001103},
        {{"TermsOfUse_Agree", "DispAppInstrScene", "DispLoginCheck"}, "", "", "1.0.1", 1001116},
        {{"TermsOfUse_Agree"}, "", "1.0.1", "1.0.1", 1001105},
        {{"TermsOfUse_Agree"}, "1.0.1", "", "1.0.1", 1001105},
        {{"TermsOfUse_Agree"}, "1.0.1", "1.0.2", "1.0.3", 1001116},
        {{"TermsOfUse_Agree"}, "1.0.1", "", "", 1001105},
        {{"TermsOfUse_Agree"}, "1.0", "", "1.0.0", 1001116},
        {{"TermsOfUse_Agree"}, "1.02", "", "1.2", 1001105},
        {{"TermsOfUse_Agree"}, "1.2-a", "", "1.2-b", 1001116},
        {{"TermsOfUse_Agree"}, "spring", "", "spring", 1001105},
    };
    for (const auto &given : cases) {
        // The done keys of the preceding case must go too: the eighth case follows two that set
        // DispAppInstrScene and still expects the instructions, 1001105.
        UserRegion::ResetRegion();
        for (const QString &key : given.done)
            Prefs::SetBool(key, true);
        // An empty accepted version leaves the key unwritten, which stands for an owner from
        // before versions were stored. The pending one is written for every case, so no earlier
        // value lingers.
        if (!given.accepted.isEmpty())
            Prefs::SetString("AgreeEulaVersion", given.accepted);
        Prefs::SetString("ProcessingEulaVersion", given.pending);
        EXPECT_EQ(Logo::GetNextSceneId(given.latest), given.screen) << "case " << &given - cases;
    }
}

TEST_F(BootLogo, StaysItsTimeOnAFirstStartAndDropsALinkForTheScreenReader)
{
    // With the screen reader running, the book link set below must be gone by the next screen. The
    // second flag must be cleared on the way.
    app().isTalkBackRunning = app().needAppUpdateCheck = true;
    DeepLinkManager::Instance().BookId = "moon";
    start();
    const double began = clock.now();
    EXPECT_EQ(nextScene(), "1001_117_user_region");
    EXPECT_NEAR(clock.now() - began, 2.2, 0.1);
    EXPECT_FALSE(DeepLinkManager::Instance().IsAnyRegistered());
    EXPECT_FALSE(app().needAppUpdateCheck);
}

TEST_F(BootLogo, AnOpenedPushLeadsASignedInOwnerToItsNews)
{
    rememberOwner();
    load("1000_bootup");
    ASSERT_TRUE(runUntilScene("1004_home"));
    advance(3);

    // Sent with false as its last argument, the push must leave the owner at home. The three
    // seconds give a wrong change of scene time to show.
    ASSERT_EQ(standin::sendPush(cloud, Cloud::ownerId, {{"messageId", "ignored"}}, false), 1);
    advance(3);
    EXPECT_EQ(world().sceneName(), "1004_home");

    standin::sendPush(cloud, Cloud::ownerId, {{"messageId", "report-1"}, {"cdid", Cloud::robotId}}, true);
    ASSERT_TRUE(runUntilScene("1070_push_notification_news"));
    EXPECT_EQ(app().cuid(), Cloud::ownerId);
    EXPECT_EQ(DeepLinkManager::Instance().News, (DeepLinkManager::NewsData{"report-1", Cloud::robotId}));
}

TEST_F(BootLogo, ASecurityLinkFindsTheRobotInHospitalHoweverLateItComes)
{
    // The link arrives right at the start, once the profile has been requested, or when the logo
    // is already being left. Each must still end at the robot choice.
    const std::function<bool()> moments[] = {[] { return true; },
                                             [this] { return !cloud.requests("GET /settings").isEmpty(); },
                                             transitionManager::isLeaving};
    cloud.data("robots/mivo-1/hospitalized").set(true);
    for (const auto &isTime : moments) {
        restartApp();
        emptyScreens(*this, {Screens::Home, Screens::ChooseWatchRobot, Screens::RemoteConsole});
        rememberOwner();
        Prefs::SetBool("FirstHontaiAddPopup", true);
        Prefs::SetBool("FirstSetupPopup", true);
        // The second moment waits for a GET /settings request, and one kept from the preceding
        // round would fulfil it too early.
        cloud.forgetRequests();
        DeepLinkManager::Instance(); // It hears of the return from the first screen on.
        start();
        ASSERT_TRUE(runUntil(isTime));
        // The link is laid down while the app is in the background, so that it is found on the
        // return, as when a link is opened over a running app.
        world().setInBackground(true);
        fakePhone.state.launch = {.link = "https://m.example/#brovan/"};
        world().setInBackground(false);
        EXPECT_EQ(nextScene(), SceneRoute::of(Screens::ChooseWatchRobot)->scene) << &isTime - moments;
    }
}

TEST_F(BootLogo, AnUnreadableProfileIsNotTakenForNone)
{
    rememberOwner();
    // The answer arrives but can't be parsed. It must raise an error instead of passing for an
    // owner without a name, who would be sent to the profile screen.
    cloud.switches.answer("GET /settings", Response("<html>", "text/html"));
    start();
    EXPECT_TRUE(confirm(QUOR_STR_ERR_GENERAL_CONNECT_ERR, 5));
}

TEST_F(BootLogo, APushOpenedOverTheLostSessionLeadsToTheSignIn)
{
    signInOwner();
    loadQml("import Mivo.Ui; AppScene {}");
    // The 400 refuses the refresh for good, so the session is lost and the popup appears. It is
    // left unconfirmed: the push itself has to lead on to the sign-in.
    cloud.switches.fail("/federated_token", 400);
    tasks().run(quorAPITokenManager::Instance().updateToken());
    ASSERT_TRUE(runUntil([&] { return isOnScreen(textOf(QUOR_STR_ERR_GENERAL_401_ERR)); }));
    DeepLinkManager::Instance().ReceiveNews(R"({"messageId": "n1"})");
    EXPECT_TRUE(runUntilScene("1001_103_boot_signin"));
}

TEST_F(BootLogo, SignsAReturningOwnerInWithoutWaiting)
{
    rememberOwner();
    Prefs::SetBool("SignUpMode", true);
    load("1000_bootup");
    ASSERT_TRUE(runUntilScene("1004_home"));
    // The whole way from the boot scene to home has to take less than the 2.2 seconds that the
    // logo otherwise stays.
    EXPECT_LT(clock.now(), Logo::totalWaitingTime);
    EXPECT_EQ(app().userSetting.name, "Hana");
    EXPECT_EQ(app().RobotInfoList().size(), 2);
    EXPECT_EQ(Prefs::GetString("FCMcuid"), Cloud::ownerId);
    EXPECT_FALSE(Prefs::HasKey("SignUpMode"));
    // The token itself must not show up in the log.
    EXPECT_FALSE(hasLogged(Prefs::GetString("SIGNIN")));
}

TEST_F(BootLogo, NewTermsAreAcceptedAndReachTheServerWithoutAWebPage)
{
    rememberOwner();
    cloud.data("eula/version").set("1.1.0");
    start();
    ASSERT_EQ(nextScene(), "1001_116_user_agreement_check");
    // The tap stores 1.1.0 as the pending version. The way home must then hand it to the server,
    // and no signin_session request may be made for it.
    tap("AgreeButton");
    ASSERT_TRUE(runUntilScene("1004_home"));
    EXPECT_EQ(cloud.data("owner/eulaAgreement/version").text(), "1.1.0");
    EXPECT_TRUE(cloud.requests("signin_session").isEmpty());
}

TEST_F(BootLogo, ARefusedRefreshSaysSoAndLeadsToTheSignIn)
{
    rememberOwner();
    cloud.tokens().expire(Tokens::Refresh);
    cloud.switches.hold("signin_session");
    start();
    ASSERT_TRUE(confirm(QUOR_STR_ERR_GENERAL_401_ERR));
    EXPECT_EQ(nextScene(), "1001_103_boot_signin");
    // A refused refresh token is useless and is erased, whereas a server's fault leaves it in
    // place for a later try.
    EXPECT_EQ(Prefs::GetString("SIGNIN"), "");
}

TEST_F(BootLogo, ARefreshThatDoesntGetThroughIsAServersFaultAndIsTriedAnew)
{
    rememberOwner();
    cloud.switches.fail("/federated_token", 503);
    start();
    ASSERT_TRUE(runUntil([&] { return isOnScreen(textOf(QUOR_STR_ERR_GENERAL_CLOUD_ERR)); }));
    // The fault is lifted before the popup is confirmed, because the confirmation sets off the new
    // attempt.
    cloud.switches.clear();
    ASSERT_TRUE(confirm(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    ASSERT_TRUE(runUntilScene("1004_home"));
    EXPECT_TRUE(GlobalParams::IsSignIn());
}

TEST_F(BootLogo, AfterASecondVainRefreshTheOwnerIsHomeSignedOutAndHasReadOfItOnce)
{
    rememberOwner();
    cloud.switches.fail("/federated_token", 503);
    start();
    ASSERT_TRUE(confirm(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    EXPECT_EQ(nextScene(), "1004_home");
    // Leaves time for a second popup or a late change of scene, which the checks below would
    // catch.
    advance(5);
    EXPECT_EQ(world().sceneName(), "1004_home");
    EXPECT_FALSE(GlobalParams::IsSignIn());
    EXPECT_NE(Prefs::GetString("SIGNIN"), "");
    // Two refreshes fail, but the owner is told just once.
    EXPECT_EQ(logLines().filter("show error_popup").size(), 1);
}

TEST_F(BootLogo, ANewOwnerWhoIsRefusedIsNotAskedToSignInAgain)
{
    // No owner is remembered here, so there is no token to renew. The 401 must end in the
    // connection error without a request for a new token.
    cloud.switches.fail("/applications/version", 401);
    start();
    ASSERT_TRUE(confirm(QUOR_STR_ERR_TITLE_CONNECT_ERR, 5));
    EXPECT_TRUE(cloud.requests("/federated_token").isEmpty());
}

TEST_F(BootLogo, WithoutTheVersionsItSaysSoAndEndsAndKeepsTheToken)
{
    // No network, no answer, a refusal, and a server fault on the terms alone: each has to end the
    // same way.
    const std::function<void()> troubles[] = {
        [&] { fakePhone.state.network = Phone::Network::None; },
        [&] { cloud.switches.hold("/applications/version"); },
        [&] { cloud.switches.fail("/applications/version", 401); },
        [&] { cloud.switches.fail("/eula/latest", 503); },
    };
    for (const auto &trouble : troubles) {
        SCOPED_TRACE(&trouble - troubles);
        restartApp();
        rememberOwner();
        // The faults and the quit flag of the preceding round are undone by hand before the next
        // trouble is set.
        cloud.switches.clear();
        fakePhone.state.network = Phone::Network::Wifi;
        fakePhone.asked.quit = false;
        trouble();
        start();
        ASSERT_TRUE(confirm(QUOR_STR_ERR_TITLE_CONNECT_ERR));
        // Confirming the popup doesn't quit at once; the request to quit comes within the next
        // three seconds.
        EXPECT_FALSE(fakePhone.asked.quit);
        advance(3);
        EXPECT_TRUE(fakePhone.asked.quit);
        EXPECT_EQ(world().sceneName(), "1001_101_boot_logo");
        EXPECT_NE(Prefs::GetString("SIGNIN"), "");
    }
}

TEST_F(BootLogo, OnePassingFaultOfEachRequestCostsOnlyTime)
{
    rememberOwner();
    for (const char *request :
         {"/applications/version", "/eula/latest", "/federated_token", "GET /settings", "userRobots"})
        cloud.switches.fail(request, 503, 1);
    start();
    ASSERT_TRUE(runUntilScene("1004_home"));
    EXPECT_TRUE(GlobalParams::IsSignIn());
    EXPECT_TRUE(app().HasAnyRobot());
}

TEST_F(BootLogo, OneAnswerWithoutTheTermsVersionCostsOnlyTime)
{
    rememberOwner();
    // A null version in an otherwise good answer has to be handled like a passing fault and asked
    // for again.
    cloud.switches.answer("/eula/latest", standin::Object{{"version", QJsonValue::Null}}, 1);
    start();
    EXPECT_EQ(nextScene(), "1004_home");
}

TEST_F(BootLogo, AnOwnerWithoutANameOrRobotsIsAskedForOnce)
{
    rememberOwner();
    cloud.switches.answer("GET /settings", standin::Object{{"setting", standin::Object{{"locale", "ja"}}}});
    const standin::Object noRobots{{"response", standin::Object{{"result", "SUCCESS"}}}, {"body", QJsonValue::Null}};
    cloud.switches.answer("userRobots", standin::Object{{"data", standin::Object{{"userRobots", noRobots}}}});
    start();
    EXPECT_EQ(nextScene(), "1054_userprofile");
    // Missing data in a successful answer is a valid result. A count of two would mean that it was
    // mistaken for a failure and repeated.
    EXPECT_EQ(cloud.requests("GET /settings").size(), 1);
    EXPECT_EQ(cloud.requests("userRobots").size(), 1);
}

TEST_F(BootLogo, AFailedSetUpSaysSoAndGoesHomeSignedOutWithTheTokenKept)
{
    rememberOwner();
    cloud.switches.fail("GET /settings", 503);
    start();
    ASSERT_TRUE(confirm(QUOR_STR_ERR_GENERAL_CONNECT_ERR));
    EXPECT_EQ(nextScene(), "1004_home");
    advance(5);
    EXPECT_EQ(world().sceneName(), "1004_home");
    // The token was accepted, but without the profile the owner doesn't count as signed in. The
    // kept token lets a later start try again.
    EXPECT_FALSE(GlobalParams::IsSignIn());
    EXPECT_NE(Prefs::GetString("SIGNIN"), "");
}

TEST_F(BootLogo, ASessionLostDuringTheSetUpRestartsOnce)
{
    rememberOwner();
    cloud.switches.fail("GET /settings", 401);
    cloud.switches.hold("signin_session");
    start();
    // The first refresh has to succeed, so that the session is lost during the set-up and not
    // before it. Only then is the next refresh made to fail.
    ASSERT_TRUE(runUntil([&] { return GlobalParams::IsSignIn(); }));
    cloud.switches.fail("/federated_token", 400);
    ASSERT_TRUE(confirm(QUOR_STR_ERR_GENERAL_401_ERR));
    EXPECT_EQ(nextScene(), "1001_103_boot_signin");
    EXPECT_FALSE(app().HasAnyRobot());
}

TEST_F(BootLogo, ASlowStartShowsMovingDotsUntilAnErrorDoes)
{
    cloud.switches.hold("/eula/latest");
    start();
    advance(2.9);
    EXPECT_FALSE(isOnScreen("Loading"));
    // Now at 3.2 seconds, just past the 3 after which the text appears. The checks follow at steps
    // of 0.4 seconds, one dot more each time, and the fifth finds the row empty again.
    advance(0.3);
    for (const char *dots : {"", ".", "..", "...", ""}) {
        EXPECT_TRUE(isOnScreen("Loading"));
        EXPECT_EQ(object("loadingPeriod")->property("text"), dots);
        advance(0.4);
    }
    shot("logo_slow");
    advance(20);
    shot("logo_error");
    EXPECT_FALSE(isOnScreen("Loading"));
}
