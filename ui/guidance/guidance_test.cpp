/*
 * Checks how the guidance notices close, lead to their screens and name a return scene, and which
 * addresses reach the browser. A fake phone records the pages asked for and plays an owner with a
 * screen reader or without a browser. The return scenes and the screen reader flag are shared
 * state, so the tests set them before they act. The last test takes pictures of the notices in
 * both languages.
 */
#include "core/region/web_pages.h"
#include "core/state/global_params.h"
#include "standin/testing/cloud_fixture.h"
#include "ui/guidance/confirm_open_url.h"
#include "ui/guidance/guidance_popups.h"
#include "ui/navigation/screen_requests.h"
#include "ui/navigation/transition_manager.h"
#include "ui/testing/empty_screens.h"
#include "ui/testing/ui_fixture.h"

namespace {

class Guidance : public UiTest {
public:
    Guidance()
    {
        emptyScreens(*this, {Screens::SystemUpdate, Screens::PhotoSetting, Screens::AppSettings});
        loadScreen();
    }
};

const QStringList kinds{"GuidanceSysemUpdatePopup_Canvas", "GuidancePhotoEnablePopup_Canvas",
                        "GuidancePushEnablePopup_Canvas"};

TEST_F(Guidance, LaterAndTheBackKeyCloseItAndGiveTheKeyBackToTheScreen)
{
    // Stands for the screen's own back key entry. Once the notice has closed, it has to be the one
    // entry left.
    BackKeyManager::BackKeySet(1, 1004);
    auto &guidance = GuidanceSystemUpdateManager::Instance();
    int hides = 0;
    // The first round closes with the back key and the second with the button. Both have to run
    // onHide, which makes two calls.
    for (const bool byKey : {true, false}) {
        guidance.Show(1076, [&] { ++hides; });
        finishAnimation();
        byKey ? pressBack() : tapText("Later");
        await(guidance.WaitUntilClosed());
        EXPECT_EQ(BackKeyManager::ids(), QList{1});
    }
    EXPECT_EQ(hides, 2);
}

TEST_F(Guidance, LeadsToItsScreenAndTellsItWhereToReturn)
{
    // In the last two columns, 1026 is what a fresh ScreenRequests holds, so it marks a scene that
    // wasn't handed over. The second row shows -1 wiping out 1076 for the system update, and the
    // third shows 0 leaving 1063 for the photo setting.
    const struct {
        QString kind;
        QList<int> backScenes;
        QString scene;
        int updateReturn, photoReturn;
    } cases[] = {
        {kinds[0], {1076}, "1031_system_update_setting", 1076, 1026},
        {kinds[0], {1076, -1}, "1031_system_update_setting", 1026, 1026},
        {kinds[1], {1063, 0}, "1027_hontai_setting_photo", 1026, 1063},
        {kinds[2], {1063}, "1036_app_setting_menu", 1026, 1026},
    };
    for (const auto &expected : cases) {
        SCOPED_TRACE(expected.kind.toStdString());
        loadScreen();
        // Shared between the cases, so a return scene left by the one before could hide a missing
        // hand-over.
        shared<ScreenRequests>() = {};
        bool left = false;
        auto *popup = world().spawn<GuidancePopup>(expected.kind);
        for (const int backScene : expected.backScenes)
            popup->Show(backScene, {}, [&] { left = true; });
        finishAnimation();
        tap("YesButton");
        EXPECT_TRUE(left && runUntilScene(expected.scene));
        EXPECT_EQ(shared<ScreenRequests>().systemUpdateBackSceneId, expected.updateReturn);
        EXPECT_EQ(shared<ScreenRequests>().photoSettingBackSceneId, expected.photoReturn);
    }
}

TEST_F(Guidance, OnlyWebAddressesAreOpened)
{
    // The last address alone may pass. "https:" has the right scheme but no host, and the capitals
    // of the last one come out in lower case because QUrl normalises the scheme.
    for (const char *url :
         {"file:///etc/passwd", "intent://x#Intent;end", "javascript:alert(1)", "https:", "", "HTTPS://example.com/a"})
        ConfirmOpenURL::OpenURL(url);
    EXPECT_EQ(fakePhone.asked.browserPages, QList{QUrl("https://example.com/a")});
}

TEST_F(Guidance, WithoutABrowserTheOwnerGetsTheAddress)
{
    // With no app to take the page, the address is shown and put on the clipboard instead.
    fakePhone.state.hasOtherApps = false;
    ConfirmOpenURL::OpenURL("https://example.com/a");
    finishAnimation();
    EXPECT_TRUE(isOnScreen("https://example.com/a\n\nThe text has been copied to the clipboard."));
    EXPECT_EQ(fakePhone.state.clipboard, "https://example.com/a");
}

TEST_F(Guidance, WithAScreenReaderAPageOpensOnlyOnceTouchExplorationIsOn)
{
    app().isTalkBackRunning = fakePhone.state.screenReader = true;
    // Cancelled before touch exploration comes on, so this page must not open later together with
    // the wanted one.
    ConfirmOpenURL::OpenURL("https://example.com/dismissed");
    finishAnimation();
    tapText("Cancel");
    finishAnimation();
    ConfirmOpenURL::OpenURL("https://example.com/wanted");
    // The notice has been up for a second and the page must still be waiting.
    advance(1);
    EXPECT_TRUE(fakePhone.asked.browserPages.isEmpty());

    fakePhone.state.touchExploration = true;
    finishAnimation();
    EXPECT_EQ(fakePhone.asked.browserPages, QList{QUrl("https://example.com/wanted")});
    EXPECT_FALSE(world().find("ConfirmOpenURL_Canvas"));
}

using WebScreens = CloudTest;

TEST_F(WebScreens, OpenTheBrowserAndOnlyTheStoreNeverAsks)
{
    loadQml("import Mivo.Ui; AppScene {}");
    const std::pair<int, QString> pages[] = {
        {1007, URL::URL_FAN_PAGE()},     {1019, URL::URL_SUPPORT_PAGE()},    {1020, URL::URL_CONTACT_PAGE()},
        {1035101, URL::URL_HELP_PAGE()}, {1035102, URL::URL_SUPPORT_PAGE()}, {1035105, URL::URL_COOPERATE_PAGE()},
        {1042, URL::URL_HONTAI_STOR()},
    };
    for (const bool screenReader : {false, true}) {
        app().isTalkBackRunning = screenReader;
        for (const auto &[screen, url] : pages) {
            // The check reads the first entry, so a page left from the screen before would be
            // taken for this one's.
            fakePhone.asked.browserPages.clear();
            Util::Utility::GoToScene(screen);
            step(2);
            // An empty list gives an empty QUrl, which is what a running screen reader leaves for
            // each screen but 1042.
            EXPECT_EQ(fakePhone.asked.browserPages.value(0), screenReader && screen != 1042 ? QUrl() : QUrl(url));
        }
    }
}

TEST_F(Guidance, LooksRightInBothLanguages)
{
    inBothLanguages([this] {
        for (const QString &kind : kinds) {
            world().spawn<GuidancePopup>(kind)->Show();
            shotAfresh(kind);
        }
        // Without this the address would go straight to the browser and there would be no notice
        // to picture.
        app().isTalkBackRunning = true;
        ConfirmOpenURL::OpenURL("https://example.com");
        shotAfresh("GuidanceToBrowser");
    });
}

} // namespace
