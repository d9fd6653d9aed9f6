/*
 * Plays an owner on the home screen and checks which buttons and menu entries appear for which
 * robots, and where they lead. Most tests sign in, come home and press buttons by name, with the
 * fake cloud and the fake phone recording requests and opened pages. haveRobots swaps the robots
 * of a home that is already on screen, so it calls both set-up methods itself. What is shown is
 * compared as one string of names in screen order, so a missing, surplus or misplaced entry fails
 * alike.
 */
#include "core/region/web_pages.h"
#include "home/testing/home_screen_fixture.h"
#include "owner/robots/robot_hold.h"
#include "ui/testing/empty_screens.h"

namespace {

class Menus : public HomeScreenTest {
public:
    Menus()
    {
        // These screens are only arrived at, so their real contents aren't needed.
        emptyScreens(*this, {Screens::FirstSetup, Screens::PlayRoom, Screens::Tutorial, Screens::OwnerProfile,
                             Screens::AppSettings, Screens::RobotPage});
    }

    void haveRobots(const QList<RobotInfo> &robots)
    {
        app().InitRobotInfoList();
        for (const RobotInfo &robot : robots)
            app().RegisterRobot(robot);
        // The first robot becomes the selected one, so the order of the list matters to the cases.
        app().setCdid(robots.isEmpty() ? "" : robots.first().cdid);
        part<HomeMenus>().SetupSubMenuButton();
        part<HomeMenus>().SetupMenu();
        step(2);
    }
    // The menu's close button is listed along with the entries and is taken out here.
    QString menu() { return shownIn("quor_1034_SettingMenu_Canvas").remove("Close "); }
    void chooseEntry(const QString &name) { choose("quor_1034_SettingMenu_" + name + "Button"); }
};

TEST_F(Menus, EachOwnerFindsTheRightButtonsAndEntries)
{
    const RobotInfo mochi{.cdid = "mivo-1", .userSetupCompleted = true};
    const RobotInfo kuro{.cdid = "mivo-2", .userSetupCompleted = true};
    const RobotInfo fresh{.cdid = "mivo-2"}, illAndFresh{.cdid = "mivo-2", .hospitalized = true};
    const RobotInfo busyAndFresh{.cdid = "mivo-2", .patrolling = true};
    // Holds FanPage, which is shown in the Japanese region alone, so these cases count on that
    // region being set.
    const QString rest = "UserProfile HontaiStore FanPage AccountSetting AppSetting LoginBonus CooperateApp";
    const QString shortMenu = "HontaiAddReg " + rest, wholeMenu = "HontaiAddReg Tutorial Support " + rest;
    const struct {
        QList<RobotInfo> robots;
        QString dock, menu;
        bool canAddRobot = true;
    } cases[] = {
        {{}, "Store Play", shortMenu},
        {{fresh}, "Play FirstSetup", shortMenu},
        {{busyAndFresh}, "Play", shortMenu},
        {{illAndFresh}, "Feed Scene", shortMenu, false},
        {{mochi, fresh}, "Feed Scene", wholeMenu},
        {{fresh, mochi}, "Scene", wholeMenu},
        {{mochi, kuro}, "Change Feed Scene", wholeMenu},
    };
    signInOwner();
    comeHome();
    choose("MenuButton");
    for (const auto &owner : cases) {
        // The distance from the start of the array is the number of the case that failed.
        SCOPED_TRACE(&owner - cases);
        haveRobots(owner.robots);
        EXPECT_EQ(shownIn("Dock"), owner.dock);
        EXPECT_EQ(menu(), owner.menu);
        EXPECT_EQ(item("quor_1034_SettingMenu_HontaiAddRegButton")->isEnabled(), owner.canAddRobot);
    }
    look("menu");
}

TEST_F(Menus, TheRobotsButtonShowsItsState)
{
    cloud.data("robots/mivo-1/hospitalized").set(true);
    signInOwner();
    comeHome();
    const auto mark = [&] { return item("StateMark")->property("name").toString(); };
    EXPECT_EQ(mark(), "state_hospitalized_shadow");
    advance(3, coarseFrame);
    look("hospital");
    haveRobots(
        {{.cdid = "mivo-1", .userSetupCompleted = true, .deviceShadowMode = RobotInfo::DeviceShadowMode_Brovan}});
    // This mark comes from the flag for Brovan mode, as the button's own icon is empty then.
    EXPECT_EQ(mark(), "state_watching");
    haveRobots({{.cdid = "mivo-1", .userSetupCompleted = true}});
    EXPECT_EQ(mark(), "");
}

TEST_F(Menus, OwnersWithoutARobotThatIsSetUpAreShownTheWay)
{
    cloud.data("robots/mivo-1/owned").set(false);
    signInOwner();
    comeHome();
    look("not_set_up");
    // Home must not ask the server for these while no robot is set up.
    EXPECT_TRUE(cloud.requests("/brain").isEmpty() && cloud.requests("/popupHistories").isEmpty());
    choose("FirstSetupButton");
    EXPECT_TRUE(runUntilScene("1055_hontaifirsttimereg"));

    cloud.data("robots/mivo-2/owned").set(false);
    // The list outlives the visit to home, so the robot that is no longer owned has to be cleared
    // from it.
    app().InitRobotInfoList();
    comeHome();
    look("no_robot");
    // The store opens in the browser and leaves home in place, so Play can be pressed right after
    // it.
    choose("StoreButton");
    choose("PlayButton");
    EXPECT_EQ(fakePhone.asked.browserPages, QList<QUrl>{URL::URL_HONTAI_STOR()});
    EXPECT_EQ(world().sceneName(), "1006_play_common");
}

TEST_F(Menus, EveryEntryLeadsToItsScreenOrPage)
{
    signInOwner();
    comeHome();
    choose("MenuButton");
    // These four open browser pages, so the menu stays usable from one to the next. The entries
    // further down leave home, which is why that loop comes home anew each time.
    for (const char *entry : {"Support", "HontaiStore", "FanPage", "CooperateApp"})
        chooseEntry(entry);
    EXPECT_EQ(fakePhone.asked.browserPages, (QList<QUrl>{URL::URL_SUPPORT_PAGE(), URL::URL_HONTAI_STOR(),
                                                         URL::URL_FAN_PAGE(), URL::URL_COOPERATE_PAGE()}));
    chooseEntry("LoginBonus");
    EXPECT_TRUE(part<LoginBonusPopupController>().IsOpen());

    for (const auto &[entry, scene] : {std::pair{"HontaiAddReg", "1055_hontaifirsttimereg"},
                                       {"Tutorial", "1035_104_tutorial"},
                                       {"UserProfile", "1054_userprofile"},
                                       {"AppSetting", "1036_app_setting_menu"}}) {
        comeHome();
        choose("MenuButton");
        chooseEntry(entry);
        EXPECT_TRUE(runUntilScene(scene)) << entry;
    }
}

TEST_F(Menus, TheRobotScreenNeedsARobotWhoseSystemKnowsIt)
{
    signInOwner();
    comeHome();
    // The version is looked up at the press: the same button first leads to the update notice,
    // then to the robot's screen, with no new set-up between.
    app().SetRobotFirmwareVersion("mivo-1", "0.90");
    choose("SceneButton");
    EXPECT_TRUE(isOnScreen(textOf(eStringID::QUOR_STR_ERR_GENERAL_REQ_UPDATE)));
    look("system_update");
    pressBack();
    advance(0.4);
    app().SetRobotFirmwareVersion("mivo-1", "7.00");
    choose("SceneButton");
    EXPECT_EQ(world().sceneName(), "1010_hontaiscreen");
}

TEST_F(Menus, SigningOutIsAskedFirstAndLeavesAHomeThatOffersToSignIn)
{
    signInOwner();
    comeHome();
    choose("MenuButton");
    chooseEntry("AccountSetting");
    look("sign_out");
    pressBack();
    advance(0.4);
    EXPECT_TRUE(GlobalParams::IsSignIn());

    chooseEntry("AccountSetting");
    choose("SignOutPopup/YesButton");
    settleIn();
    EXPECT_FALSE(GlobalParams::IsSignIn());
    EXPECT_TRUE(Prefs::GetSecret("SIGNIN").reveal().isEmpty());
    EXPECT_EQ(shownIn("Dock"), "Store Play SignIn");
    look("signed_out");

    Prefs::SetEnum("UserRegion", UserRegion::US);
    // The region is read when the menu is built, so the change shows after this call.
    part<HomeMenus>().SetupMenu();
    choose("MenuButton");
    EXPECT_EQ(menu(), "AccountSetting HontaiStore AppSetting CooperateApp");
    // A tap beside the menu closes it.
    tapAt({395, 400});
    advance(0.4);
    EXPECT_FALSE(item("quor_1034_SettingMenu_Canvas")->isVisible());
    tap("SignInButton");
    EXPECT_TRUE(runUntilScene("1001_103_boot_signin"));
}

TEST_F(Menus, ARobotThatIsStillFilmedIsLetGoBeforeItsOwnerSignsOut)
{
    signInOwner();
    comeHome();
    // Four refusals, then success: the five requests counted at the end show that the release was
    // tried until it went through.
    cloud.switches.fail("DELETE /stream", 503, 4);
    {
        // The hold ends with this block, which starts the release. It has to have begun before
        // that, hence the wait.
        const RobotHold film = RobotHold::stream(quorAPIRequest_PostRobotsStream(app().cdid()), 600);
        ASSERT_TRUE(runUntil([&] { return film.beginning() && film.beginning()->IsDone(); }));
    }
    advance(8); // Each pause before a further try is longer.
    choose("MenuButton");
    chooseEntry("AccountSetting");
    choose("SignOutPopup/YesButton");
    EXPECT_TRUE(runUntil([] { return !GlobalParams::IsSignIn(); }));
    EXPECT_EQ(cloud.requests("DELETE /stream").size(), 5);
}

} // namespace
