/*
 * Drives the debug scene as a developer would, with taps and typed text where the path through the
 * screen matters and direct calls on the panels elsewhere. The tests check what comes of it: the
 * meter's texts and the frame rate, the fireworks in the room, the requests that reach the
 * pretended server, and the shifted clock. The fixture loads the scene before each test, so the
 * panels are already there.
 */
#include "devtools/panels/debug_panels.h"

#include "devtools/meter/performance_meter.h"
#include "devtools/scaffolding/server_trial.h"
#include "engine/scene/frame_rate.h"
#include "engine/support/config.h"
#include "owner/session/testing/session_fixture.h"
#include "playroom/decorations/fireworks.h"
#include "playroom/events/room_resources.h"
#include "ui/navigation/transition_manager.h"
#include "ui/screen/input_block.h"
#include "ui/testing/empty_screens.h"

using namespace GlobalDebugMenu;

namespace {

class DebugScene : public OwnerTest {
public:
    DebugScene()
    {
        cloud.load({"shop"});
        emptyScreens(*this, {Screens::AppSettings});
        load("G_Debug");
        step();
    }

    // The panel has to exist in the loaded scene, since the pointer is followed without a check.
    template <class T> static T &panel() { return *world().findByType<T>(); }
};

TEST_F(DebugScene, TheMeterStaysOverTheNextScreenAndSlowsTheAppWhileItShows)
{
    advance(0.5);
    shot("debug_scene");
    tap("Screen");
    type("1036");
    tap("ApplyScreen");
    ASSERT_TRUE(runUntilScene("1036_app_setting_menu"));
    // Three times the budget of 33.3 ms, which raises the alert and gives a load of 3. The bar
    // must still end at its parent's width.
    G_DebugSystemManager::Instance().noteFrameTime(100);
    EXPECT_TRUE(isOnScreen("004184593KB") && isOnScreen("FPS.DOWN : "));
    EXPECT_EQ(item("LoadBar")->width(), item("LoadBar")->parentItem()->width());
    EXPECT_EQ(shared<FrameRate>().target, 30);
    tap("DebugInfo");
    // The tap just hides the meter; the rate goes back in the update that follows.
    step();
    EXPECT_EQ(shared<FrameRate>().target, FrameRate::usual);
}

TEST_F(DebugScene, ThePanelsComeOverThePlayRoomAndLetOffOneFireworkAtATime)
{
    const auto fireworks = [] { return SceneTree::all<quor_06_play::FireworksAudioPlayer>(world().root()).size(); };
    Prefs::SetBool("TreasureHuntFirstTime", true);
    Util::Utility::GoToScene(Screens::PlayRoom);
    // Waits for the room and for input to be allowed again, since the tap on "Panels" needs both.
    ASSERT_TRUE(runUntil([] { return quor_06_play::RoomResources::root() && !UIDisabledManager::Enable(); }));
    advance(2);
    tap("Panels");
    advance(0.2);
    shot("debug_overlay");
    for (const char *type : {"1st_normal", "3rd_rare"}) {
        panel<PlayDebug>().PlayFireworks(type);
        step(2);
        // Still 1 after the second type, so the first firework was removed and not joined.
        EXPECT_EQ(fireworks(), 1);
    }
    tap("DEBUG_Button/CloseButton");
    // Closing moves the panels down by 30000, so their top lies below their own height.
    EXPECT_GT(item("DEBUG_Button")->y(), item("DEBUG_Button")->height());
}

TEST_F(DebugScene, ResetsReachTheServer)
{
    Config::set("credentials.s2sClient", "client:secret");
    Config::set("credentials.s2sApiKey", "key");
    panel<PlayDebug>().ResetTreasureHunt();
    // Comes while the first reset is still running and is dropped, hence the single PUT below.
    panel<PlayDebug>().ResetTreasureHunt();
    panel<APIDebug>().DeletePlayLearnData();
    // The first delete went to mivo-1. After the change to this robot the next is expected at the
    // owner, the way taken when no robot is set up.
    app().setCdid("mivo-2");
    panel<APIDebug>().DeletePlayContactsData();
    panel<TEST_ServerAccess>().getInitParams();
    // The calls above return before their replies arrive, so time has to pass before the requests
    // are counted.
    advance(1);
    EXPECT_EQ(cloud.requests("GET /core_qas").size(), 1);
    EXPECT_EQ(cloud.requests("PUT /digdig").size(), 1);
    EXPECT_EQ(cloud.requests("DELETE /robots/mivo-1/ playLearn").size(), 1);
    EXPECT_EQ(cloud.requests("DELETE /users/owner-1/ vmivoPlayContacts").size(), 1);
}

TEST_F(DebugScene, AShiftTakesWhatIsMissingFromNowAndAnImpossibleOneIsNone)
{
    TimeDebug &time = panel<TimeDebug>();
    // The "x" and the four parts left out come from now, so just the year moves.
    time.SetTime(QStringList{"2030", "x"});
    EXPECT_EQ(time.GetTime(), clock.local().addYears(2030 - clock.local().date().year()));
    // February has no 30th, so this also has to undo the shift to 2030 set above.
    time.SetTime({"2030", "2", "30"});
    EXPECT_EQ(time.GetTime(), clock.local());
}

} // namespace
