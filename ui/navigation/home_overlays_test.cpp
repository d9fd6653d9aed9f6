/*
 * Runs the side menu, the news list and the news detail in a small home scene, going through the
 * router and the back key as the app does. Requests are followed by a wait that either outlasts
 * the animation or stops in the middle of it. The tests then compare the settled flags with the
 * visible canvases, the input block, the room's collisions and the back stack. The last test
 * repeats the requests in a scene that has none of the canvases.
 */
#include "ui/home_menu/space_input_manager.h"
#include "ui/navigation/app_scene_manager.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/navigation/home_overlays.h"
#include "ui/navigation/transition_manager.h"
#include "ui/screen/input_block.h"
#include "ui/testing/empty_screens.h"
#include "ui/testing/ui_fixture.h"

namespace {

// The clip names must be the prefixes given in HomeOverlays::awake() with "show" or "hide" added,
// as slide() asks for them by that name. The lengths of 0.5 and 0.3 seconds set the waits used
// below.
constexpr auto home = R"(import Mivo.Ui; AppScene {
    component Overlay: Item {
        id: overlay
        property string clips
        SceneObject.shown: false
        Animator {
            graph: ({ states: { Show: { clip: overlay.clips + "show" }, Hide: { clip: overlay.clips + "hide" } } })
            Clip { name: overlay.clips + "show"; length: 0.5 }
            Clip { name: overlay.clips + "hide"; length: 0.3 }
        }
    }
    Overlay { objectName: "quor_1034_SettingMenu_Canvas"; clips: "clip_settingmenu_" }
    Overlay { objectName: "quor_1009_NewsMenuList_Canvas"; clips: "clip_newsmenu_" }
    Overlay { objectName: "quor_09_NewsDetail_Canvas"; clips: "clip_newsdetail_" }
    Item { objectName: "Anten_Canvas"; SceneObject.shown: false }
    Quor04Home3DSpaceInputManager { objectName: "quor04_home_3DSpaceInputManager" }
})";

class Overlays : public UiTest {
public:
    Overlays()
    {
        defineQml("1004_home", home);
        load("1004_home");
    }

    // The default wait outlasts the longer clip of 0.5 seconds. A shorter one returns while the
    // change is still running.
    void go(int screen, double wait = 0.6)
    {
        Util::Utility::GoToScene(screen);
        advance(wait);
    }
    void back()
    {
        pressBack();
        advance(0.6);
    }
    // Lists the settled overlays in a fixed order, each followed by a space. One that is still
    // sliding in is not in it yet.
    QString open()
    {
        const HomeOverlays &overlays = *component<appSceneManager>("AppSceneManager").overlays();
        return QString(overlays.ShowSettingsMenu_Flag() ? "menu " : "") + (overlays.ShowNewsMenu_Flag() ? "list " : "")
               + (overlays.ShowNewsDetail_Flag() ? "detail " : "");
    }
};

TEST_F(Overlays, TheSideMenuDropsRequestsWhileItMovesAndClosesByTheBackKey)
{
    go(1034, 0.2);
    EXPECT_TRUE(UIDisabledManager::Enable());
    // Arrives 0.2 seconds into the slide and is dropped. Had it been kept, it would have closed
    // the menu again.
    go(1034, 0.4);
    EXPECT_EQ(open(), "menu ");
    EXPECT_FALSE(UIDisabledManager::Enable());
    EXPECT_TRUE(item("quor_1034_SettingMenu_Canvas")->isVisible() && item("Anten_Canvas")->isVisible());

    back();
    EXPECT_EQ(open(), "");
    EXPECT_FALSE(item("quor_1034_SettingMenu_Canvas")->isVisible() || item("Anten_Canvas")->isVisible());
}

TEST_F(Overlays, TheBackKeyLeadsFromTheDetailOverTheListToHome)
{
    go(1009101);
    go(1009102, 0.2);
    // A detail that comes alone takes no input block, unlike the menu above.
    EXPECT_FALSE(UIDisabledManager::Enable());
    advance(0.4);
    EXPECT_EQ(open(), "list detail ");
    back();
    EXPECT_EQ(open(), "list ");
    EXPECT_FALSE(item("quor_09_NewsDetail_Canvas")->isVisible());
    back();
    EXPECT_EQ(open(), "");
}

TEST_F(Overlays, TheBackKeyClosesADetailThatIsStillSlidingIn)
{
    go(1009101);
    go(1009102, 0.1);
    // The detail's entry is spent at 0.1 seconds, but the closing waits for the slide in to end at
    // 0.5 and then takes 0.3 more. The next press must find the list's entry.
    back();
    advance(1);
    back();
    EXPECT_EQ(open(), "");
}

TEST_F(Overlays, ASecondQuickPressLeavesTheListItsWayBack)
{
    // The second press falls close behind the one that closes the detail. If it spent the list's
    // entry, the request would be dropped during the change, and the list would stay open with no
    // way back.
    for (const int framesBetween : {0, 1, 2, 3}) {
        SCOPED_TRACE(framesBetween);
        go(1009101);
        go(1009102);
        pressBack();
        step(framesBetween);
        pressBack();
        advance(0.6);
        EXPECT_EQ(open(), "list ");
        back();
        EXPECT_EQ(open(), "");
    }
}

TEST_F(Overlays, EachRequestLeavesTheRightOverlaysAndBackEntries)
{
    // The back entries must match what is left open. In the third case the list's id closes just
    // the detail, and in the fourth the second 1009103 finds no detail and changes nothing.
    const struct {
        QList<int> requests;
        QString open;
        QList<int> backEntries;
    } cases[] = {
        {{1009101, 1009102, 1034}, "menu ", {1034}},
        {{1009101, 1009102, 1034, 1034}, "", {}},
        {{1009101, 1009102, 1009101}, "list ", {1009101}},
        {{1009101, 1009102, 1009103, 1009103}, "list ", {1009101}},
        {{1009101, 1009102, 1009102}, "list detail ", {1009101, 1009102}},
        {{1009101, 1009102, 1004}, "", {}},
        {{1034, 1004}, "", {}},
    };
    for (const auto &expected : cases) {
        SCOPED_TRACE(testing::PrintToString(expected.requests));
        // The cases share one app, and the one before may have left overlays open, while each
        // expects to start with none.
        go(1004000);
        for (const int screen : expected.requests)
            go(screen);
        EXPECT_EQ(open(), expected.open);
        const auto &room = component<quor04_home_3DSpaceInputManager>("quor04_home_3DSpaceInputManager");
        // The room takes taps exactly when nothing is open.
        EXPECT_EQ(room.CollisionDetection3DSpace_Flag, expected.open.isEmpty());
        EXPECT_EQ(BackKeyManager::ids(), expected.backEntries);
        EXPECT_EQ(item("quor_1009_NewsMenuList_Canvas")->isVisible(), expected.open.contains("list"));
    }
}

TEST_F(Overlays, MissingOnesAreLoggedAndLeaveHomeUsable)
{
    restartApp();
    // Replaces the home scene of the constructor by one without canvases, so the lookups in
    // awake() fail and are logged.
    emptyScreens(*this, {Screens::Home});
    load("1004_home");
    for (const int screen : {1034, 1009101, 1009102})
        go(screen);
    EXPECT_TRUE(hasLogged("'quor_1009_NewsMenu_Canvas' object not found"));
    // A request for a missing overlay must not start a change, which would block the input and
    // push a back entry.
    EXPECT_FALSE(UIDisabledManager::Enable());
    EXPECT_TRUE(BackKeyManager::ids().isEmpty());
}

} // namespace
