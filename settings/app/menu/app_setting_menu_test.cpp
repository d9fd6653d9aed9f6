/*
 * Drives the settings page through taps and checks both what it shows and what is stored or sent.
 * Most tests load the scene, tap by object name, advance the clock past a popup's movement and
 * then look at the result. Stored values are set before the load, since the page is judged by how
 * it opens.
 */
#include "core/analytics/action_log_controller.h"
#include "core/analytics/testing/usage_events.h"
#include "core/region/web_pages.h"
#include "home/tv/banner_store.h"
#include "owner/push/fcm_controller.h"
#include "owner/session/testing/session_fixture.h"
#include "ui/loading/loading_icon.h"
#include "ui/testing/empty_screens.h"
#include "ui/web/testing/loads_web_engine.h"
#include "ui/web/web_view_popup.h"

using enum eStringID;

namespace {

class AppSettings : public OwnerTest {
public:
    static constexpr auto scene = "1036_app_setting_menu";

    AppSettings() { emptyScreens(*this, {Screens::Home}); }

    bool isOn(const QString &name) { return object(name)->property("checked").toBool(); }
    void scrollToEnd()
    {
        QQuickItem *body = item("PageBody");
        // The layout must be done first, or contentHeight may be out of date. The last position is
        // the content's height less the visible part: 1500 of content in a body of 800 gives 700.
        SceneTree::layOut(body);
        body->setProperty("contentY", body->property("contentHeight").toReal() - body->height());
    }
};

TEST_F(AppSettings, TheSwitchesWorkAtOnceAndAreKept)
{
    // Half volume still shows as off, so the tap below turns the music on.
    Prefs::SetFloat("BgmVolume", 0.5);
    load(scene);
    shot("app_settings");
    EXPECT_FALSE(isOn("MusicSwitch"));
    // The fallback of -1 differs from Always, so a missing key fails here too.
    EXPECT_EQ(Prefs::GetInt("BannerVideoStatus", -1), BannerStore::Always);
    tap("MusicSwitch");
    tap("EffectsSwitch");
    tap("BannerButton");
    advance(0.4);
    shot("app_settings_tv");
    tapText(textOf(QUOR_STR_BTN_TV_MOVIE_OFF));
    advance(0.4);

    restartApp();
    load(scene);
    EXPECT_TRUE(isOn("MusicSwitch"));
    EXPECT_FALSE(isOn("EffectsSwitch"));
    // The effects switch silences the voice as well. A fallback of 1 shows that the 0 was really
    // written.
    EXPECT_EQ(Prefs::GetFloat("VoiceVolume", 1), 0);
    EXPECT_FALSE(BannerStore::areVideosAllowed());
}

TEST_F(AppSettings, APushTapWaitsForARenewalThatIsUnderWay)
{
    ActionLogController::Instance().Init();
    FCMController &push = FCMController::Instance();
    push.registerHandlers();
    load(scene);
    EXPECT_TRUE(isOn("PushSwitch"));
    EXPECT_TRUE(usageEvents().filter("1036/903").isEmpty());

    // Holds the token request back, so that the renewal is still running when the switch is
    // tapped.
    cloud.switches.delay("POST /push/ /tokens", 2);
    push.OnTokenReceivedToken = {};
    push.ApplySettings(true);
    tap("PushSwitch");
    EXPECT_TRUE(push.IsApplySettings() && Util::Utility::IsShowLoadingIcon());
    ASSERT_TRUE(runUntil([] { return !Util::Utility::IsShowLoadingIcon(); }));
    // The renewal was turning push on; the later tap has to win.
    EXPECT_FALSE(isOn("PushSwitch") || push.IsEnable());
    // Opening sent no such event, as checked above, so this one belongs to the tap.
    EXPECT_EQ(usageEvents().filter("1036/903/000").size(), 1);
}

TEST_F(AppSettings, PatrolNotificationsAreOffAtEachOpening)
{
    // The second round proves that "2 weeks" from the first was not kept.
    for (int opening = 0; opening < 2; ++opening) {
        load(scene);
        EXPECT_EQ(item("PatrolChoice")->property("currentText"), "Off");
        tap("PatrolChoice");
        advance(0.4);
        shot("app_settings_patrol");
        tapText("2 weeks");
        EXPECT_EQ(item("PatrolChoice")->property("currentText"), "2 weeks");
    }
}

TEST_F(AppSettings, EachRegionHasItsOwnLegalPages)
{
    for (const UserRegion::Region region : {UserRegion::JP, UserRegion::US}) {
        Prefs::SetEnum(UserRegion::regionKey, region);
        load(scene);
        scrollToEnd();
        shot("app_settings_" + enumName(region));
        EXPECT_EQ(item("CommerceButton")->isVisible(), region == UserRegion::JP);
        EXPECT_EQ(isOnScreen("mivo CA Privacy Notice"), region == UserRegion::US);
        EXPECT_FALSE(item("SoftwareUseButton")->isVisible());
        tap("AgreementButton");
        // The address is asked for inside the loop, under the region just stored.
        EXPECT_EQ(fakePhone.asked.browserPages.last(), URL::TERMS_OF_SERVICE());
    }
}

TEST_F(AppSettings, TheBackKeyClosesTheLicencesAndThenGoesHome)
{
    load(scene);
    scrollToEnd();
    tap("LicenseButton");
    advance(0.4);
    const auto &popup = component<WebviewPopup_Manager>("WebviewPopup_Canvas");
    EXPECT_TRUE(popup.IsOpne());
    pressBack();
    advance(0.2);
    EXPECT_FALSE(popup.IsOpne());
    // With the popup closed, the same key now reaches the page.
    pressBack();
    EXPECT_TRUE(runUntilScene("1004_home"));
}

} // namespace
