#include "core/files/text_encoding.h"
#include "core/prefs/player_pref_manager.h"
#include "core/region/web_pages.h"
#include "core/state/global_params.h"
#include "engine/support/config.h"
#include "owner/session/region_change.h"
#include "owner/session/session_helpers.h"
#include "server/queue/api_const.h"
#include "standin/testing/cloud_fixture.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/navigation/transition_manager.h"
#include "ui/screen/input_block.h"
#include "ui/testing/empty_screens.h"
#include "ui/testing/language.h"
#include "ui/web/platform_web_view.h"
#include "ui/web/testing/loads_web_engine.h"
#include "ui/web/web_view.h"
#include "ui/web/web_view_popup.h"
#include "ui/web/web_view_ui_plugin.h"

#include <QAccessible>
#include <QJsonArray>
#include <QTest>

namespace {

class WebPages : public CloudTest {
public:
    WebPages()
    {
        emptyScreens(*this, {Screens::RobotSettings});
        openScreen();
    }

    // Apart from the constructor, because tests that restart the app have to load the scene again.
    void openScreen()
    {
        loadQml("import Mivo.Ui; AppScene { QuorWebView { objectName: 'webView_Manager' } WebviewPopup_Canvas {} }");
    }

    quor_WebView &view() { return component<quor_WebView>("webView_Manager"); }
    WebviewPopup_Manager &popup() { return component<WebviewPopup_Manager>("WebviewPopup_Canvas"); }
    static QString host()
    {
        return Util::Utility::GetDomainFromUrl(quorAPIConst::addressOf(quorAPIConst::QUOR_SERVER));
    }

    void serve(const QString &path, const QByteArray &html)
    {
        cloud.switches.answer("GET " + path, Response(html, "text/html"));
    }

    void show(const QString &address)
    {
        // Show() is ignored while the popup is open. Hide() also destroys the old web view, so the
        // page starts in a new one.
        popup().Hide();
        popup().Show(address, "Page", address.startsWith("http"));
        advance(0.2);
    }

    // What a page sets off by itself is nothing that the test's clock would wait for.
    [[nodiscard]] bool pageDoes(const QString &script, const std::function<bool()> &outcome)
    {
        view().EvaluateJavaScript(script);
        const bool happened = QTest::qWaitFor(outcome, 20'000);
        // Gives the app time on its own clock to act on the outcome before the caller checks it.
        advance(0.2);
        return happened;
    }

    void drawnShot(const QString &name)
    {
        // The engine draws in real time, so the wait is spent only when pictures are wanted.
        if (qEnvironmentVariableIsSet("MIVO_SHOTS"))
            QTest::qWait(1000);
        shot(name);
    }

    QString cookiesSent()
    {
        // Looks at the header of a fresh request, so the test sees what is really sent and not
        // what the profile claims to hold. No cookies give an empty string.
        show(host() + "/site/check");
        return cloud.requests("GET /site/check").last().headers["cookie"];
    }
};

} // namespace

TEST_F(WebPages, TheSignInPageEndsWithItsTokenWhichReachesNoLog)
{
    view().CreateWebView();
    view().LoadingOn(true);
    view().Open(host() + "/auth/v1/signin.html?ssid=s1", nullptr);
    // Checked before the clock moves, when the load has been asked for but the page must not show
    // yet.
    EXPECT_FALSE(view().IsLoaded() || view().webViewObject()->isVisible());
    advance(0.2);
    EXPECT_TRUE(view().IsLoaded() && view().webViewObject()->isVisible());
    // LoadingOn(true) also blocked the input, so the finished page has to lift both.
    EXPECT_FALSE(Util::Utility::IsShowLoadingIcon() || UIDisabledManager::Enable());
    EXPECT_EQ(cloud.requests("GET /signin.html").last().headers["user-agent"], "My mivo/Android");
    drawnShot("web_sign_in");

    ASSERT_TRUE(pageDoes("document.getElementById('submit').click()", [&] { return !view().tokenPass.isEmpty(); }));
    // tokenPass holds the whole address, of which only the part after "signin_token=" is the token
    // to look for in the log.
    const QString token = view().tokenPass.reveal().section("signin_token=", 1);
    EXPECT_FALSE(token.isEmpty() || hasLogged(token));

    // Has both "%2B" and a bare "+", which careless decoding would make alike. The address must
    // therefore come through unchanged, character for character.
    const QString encoded = "about:blank?signin_token=a%2B&b+c%3D&x=%25";
    view().tokenPass = {};
    // Carries a token but does not begin with the sign-in redirect address, so it must not be
    // taken.
    view().Open(host() + "/site/a?signin_token=wrong", nullptr);
    step();
    EXPECT_TRUE(view().IsLoaded() && view().tokenPass.isEmpty());
    ASSERT_TRUE(pageDoes("location.href = '" + encoded + "'", [&] { return !view().tokenPass.isEmpty(); }));
    EXPECT_EQ(view().tokenPass.reveal(), encoded);

    view().Close();
    // Time for the blank page to finish, which must not bring the closed view back.
    advance(0.2);
    EXPECT_FALSE(view().webViewObject()->isVisible());
}

TEST_F(WebPages, ABlockedAddressGoesToTheBrowserAndThePageStays)
{
    const QString blocked = host() + "/site/outside";
    Config::set("web.blockList", QJsonArray{blocked.section("://", 1)});
    show(blocked);
    EXPECT_EQ(fakePhone.asked.browserPages, QList<QUrl>{blocked});
    // Open() put the ring up, and no page will finish to take it down, so the blocked load has to
    // end the wait as well.
    EXPECT_FALSE(Util::Utility::IsShowLoadingIcon());

    show(host() + "/site/inside");
    // This time the page itself leads there, with a query added that the entry must still cover.
    // The earlier visit makes this the second browser page.
    ASSERT_TRUE(
        pageDoes("location.href = '/site/outside?a'", [&] { return fakePhone.asked.browserPages.size() == 2; }));
    EXPECT_TRUE(view().IsLoaded());
    EXPECT_EQ(view().currentUrl, host() + "/site/inside");
    EXPECT_TRUE(cloud.requests("GET /site/outside").isEmpty());
}

TEST_F(WebPages, AnErrorStatusIsAPageAndNoAnswerIsAnErrorThatCanBeRetried)
{
    // The server does answer here, so its error page is shown as it is and no retry is offered.
    cloud.switches.fail("GET /site/gone", 404);
    show(host() + "/site/gone");
    EXPECT_TRUE(view().IsLoaded());
    EXPECT_FALSE(item("RetryButton")->isVisible());

    // The connection gives no answer at all, so there is no page to show and the retry button
    // takes its place.
    cloud.switches.drop("GET /site/flaky");
    show(host() + "/site/flaky");
    drawnShot("web_error");
    EXPECT_FALSE(view().IsLoaded() || Util::Utility::IsShowLoadingIcon());
    cloud.switches.clear();
    tap("RetryButton");
    step();
    EXPECT_TRUE(view().IsLoaded());
    EXPECT_FALSE(item("RetryButton")->isVisible());
}

TEST_F(WebPages, ThePopupGoesBackThroughItsPagesAndPassesTheBackKeyOn)
{
    // The link covers the page from 70% of its height down to the bottom, across the full width,
    // so the tap needs no exact aim.
    serve("/site/first", "<a href='second' style='position: fixed; inset: 70% 0 0'>On</a>");
    int closed = 0, backs = 0;
    popup().Show(host() + "/site/first", "Store", true, [&] { ++closed; });
    // Ignored because the popup is open: title and page stay those of the first call, and so does
    // its callback.
    popup().Show(host() + "/site/ignored", "Other", true);
    advance(0.2);
    EXPECT_TRUE(isOnScreen("Store") && isOnScreen(host()));
    // The test cloud speaks plain http, and the first page has nothing to go back to.
    EXPECT_FALSE(item("SecureMark")->isVisible() || item("BackButton")->isVisible());

    // A page takes no taps until the engine has drawn it.
    const auto isOnSecondPage = [&] { return view().currentUrl.endsWith("second"); };
    // Taps again every half second, at most 20 times, so about ten seconds in all.
    for (int tries = 0; tries < 20 && !QTest::qWaitFor(isOnSecondPage, 500); ++tries)
        tapAt({380, 650});
    ASSERT_TRUE(isOnSecondPage());
    step();
    drawnShot("web_popup");
    // The popup has no back-key entry of its own, so the press must reach this one and not be
    // swallowed by the page.
    BackKeyManager::BackKeySetAction(1, [&] { ++backs; });
    pressBack();
    EXPECT_EQ(backs, 1);
    tap("BackButton");
    EXPECT_TRUE(QTest::qWaitFor([&] { return view().currentUrl == host() + "/site/first"; }, 20'000));

    // The signal is raised by hand, so no such site is needed. The host begins with "https" but
    // the scheme is http, which must not earn the mark.
    view().webViewObject()->addressChanged(QUrl("http://https.example/"));
    step();
    EXPECT_FALSE(item("SecureMark")->isVisible());
    // What stands before the "@" is a user name. The bar has to drop it and name the host, "evil".
    view().webViewObject()->addressChanged(QUrl("https://good@evil/"));
    step();
    EXPECT_TRUE(item("SecureMark")->isVisible() && isOnScreen("https://evil"));

    tap("CloseButton");
    EXPECT_FALSE(popup().IsOpne() || world().find("quor_webViewObject"));
    show(quor_WebView::URL_LICENSE_INFO);
    popup().Hide();
    // The licence page was shown without a callback and ended by Hide(), so the count stays at the
    // one from the close button.
    EXPECT_EQ(closed, 1);
}

TEST_F(WebPages, TheBarNamesAPageThatNeverFinishes)
{
    serve("/site/trap", "<input><img src='never'>");
    // The held picture keeps the page from finishing, although its address is already the one in
    // the view.
    cloud.switches.hold("GET /site/never");
    show(host() + "/site/first");
    // The same server under another name, so that the bar's change from one host to the other can
    // be seen.
    const QString otherHost = host().replace("127.0.0.1", "localhost");
    view().EvaluateJavaScript("location.href = '" + otherHost + "/site/trap'");
    EXPECT_TRUE(QTest::qWaitFor([&] { return view().GetTargetWebsiteDomain() == otherHost; }, 20'000));
    EXPECT_FALSE(view().IsLoaded());
}

TEST_F(WebPages, NobodyWaitsForeverForAPage)
{
    serve("/site/gallery", "<p>Hello<img src='never'>");
    cloud.switches.hold("GET /site/never");
    cloud.switches.hold("GET /site/silent");
    // The gallery's text arrives and only its picture is missing, so it ends up shown and
    // readable. The silent address sends nothing, so it ends as an error with a retry.
    for (const auto &[path, isThere] : {std::pair{"/site/gallery", true}, {"/site/silent", false}}) {
        show(host() + path);
        if (isThere)
            ASSERT_TRUE(QTest::qWaitFor([&] { return view().webViewObject()->progress > 0; }, 20'000));
        EXPECT_FALSE(view().webViewObject()->isVisible());
        // Just past the 60 seconds of endWait(), in steps of a tenth.
        advance(61, 0.1);
        EXPECT_TRUE(view().webViewObject()->isVisible()) << path;
        EXPECT_FALSE(Util::Utility::IsShowLoadingIcon());
        EXPECT_EQ(item("RetryButton")->isVisible(), !isThere) << path;
        EXPECT_EQ(*popup().isReadable, isThere) << path;
    }
    tap("RetryButton");
    // The request is still held, so the retry waits afresh: the button is gone after a second and
    // back when another minute has passed.
    advance(1);
    EXPECT_FALSE(item("RetryButton")->isVisible());
    advance(61, 0.1);
    ASSERT_TRUE(item("RetryButton")->isVisible());
    cloud.switches.clear();
    tap("RetryButton");
    step();
    EXPECT_TRUE(view().IsLoaded());
}

TEST_F(WebPages, NoAddressFromOutsideLeadsToTheAppsOwnFiles)
{
    show(host() + "/site/first");
    const QString ownPage = "qrc:/Mivo/Ui/web/pages/en/lInfo/LicenseInfo.html";
    EXPECT_FALSE(view().webViewObject()->mayNavigate(ownPage, true));
    EXPECT_FALSE(view().webViewObject()->mayNavigate(ownPage, false));
    expectWarning("not found or is empty"); // Among the packaged pages.
    show("file:///etc/hostname#http://");
    EXPECT_FALSE(view().IsLoaded());
}

TEST_F(WebPages, APagesQuestionIsAskedInTheAppsDialog)
{
    speakEnglish();
    show(host() + "/site/first");
    // Both calls halt the script until they are answered. OK makes confirm() return true, which
    // becomes the relative address "true" and so ends currentUrl in "/true".
    view().EvaluateJavaScript("alert('Hello'); location.href = confirm('Sure?')");
    for (const char *words : {"Hello", "Sure?"}) {
        // The dialog needs the app's clock and the page needs real time, so each poll also takes a
        // step.
        ASSERT_TRUE(QTest::qWaitFor([&] { return step(), isOnScreen(words); }, 20'000));
        advance(0.4);
        tapText("OK");
        advance(0.4);
    }
    EXPECT_TRUE(QTest::qWaitFor([&] { return view().currentUrl.endsWith("/true"); }, 20'000));
}

TEST_F(WebPages, BackAfterAJumpWithinThePageLeavesNothingLoading)
{
    // A jump to an anchor adds to the history without loading a document, and so does the way
    // back. The view must not be left waiting for a finish.
    serve("/site/first", "<a href='#end' style='position: fixed; inset: 70% 0 0'>On</a>");
    show(host() + "/site/first");
    PlatformWebView &page = *view().webViewObject();
    for (int tries = 0; tries < 40 && !QTest::qWaitFor([&] { return view().CanGoBack(); }, 500); ++tries)
        tapAt({380, 650});
    ASSERT_TRUE(QTest::qWaitFor([&] { return page.shownAddress->endsWith("#end"); }, 20'000));
    view().GoBack();
    EXPECT_TRUE(QTest::qWaitFor([&] { return page.shownAddress->endsWith("first") && !page.isLoading; }, 20'000));
}

TEST_F(WebPages, TabGoesFromThePopupIntoThePageAndOnThroughItsFields)
{
    // Focus on the second field leads to another page, which shows from outside that Tab got past
    // the first one.
    serve("/site/form", "<input><input onfocus=\"location.href = 'second'\">");
    show(host() + "/site/form");
    press(Qt::Key_Tab);
    EXPECT_TRUE(item("CloseButton")->hasActiveFocus());
    // A page takes no keys until the engine has drawn it.
    const auto isOnSecondPage = [&] { return view().currentUrl.endsWith("second"); };
    for (int tries = 0; tries < 40 && !QTest::qWaitFor(isOnSecondPage, 500); ++tries)
        press(Qt::Key_Tab);
    EXPECT_TRUE(isOnSecondPage());
}

TEST_F(WebPages, PackagedPagesComeInThePhonesLanguage)
{
    // French stands for the languages without a folder of their own, which fall back to English.
    for (const auto &[language, folder] : {std::pair{QLocale::French, "en/"}, {QLocale::Japanese, "jp/"}}) {
        fakePhone.state.locale = QLocale(language);
        for (const QString page : {quor_WebView::URL_LICENSE_INFO, URL::OSS_LICENSE_ANDROID}) {
            show(page);
            EXPECT_TRUE(view().IsLoaded());
            EXPECT_EQ(view().currentUrl, "file:///android_asset/" + (folder + page));
            // The licence page in English gives "web_en_tml": two letters of the folder and the
            // last three of the page.
            drawnShot("web_" + QString(folder).left(2) + '_' + page.right(3));
        }
    }
}

TEST_F(WebPages, ASiteIsToldTheOwnersLanguage)
{
    for (const QString tag : {"en-US", "ja-JP"}) {
        restartApp();
        tag == "ja-JP" ? speakJapanese() : speakEnglish();
        openScreen();
        show(host() + "/site/greeting");
        // The first entry of the list is the preferred one: "ja-JP,ja;q=0.9" would give "ja-JP".
        EXPECT_EQ(cloud.requests("GET /site/greeting").last().headers["accept-language"].section(',', 0, 0), tag);
    }
}

TEST_F(WebPages, CookiesOutliveTheViewAndTheRunButNotASignOut)
{
    serve("/site/set", "<script>document.cookie = 'sid=1'</script>");
    show(host() + "/site/set");
    EXPECT_EQ(cookiesSent(), "sid=1");
    // The engine writes them out on a thread of its own, which a real restart would have waited for.
    const auto nextRunSendsThem = [&] {
        restartApp();
        QTest::qWait(500);
        openScreen();
        return cookiesSent() == "sid=1";
    };
    // Each failed poll restarts the app once more, until the cookie has been written out.
    EXPECT_TRUE(QTest::qWaitFor(nextRunSendsThem, 20'000));

    // The two systems lie on either side of the limit: 13 only notes the clearing, 14 does it at
    // the sign-out.
    for (const auto &[system, isDeferred] :
         {std::pair{"Android OS 13 / API-33", true}, {"Android OS 14 / API-34", false}}) {
        fakePhone.state.operatingSystem = system;
        show(host() + "/site/set");
        Util::Utility::SignOut(true);
        EXPECT_EQ(PlayerPref_Manager::GetBool("ClearCookies"), isDeferred);
        // Opening this page runs Init(), which carries out a noted clearing before the request
        // goes out. So the cookie is gone on both systems, and the note with it.
        EXPECT_EQ(cookiesSent(), "");
        EXPECT_FALSE(PlayerPref_Manager::GetBool("ClearCookies"));
    }
}

TEST_F(WebPages, TheRouterOpensTheStoreAndTheContractPage)
{
    Util::Utility::GoToScene(1025);
    advance(0.3);
    EXPECT_EQ(view().currentUrl, URL::MIVO_STORE());
    pressBack();
    EXPECT_FALSE(popup().IsOpne());

    Util::Utility::GoToScene(1029);
    advance(0.3);
    EXPECT_EQ(view().currentUrl, URL::URL_CONTRACT_INFO());
    // Leaves the contract page for another scene. The view must be gone before the clock moves.
    Util::Utility::GoToScene(1026);
    EXPECT_EQ(view().webViewObject(), nullptr); // At the request, not only with the scene.
    advance(0.3);
    Util::Utility::GoToScene(1029);
    advance(0.3);
    tap("CloseButton");
    advance(0.3);
    EXPECT_TRUE(world().sceneName().startsWith("1026"));
}

TEST_F(WebPages, AScreenReaderGetsAStandInForEachVisibleButton)
{
    const QString screen = "import Mivo.Ui; Item { Button { objectName: 'B'; text: 'Back'; x: 100; y: 200;"
                           "onClicked: visible = false; WebViewUIButton {} } }";
    loadQml(screen);
    EXPECT_EQ(world().find("StandInButton"), nullptr);

    app().isTalkBackRunning = true;
    // Has an effect only with the reader's flag set, so the order of these two lines matters.
    WebViewUIPlugin::nativeViewOpened();
    loadQml(screen);
    EXPECT_EQ(centreOf(item("StandInButton")), centreOf(item("B")));
    QAccessibleInterface *standIn = QAccessible::queryAccessibleInterface(object("StandInButton"));
    EXPECT_EQ(standIn->text(QAccessible::Name), "Back");
    standIn->actionInterface()->doAction(QAccessibleActionInterface::pressAction());
    step();
    EXPECT_EQ(world().find("StandInButton"), nullptr);
}

TEST_F(WebPages, TheLegalLinksAreThoseOfTheRegion)
{
    speakEnglish();
    for (const UserRegion::Region region : {UserRegion::JP, UserRegion::US}) {
        // The region decides the wording and not the language, which stays English in both rounds.
        UserRegion::ChangeRegion(region);
        loadQml("import Mivo.Ui; AppScene { EulaLinks { x: 48; y: 48; width: 714 } }");
        EXPECT_EQ(isOnScreen("Software Terms"), region == UserRegion::JP);
        EXPECT_EQ(isOnScreen("User Agreement"), region == UserRegion::US);
    }
    tapText("mivo CA Privacy Notice");
    shot("web_legal_links");
    EXPECT_EQ(fakePhone.asked.browserPages, QList<QUrl>{URL::MIVO_PRIVACY_POLICY() + "#DataPractices"});
}
