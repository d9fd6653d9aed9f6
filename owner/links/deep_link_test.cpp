/*
 * Checks which link or news becomes the pending target, where it leads and when it is dropped. The
 * fixture sends its texts through the service's own entry points, as a faked launch or as news,
 * and reads the pending members back as one string. The service keeps its target from one call to
 * the next, so cases that must not affect each other clear it or restart the app in between.
 */
#include "engine/support/config.h"
#include "owner/links/deep_link_manager.h"
#include "owner/session/region_change.h"
#include "owner/session/session_helpers.h"
#include "owner/session/testing/session_fixture.h"
#include "server/queue/api_controller.h"
#include "server/rest/robot_requests.h"
#include "ui/testing/empty_screens.h"

#include <QJsonArray>

namespace {

constexpr auto security = "https://m.example/#brovan/";
// The cdid stands between other parameters, which must not end up in it: the expected parts are t1
// and r9.
constexpr auto trick = "https://m.example/#/tricks/t1/share?x=1&cdid=r9&y=2";
constexpr auto book = "mivo://open/#/book/b7";
constexpr auto account = "https://id.example/account_link.html?code=1";
constexpr auto news = R"({"messageId":"n1"})";

class DeepLinks : public SceneTest {
public:
    DeepLinks()
    {
        // Puts the host of the account link above on the list, so that it opens in the browser.
        Config::set("links.accountLinkHosts", QJsonArray{"id.example"});
        emptyScreens(*this, {Screens::BootLogo, Screens::PushedNews});
        loadQml("import Mivo.Ui; AppScene {}");
    }

    static DeepLinkManager &links() { return DeepLinkManager::Instance(); }

    void receive(const QString &linkOrNews)
    {
        // A leading brace marks news, which also lets the broken text "{broken" reach the parser.
        if (linkOrNews.startsWith('{'))
            return links().ReceiveNews(linkOrNews);
        fakePhone.state.launch = {.link = linkOrNews};
        links().RegisterOnBootup();
    }

    static QString pending()
    {
        // Joins the members of all kinds, so a leftover of a replaced target would show as extra
        // text. A trick reads as t1r9, its cmid before its cdid.
        return (links().IsBrovanRegistered ? "security" : "") + links().SharedBehaviorCmid + links().SharedBehaviorCdid
               + links().News.value_or(DeepLinkManager::NewsData()).messageId + links().BookId;
    }
};

} // namespace

TEST_F(DeepLinks, KeepOneTargetByRankAndOpenOnlyTheMakersAccountPages)
{
    // The texts of a case arrive in order on top of each other. In book, trick, book, news the
    // trick replaces the book, and the later two are turned away, which leaves t1r9.
    const struct {
        QStringList received;
        QString pending;
        // A case that gives no number expects that no page was opened.
        int browserPages = 0;
    } cases[] = {
        {{security}, "security"},
        {{trick}, "t1r9"},
        {{book}, "b7"},
        {{news}, "n1"},
        {{security, trick, book, news}, "security"},
        {{book, trick, book, news}, "t1r9"},
        {{trick, security}, "security"},
        {{news, book}, "n1"},
        {{book, news}, "b7"},
        {{news, "{broken"}, "n1"},
        {{security, account}, "", 1},
        {{"https://m.example/#/book/", "https://m.example/#/tricks//?cdid=r", "x/#/tricks/t/?cdid=&a", "", "::"}, ""},
        {{"x/#/book/../a b?c"}, "../a b?c"},
        {{book, "http://id.example/account_link.html", "https://evil.example/id.example/account_link.html",
          "https://id.example@evil.example/account_link.html", "https://id.example.evil.example/account_link.html",
          "https://evil.example\\@id.example/account_link.html", "file:///bin/sh?/account_link.html",
          "https:///account_link.html", "javascript:alert(1)//account_link.html"},
         "b7"},
    };
    for (const auto &[received, expected, browserPages] : cases) {
        // The target and the list of opened pages would otherwise carry over into the next case.
        links().Clear();
        fakePhone.asked.browserPages.clear();
        for (const QString &link : received)
            receive(link);
        EXPECT_EQ(pending(), expected) << received.join(' ');
        EXPECT_EQ(fakePhone.asked.browserPages.size(), browserPages) << received.join(' ');
    }
}

TEST_F(DeepLinks, TheSecurityLinkIsJapansAlone)
{
    UserRegion::ChangeRegion(UserRegion::US);
    receive(security);
    // Outside Japan the link falls through to the later kinds, and must not be taken for one of
    // them either.
    EXPECT_FALSE(links().IsAnyRegistered());
}

TEST_F(DeepLinks, ALinkThatBringsTheAppBackRestartsAtTheLogoAndIsReadOnce)
{
    links(); // It hears of the return from the first screen on.
    world().setInBackground(true);
    fakePhone.state.launch = {.link = book};
    world().setInBackground(false);
    EXPECT_TRUE(runUntilScene("1001_101_boot_logo"));
    EXPECT_EQ(links().GetSceneIdAndClearIfNeed(), 1076);

    links().Clear();
    // Starts at -1, so that the 0 checked below must have been written by a call.
    int sceneId = -1;
    // The book link was forgotten when it was first read, so this pause finds nothing.
    EXPECT_FALSE(links().RegisterOnPause(sceneId));
    fakePhone.state.launch = {.link = trick};
    EXPECT_TRUE(links().RegisterOnPause(sceneId));
    // The app is still at the boot logo, so the trick is accepted but asks for no restart.
    EXPECT_EQ(sceneId, 0);

    // With TalkBack running, asking for the screen drops the pending trick.
    app().isTalkBackRunning = true;
    EXPECT_EQ(links().GetSceneIdAndClearIfNeed(), 0);
    EXPECT_FALSE(links().IsAnyRegistered());
}

TEST_F(DeepLinks, LaunchExtrasCountOnlyFromThePushChannel)
{
    // The plain launch has to come first: once news is pending, registerLink answers Handled, and
    // a launch outside the push channel would give true as well.
    for (const bool isPush : {false, true}) {
        fakePhone.state.launch = {.extras = {{"messageId", "n2"}, {"cdid", "r1"}}, .isFromPushChannel = isPush};
        int sceneId = 0;
        EXPECT_EQ(links().RegisterOnPause(sceneId), isPush);
    }
    // No screen id leads here; ReceiveNews itself goes to the logo.
    ASSERT_TRUE(runUntilScene("1001_101_boot_logo"));
    EXPECT_EQ(pending() + links().News->cdid, "n2r1");
    Util::Utility::GoToHomeOrGuidanceScene();
    EXPECT_TRUE(runUntilScene("1070_push_notification_news"));
}

using LinkDuringAChange = SessionTest;

TEST_F(LinkDuringAChange, LeadsThereAtOnce)
{
    signInOwner();
    DeepLinkManager::Instance();
    emptyScreens(*this, {Screens::BootLogo});
    loadQml("import Mivo.Ui; AppScene {}");
    // The held request is still under way when the app goes to the background and returns, and the
    // link must lead to the logo without waiting for it.
    cloud.switches.hold("/backupBioInfo");
    tasks().run(sendWithLoadingIcon(quorAPIRequest_PutRobotsBackupBioInfo(Cloud::robotId, true)));
    advance(1);
    world().setInBackground(true);
    fakePhone.state.launch = {.link = book};
    world().setInBackground(false);
    advance(2);
    EXPECT_EQ(world().sceneName(), "1001_101_boot_logo");
}

using SecurityLink = SessionTest;

TEST_F(SecurityLink, OpensTheViewAtOnceOnlyForASingleRobotThatIsReadyAndFree)
{
    // Each case changes one path in the robots' data. The first leaves a single robot that is
    // free; a copy as mivo-2 makes two, which calls for the chooser, and taking away the owned
    // flag leaves none to open.
    const std::tuple<const char *, QJsonValue, int> cases[] = {
        {"mivo-1/hospitalized", false, Screens::RemoteConsole},
        {"mivo-1/hospitalized", true, Screens::ChooseWatchRobot},
        {"mivo-1/mode", "DEVELOPMENT", Screens::ChooseWatchRobot},
        {"mivo-1/status/firmwareVersion", "2.10", Screens::ChooseWatchRobot},
        {"mivo-2", cloud.data("robots/mivo-1").value(), Screens::ChooseWatchRobot},
        {"mivo-1/owned", false, 0},
    };
    const QJsonValue robots = cloud.data("robots").value();
    for (const auto &[path, value, screen] : cases) {
        // Puts the original robots back first, so that the changes don't add up over the cases.
        cloud.data("robots").set(robots);
        cloud.data("robots").at(path).set(value);
        restartApp();
        fakePhone.state.launch = {.link = security};
        DeepLinkManager &links = DeepLinkManager::Instance();
        // The link is registered before the sign-in, so the target has to outlast it.
        links.RegisterOnBootup();
        signInOwner();
        EXPECT_EQ(links.GetSceneIdAndClearIfNeed(), screen) << path;
        // The target is left for the chooser alone; the other two results have cleared it.
        EXPECT_EQ(links.IsBrovanRegistered, screen == Screens::ChooseWatchRobot) << path;
    }
}
