/*
 * Tests the choice of the first screen, the sign-out, the restart and the search for a child by
 * name. The tests start from the fixture's signed-in owner and then change the app's shared state
 * directly. Those for sign-out and restart leave a request unanswered, so that its cancelling can
 * be seen.
 */
#include "owner/links/deep_link_manager.h"
#include "owner/session/scene_helpers.h"
#include "owner/session/session_helpers.h"
#include "owner/session/testing/session_fixture.h"
#include "server/queue/api_controller.h"
#include "server/queue/api_param.h"
#include "server/rest/user_requests.h"
#include "ui/navigation/transition_manager.h"

using namespace Util::Utility;

class Session : public OwnerTest {
public:
    // The base class has signed the owner in by now, so the scene is loaded over a session that is
    // already set up.
    Session() { loadQml("import Mivo.Ui; AppScene {}"); }
};

TEST_F(Session, ChoosesTheFirstRealScreen)
{
    // The order matters, as the loop compares with >=: NotSetUp and OneSetUp both register the new
    // robot, and OneSetUp adds the one that is set up. None and Unread leave the registry empty
    // and differ only in isRobotListUnread.
    enum Robots { None, Unread, NotSetUp, OneSetUp };
    const struct {
        const char *what;
        int screen;
        // The defaults describe an owner with nothing left to do, so a row names only what departs
        // from that.
        Robots robots = OneSetUp;
        bool signedIn = true, named = true, guided = false, screenReader = false, hasNews = false;
    } cases[] = {
        {.what = "all is done", .screen = 1004},
        {.what = "a link comes first", .screen = 1070, .robots = None, .named = false, .hasNews = true},
        {.what = "but not for the screen reader", .screen = 1004, .screenReader = true, .hasNews = true},
        {.what = "signed out", .screen = 1004, .robots = None, .signedIn = false, .named = false},
        {.what = "the name comes before the robot", .screen = 1054, .robots = None, .named = false},
        {.what = "also for the screen reader", .screen = 1054, .named = false, .screenReader = true},
        {.what = "no robot", .screen = 1060, .robots = None},
        {.what = "no robot, told once", .screen = 1004, .robots = None, .guided = true},
        {.what = "no robot, screen reader", .screen = 1004, .robots = None, .screenReader = true},
        {.what = "nobody knows of the robots", .screen = 1004, .robots = Unread},
        {.what = "none set up", .screen = 1055, .robots = NotSetUp},
        {.what = "none set up, told once", .screen = 1004, .robots = NotSetUp, .guided = true},
        {.what = "none set up, screen reader", .screen = 1004, .robots = NotSetUp, .screenReader = true},
    };
    // Copied before the loop, because InitRobotInfoList() empties the registry they come from.
    const RobotInfo setUp = *app().FindRobotInfo(Cloud::robotId), fresh = *app().FindRobotInfo(Cloud::newRobotId);
    for (const auto &given : cases) {
        app().setCuid(given.signedIn ? Cloud::ownerId : "");
        app().SetUserName(given.named ? "Hana" : "");
        app().isTalkBackRunning = given.screenReader;
        app().InitRobotInfoList();
        app().isRobotListUnread = given.robots == Unread;
        if (given.robots >= NotSetUp)
            app().RegisterRobot(fresh);
        if (given.robots == OneSetUp)
            app().RegisterRobot(setUp);
        // Both flags take the same value. For an owner without robots, `guided` turns the expected
        // 1060 into 1004.
        Prefs::SetBool("FirstHontaiAddPopup", given.guided);
        Prefs::SetBool("FirstSetupPopup", given.guided);
        // A link left over from an earlier row would win over everything this row sets.
        DeepLinkManager::Instance().Clear();
        if (given.hasNews)
            DeepLinkManager::Instance().News = {"news-picnic", ""};

        GoToHomeOrGuidanceScene();
        EXPECT_EQ(transitionManager::goToScene_number(), given.screen) << given.what;
    }
    // The rows that expect 1054 go through the branch that notes the old scene.
    EXPECT_EQ(transitionManager::OldSceneName(), world().sceneName());
}

TEST_F(Session, SigningOutForgetsTheOwnerAndTheRefreshTokenOnlyWhenAsked)
{
    // Held back, so that the request is still running when the sign-out comes.
    cloud.switches.hold("GET /settings");
    const ApiProc running = quorAPIController::Instance().Request(quorAPIRequest_GetUsersSettings(Cloud::ownerId));
    SignOut(false);
    EXPECT_TRUE(running->IsCancel());
    EXPECT_FALSE(GlobalParams::IsSignIn());
    EXPECT_FALSE(app().HasAnyRobot());
    EXPECT_EQ(app().userSetting.name, "");
    EXPECT_EQ(Prefs::GetString("RobotCdidSelected"), "");
    EXPECT_TRUE(shared<quorAPIParam>().idToken.isEmpty());
    EXPECT_NE(Prefs::GetString("SIGNIN"), "");
    EXPECT_TRUE(Prefs::GetBool("ClearCookies"));

    // The first sign-out has set this key. It has to go, or the check below couldn't tell whether
    // the second one, on the faked Android system, sets it again.
    Prefs::DeleteKey("ClearCookies");
    fakePhone.state.operatingSystem = "Android OS 14 / API-34";
    SignOut(true);
    EXPECT_TRUE(shared<quorAPIParam>().refreshToken.isEmpty());
    EXPECT_FALSE(Prefs::GetBool("ClearCookies"));
    // The check follows a restart, so it sees what was really stored. The two values are joined
    // because the sum is empty only if both are.
    restartApp();
    EXPECT_EQ(Prefs::GetString("SIGNIN") + Prefs::GetString("SIGNIN_SSID"), "");
}

TEST_F(Session, ARestartDropsTheTrafficAndComesBackSignedIn)
{
    const ApiProc queued = quorAPIController::Instance().Request(quorAPIRequest_GetUsersSettings(Cloud::ownerId));
    Reboot();
    EXPECT_TRUE(queued->IsCancel());
    ASSERT_TRUE(runUntilScene("1001_101_boot_logo"));
    // Home, not a guidance screen, because the fixture's owner has a name and a robot that is set
    // up.
    ASSERT_TRUE(runUntilScene("1004_home"));
    EXPECT_TRUE(GlobalParams::IsSignIn());
}

TEST_F(Session, FindsAChildByNameButNeverTheNodeItself)
{
    // The B of width 1 is declared first but lies a level deeper than the B of width 2. Expecting
    // 2 means that the nearer child wins over the earlier one.
    loadQml(R"(Item { objectName: "A"
        Item { Item { objectName: "B"; width: 1 } Item { objectName: "C"; SceneObject.active: false } }
        Item { objectName: "B"; width: 2 } })");
    EXPECT_EQ(GetChildByObjName(object("A"), "B")->property("width"), 2);
    EXPECT_TRUE(GetChildByObjName(object("A"), "C"));
    EXPECT_FALSE(GetChildByObjName(object("A"), "A"));
}
