#include "devtools/panels/debug_panels.h"

#include "core/session/testing/session_fixture.h"
#include "devtools/meter/performance_meter.h"
#include "engine/scene/frame_rate.h"
#include "engine/support/config.h"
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

    template <class T> static T &panel() { return *world().findByType<T>(); }
};

TEST_F(DebugScene, TheMeterStaysOverTheNextScreenAndSlowsTheAppWhileItShows)
{
    shot("debug_scene");
    tap("Screen");
    type("1036");
    tap("ApplyScreen");
    ASSERT_TRUE(runUntilScene("1036_app_setting_menu"));
    G_DebugSystemManager::Instance().noteFrameTime(100);
    EXPECT_TRUE(isOnScreen("004184593KB") && isOnScreen("FPS.DOWN : "));
    EXPECT_EQ(shared<FrameRate>().target, 30);
    tap("DebugInfo");
    step();
    EXPECT_EQ(shared<FrameRate>().target, FrameRate::usual);
}

TEST_F(DebugScene, ResetsReachTheServer)
{
    Config::set("credentials.s2sClient", "client:secret");
    Config::set("credentials.s2sApiKey", "key");
    panel<PlayDebug>().ResetTreasureHunt();
    panel<PlayDebug>().ResetTreasureHunt();
    panel<APIDebug>().DeletePlayLearnData();
    app().setCdid("mivo-2");
    panel<APIDebug>().DeletePlayContactsData();
    advance(1);
    EXPECT_EQ(cloud.requests("PUT /digdig").size(), 1);
    EXPECT_EQ(cloud.requests("DELETE /robots/mivo-1/ playLearn").size(), 1);
    EXPECT_EQ(cloud.requests("DELETE /users/owner-1/ vmivoPlayContacts").size(), 1);
}

TEST_F(DebugScene, AShiftTakesWhatIsMissingFromNowAndAnImpossibleOneIsNone)
{
    TimeDebug &time = panel<TimeDebug>();
    time.SetTime({"2030", "x"});
    EXPECT_EQ(time.GetTime(), clock.local().addYears(2030 - clock.local().date().year()));
    time.SetTime({"2030", "2", "30"});
    EXPECT_EQ(time.GetTime(), clock.local());
}

} // namespace
