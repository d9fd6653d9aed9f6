/*
 * Sends screen ids through the router and checks which scene they load, what the back key does
 * there and what state is carried over or cleared. The fixture puts empty scenes in place of all
 * routes, so an id can be tried without its real screen. Most tests use go(), which waits until a
 * change is over, while those about timing call GoToScene and step the clock themselves. Scene
 * roots are held in QPointers, which turn null when a scene is destroyed and so tell a reload from
 * a scene that stayed.
 */
#include "core/prefs/flash_manager.h"
#include "core/prefs/player_pref_manager.h"
#include "core/state/global_params.h"
#include "engine/support/resources.h"
#include "ui/navigation/app_scene_manager.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/navigation/scene_table.h"
#include "ui/navigation/screen_requests.h"
#include "ui/navigation/transition_manager.h"
#include "ui/testing/empty_screens.h"
#include "ui/testing/ui_fixture.h"

namespace {

using Util::Utility::GoToScene;

// Takes the place of a screen that turns its own pages. It only notes the page ids, so a test can
// see that the router handed the page over.
struct PageTurner : Component, PagedScreen {
    void LoadScreen(int page) override { pages.append(page); }
    QList<int> pages;
};

class Router : public UiTest {
public:
    Router()
    {
        for (const SceneRoute &route : SceneRoute::all())
            emptyScreens(*this, {route.screen});
        loadScreen();
    }

    // Waits 1.2 seconds in small steps, which outlasts even a fade out and in of about one second.
    void go(int screen)
    {
        GoToScene(screen);
        advance(1.2, 0.05);
    }
    transitionManager &transitions() { return component<transitionManager>("TransitionManager"); }
    qreal fade() { return item("FadePlane")->opacity(); }
};

TEST_F(Router, LoadsTheSceneOfAnIdAndSetsItsWayBack)
{
    // Ids may share a scene, as 1012 does with 1011, and the longer ids name a page within one. In
    // the last four rows the back key must leave the scene as it is.
    const struct {
        int screen;
        QString scene, sceneAfterBack;
    } cases[] = {
        {1006, "1006_play_common", "1004_home"},
        {1012, "1011_1012_hontai_photo_list_viewer", "1010_hontaiscreen"},
        {1015, "1015_hontai_soundsetting", "1026_hontai_setting_menu"},
        {1057, "1057_hontai_contents_organize", "1022_hontai_contents"},
        {1061, "1061_hontai_video_stream", "1011_1012_hontai_photo_list_viewer"},
        {1018005, "1018_hontai_wifi_setting", "1018_hontai_wifi_setting"},
        {1055003, "1055_hontaifirsttimereg", "1055_hontaifirsttimereg"},
        {1004000, "1004_home", "1004_home"},
        {1001101, "1001_101_boot_logo", "1001_101_boot_logo"},
    };
    for (const auto &[screen, scene, sceneAfterBack] : cases) {
        const QString before = world().sceneName();
        // An entry left by the case before could answer the press and lead away from a scene that
        // should stay.
        BackKeyManager::RemoveAllSceneData();
        go(screen);
        EXPECT_EQ(world().sceneName(), scene);
        EXPECT_EQ(appSceneManager::PrevSceneName(), before);
        pressBack();
        // A plain change takes two frames, and the press has to be served before it can begin.
        step(3);
        EXPECT_EQ(world().sceneName(), sceneAfterBack) << screen;
    }
}

TEST_F(Router, APlaceholderHasATitleAndAWayBack)
{
    QStringList undescribed;
    // Takes back the fixture's empty scenes, so that hasScene() tells which routes have a scene of
    // their own. Those get an empty one again below, and the others are left to the placeholder.
    Resources::forgetAdded();
    for (const SceneRoute &route : SceneRoute::all()) {
        if (!World::hasScene(route.scene))
            undescribed.append(route.scene);
    }
    for (const SceneRoute &route : SceneRoute::all()) {
        if (!undescribed.contains(route.scene))
            emptyScreens(*this, {route.screen});
    }

    for (const SceneRoute &route : SceneRoute::all()) {
        if (!undescribed.contains(route.scene))
            continue;
        SCOPED_TRACE(route.scene);
        GoToScene(route.screen);
        step(3);
        ASSERT_EQ(world().sceneName(), route.scene);
        EXPECT_FALSE(item("BackButton")->parentItem()->property("title").toString().isEmpty());
        // The parent differs from screen to screen, so it is enough that the button makes this
        // scene go away.
        const QPointer<QObject> placeholder = world().sceneRoot();
        tap("BackButton");
        EXPECT_TRUE(runUntil([&] { return !placeholder; }, 2));
    }
}

TEST_F(Router, WifiResultsLastOnlyWithinTheWifiScreens)
{
    // Sharing the leading 1018 is not enough: 1018004 and 1018019 drop the list, while 1018005 and
    // 1018200 keep it. The ids 0 and 1075 load nothing and still drop it.
    const std::pair<int, bool> cases[] = {{1017, true},     {1018, true},     {1018005, true}, {1018200, true},
                                          {1018004, false}, {1018019, false}, {0, false},      {1075, false}};
    for (const auto &[screen, kept] : cases) {
        // Added anew for every case, since the one before may have dropped it.
        app().HashAdd("SsidList", true);
        go(screen);
        EXPECT_EQ(app().HashContainsKey("SsidList"), kept) << screen;
    }
}

TEST_F(Router, AnIdThatLoadsNothingStillRotatesTheFlashValues)
{
    const QPointer<QObject> scene = world().sceneRoot();
    for (const int screen : {0, 1075, 1018018}) {
        // The rounds store 1, 1076 and 1018019, so a value left over from an earlier round would
        // not pass.
        FlashManager::Instance().Set(FlashManager::Key::PlayStartMode, screen + 1);
        go(screen);
        EXPECT_EQ(FlashManager::Instance().Get<int>(FlashManager::Key::PlayStartMode), screen + 1);
        EXPECT_TRUE(scene);
    }
}

TEST_F(Router, AScreenWithPagesTurnsThemItself)
{
    for (const auto &[first, second, name] : {std::tuple(1018005, 1018009, "quor_18_hontai_wifi_setting_SM"),
                                              std::tuple(1055001, 1055003, "quor_55_hontai_firsttimereg_SM")}) {
        go(first);
        // Added after the scene has loaded, under the name given for that scene. The second id
        // belongs to the same scene, so the page must go to this component without a reload or a
        // fade.
        const QPointer<PageTurner> screen = world().add<PageTurner>(world().newObject(name));
        go(second);
        ASSERT_TRUE(screen);
        EXPECT_EQ(screen->pages, QList{second});
        EXPECT_EQ(fade(), 0);
    }
    // Still the last wifi page, as the registration pages that followed must not touch it.
    EXPECT_EQ(shared<ScreenRequests>().wifiSettingPage, 1018009);
}

TEST_F(Router, TellsTheSystemUpdateWhereToStart)
{
    // The plain 1031 comes last, so it also shows that the command 3 of the id before it does not
    // stick.
    for (const auto &[screen, command] : {std::pair(1031001, 1), {1031006, 2}, {1031007, 3}, {1031, 0}}) {
        go(screen);
        EXPECT_EQ(world().sceneName(), "1031_system_update_setting");
        EXPECT_EQ(int(shared<ScreenRequests>().systemUpdateStartCommand), command);
    }
}

TEST_F(Router, HomeIsReloadedOnlyByForce)
{
    go(1004);
    const QPointer<QObject> home = world().sceneRoot();
    BackKeyManager::BackKeySet(1, 1010);
    go(1004);
    EXPECT_TRUE(home);
    // Asking for home while at home keeps the scene but still empties the back stack.
    EXPECT_TRUE(BackKeyManager::ids().isEmpty());
    GoToScene(1004, true);
    step(2);
    EXPECT_FALSE(home);
}

TEST_F(Router, APlainChangeTakesTwoFramesAndTheLastRequestWins)
{
    PlayerPref_Manager::SetBool("BannerContentsNowDownload", true);
    go(1004);
    // Going home keeps this key. It has to be gone after the changes to other screens below.
    EXPECT_TRUE(PlayerPref_Manager::HasKey("BannerContentsNowDownload"));

    GoToScene(1036);
    step();
    // Replaces the first request one frame into its change. The new scene is there after one more
    // frame, so the two frames are not counted afresh, and 1036 still counts as the previous
    // number.
    GoToScene(1010);
    step();
    EXPECT_EQ(world().sceneName(), "1010_hontaiscreen");
    EXPECT_EQ(transitionManager::preScene_number(), 1036);
    EXPECT_TRUE(transitions().sceneStartTransition_Finished);
    EXPECT_FALSE(PlayerPref_Manager::HasKey("BannerContentsNowDownload"));
}

TEST_F(Router, SetUpPagesFadeOutAndIn)
{
    GoToScene(1055003);
    advance(0.15);
    EXPECT_NEAR(fade(), 0.5, 0.06);
    // The fade is half done after 0.15 seconds, so the scene should load about 0.17 later, when
    // the plane is opaque.
    const double halfWay = clock.now();
    ASSERT_TRUE(runUntilScene("1055_hontaifirsttimereg"));
    EXPECT_NEAR(clock.now() - halfWay, 0.17, 0.04);
    EXPECT_EQ(fade(), 1);
    // The plane stays opaque for at least 0.4 seconds in the new scene. The change then ends
    // between 0.65 and 0.75 seconds after the load.
    advance(0.4);
    EXPECT_EQ(fade(), 1);
    advance(0.25);
    EXPECT_FALSE(transitions().sceneStartTransition_Finished);
    advance(0.1);
    EXPECT_TRUE(transitions().sceneStartTransition_Finished);
    EXPECT_FALSE(item("FadePlane")->isVisible());

    load("1001_101_boot_logo");
    EXPECT_EQ(fade(), 0);
}

TEST_F(Router, TheFirstWifiPagePlaysTheEffectOnlyInAScenesFirstFrame)
{
    // Asked for right after the fixture's scene has loaded, so the effect covers the change and
    // the fade plane stays clear.
    GoToScene(1018001);
    advance(0.2);
    EXPECT_TRUE(item("TouchGard_Canvas")->isVisible());
    EXPECT_EQ(fade(), 0);
    advance(1);
    EXPECT_EQ(world().sceneName(), "1018_hontai_wifi_setting");
    EXPECT_FALSE(item("TouchGard_Canvas")->isVisible());

    // The same id from a scene that has been up for a while must fade instead.
    GoToScene(1018001);
    advance(0.2);
    EXPECT_GT(fade(), 0);
}

} // namespace
