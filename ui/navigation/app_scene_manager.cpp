/*
 * Turns a screen id into what it stands for. LoadScreen() notes the scene that is being left,
 * clears Wi-Fi and setup state that no longer applies, and then picks the way: a page within the
 * Wi-Fi or first setup scene, the home screen, one of its overlays, a web page, or a scene from
 * the scene table. Scenes are loaded through load(), which also registers where the back key
 * leads.
 */
#include "ui/navigation/app_scene_manager.h"

#include "core/prefs/flash_manager.h"
#include "core/region/web_pages.h"
#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "ui/guidance/confirm_open_url.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/navigation/home_overlays.h"
#include "ui/navigation/scene_table.h"
#include "ui/navigation/screen_requests.h"
#include "ui/navigation/transition_manager.h"
#include "ui/web/web_view_popup.h"

#include <QMetaEnum>

namespace {

using StartCommand = ScreenRequests::eStartCommand;

// Kept through shared() instead of in a member, so that the static PrevSceneName() can read it
// without a manager.
struct LastScene {
    QString name;
};

bool isAtHome()
{
    return world().sceneName() == transitionManager::Scene_Name_Home;
}

bool isWifiPage(int screen)
{
    const bool isRetired =
        screen == Screens::WifiConnectingWps || screen == Screens::WifiSuccess || screen == Screens::WifiConnecting;
    // The division drops the last three digits: if the setting's own id were 7, its pages would be
    // 7000 to 7999. The retired ones among them are treated like ordinary screens and need a row
    // in the scene table.
    return screen / 1000 == Screens::WifiSetting && appSceneManager::IsValidSceneId(screen) && !isRetired;
}

void forgetWifiResults()
{
    for (const char *key : {"ConnectSuccess", "QRCodeConnectSuccess", "SsidList"})
        app().HashRemove(key);
}

// The screen must have a row in the scene table, as the result of the lookup is used directly.
void load(int screen)
{
    const SceneRoute &route = *SceneRoute::of(screen);
    // A scene that doesn't exist is replaced by a placeholder, which is told the screen's id.
    if (World::hasScene(route.scene))
        world().loadScene(route.scene);
    else
        world().loadScene(route.scene, "PlaceholderScene", {{"screen", screen}});
    if (route.backTo)
        BackKeyManager::BackKeySet(screen, route.backTo);
}

void loadAsRoot(int screen)
{
    load(screen);
    // Comes after load(), which may have just pushed a way back that a root screen must not have.
    BackKeyManager::RemoveAllSceneData();
}

// Switches the page in place if the scene is already there. Otherwise it loads the scene, and
// `page` isn't handed over.
void showPage(int screen, const QString &managerName, int page)
{
    if (world().sceneName() != SceneRoute::of(screen)->scene)
        load(screen);
    else if (auto *manager = world().find<PagedScreen>(managerName))
        manager->LoadScreen(page);
    else
        Log::error(managerName + "が見つかりません");
}

void openWifiSetting(int page)
{
    // Set before showPage(), which passes no page on to a scene that it has to load.
    shared<ScreenRequests>().wifiSettingPage = page;
    // The setting's own id loads the scene afresh even if it is the current one, while a page's id
    // only switches the page there.
    if (page == Screens::WifiSetting)
        load(Screens::WifiSetting);
    else
        showPage(Screens::WifiSetting, "quor_18_hontai_wifi_setting_SM", page);
}

void openSystemUpdate(StartCommand command)
{
    shared<ScreenRequests>().systemUpdateStartCommand = command;
    load(Screens::SystemUpdate);
}

WebviewPopup_Manager *webviewPopup(const QString &caller)
{
    auto *popup = world().find<WebviewPopup_Manager>("WebviewPopup_Canvas");
    if (!popup)
        Log::error("appSceneManager:: " + caller + "  WebviewPopupManager_componentがnullです");
    return popup;
}

} // namespace

bool appSceneManager::IsValidSceneId(int sceneId)
{
    return QMetaEnum::fromType<SceneId>().valueToKey(sceneId) != nullptr;
}

QString appSceneManager::PrevSceneName()
{
    return shared<LastScene>().name;
}

void appSceneManager::start()
{
    // In other scenes m_overlays stays null, by which goHome() and toggleOverlay() can tell that
    // this isn't the home screen.
    if (isAtHome())
        m_overlays = world().add<HomeOverlays>(object());
}

void appSceneManager::LoadScreen(int screenToLoad, bool force)
{
    const int screen = screenToLoad;
    // Has to happen before anything is loaded, to name the scene that is being left. An invalid id
    // is noted too, since the check comes later.
    shared<LastScene>().name = world().sceneName();
    Log::debug(PrevSceneName() + "->nextScreen :" + QString::number(screen));
    const bool isWifiSetting = screen == Screens::WifiSetting || isWifiPage(screen);
    // The results survive as long as the user moves between the Wi-Fi pages and the Wi-Fi status.
    if (!isWifiSetting && screen != Screens::WifiStatus)
        forgetWifiResults();
    FlashManager::Instance().Rotate();
    if (!IsValidSceneId(screen))
        return;

    const bool isFirstSetup = screen == Screens::FirstSetup || screen / 1000 == Screens::FirstSetup;
    // Or a later visit to the Wi-Fi pages would work on the robot that was being set up.
    if (!isFirstSetup && !isWifiSetting)
        app().IsAddHontai_Setting = false;
    if (isWifiSetting)
        return openWifiSetting(screen);
    if (isFirstSetup)
        return showPage(Screens::FirstSetup, "quor_55_hontai_firsttimereg_SM", screen);
    switch (screen) {
    case Screens::Home: return goHome(force);
    case Screens::HomeAnew: return goHome(true);
    case Screens::BootLogo: return loadAsRoot(screen);

    case Screens::SideMenu:
    case Screens::NewsList:
    case Screens::NewsDetail:
    case Screens::CloseNewsDetail: return toggleOverlay(screen);

    case Screens::FanPage: return ConfirmOpenURL::OpenURL(URL::URL_FAN_PAGE());
    case Screens::SupportPage:
    case Screens::MenuSupportPage: return ConfirmOpenURL::OpenURL(URL::URL_SUPPORT_PAGE());
    case Screens::ContactPage: return ConfirmOpenURL::OpenURL(URL::URL_CONTACT_PAGE());
    case Screens::MenuHelpPage: return ConfirmOpenURL::OpenURL(URL::URL_HELP_PAGE());
    case Screens::LinkedAppsPage: return ConfirmOpenURL::OpenURL(URL::URL_COOPERATE_PAGE());
    case Screens::RobotStore: return openWebPage(URL::URL_HONTAI_STOR());
    case Screens::ContentStore: return openContentStore();

    case Screens::SystemUpdate: return openSystemUpdate(StartCommand::None);
    case Screens::SystemUpdateStart: return openSystemUpdate(StartCommand::OpenSystemUpdateStart);
    case Screens::SystemUpdateCheckWifi: return openSystemUpdate(StartCommand::OpenSystemUpdateCheckWifi);
    case Screens::SystemUpdateCheckExecUpdate: return openSystemUpdate(StartCommand::OpenSystemUpdateCheckExecUpdate);
    }
    // An id can be valid and still have no scene. It ends here with an error, before load() would
    // use the missing row.
    if (!SceneRoute::of(screen))
        return Log::error("appSceneManager: the scene table has no row for screen " + QString::number(screen));
    load(screen);
}

void appSceneManager::ShowWebviewPopup(const QString &url, const QString &title, bool targetsNet)
{
    if (WebviewPopup_Manager *popup = webviewPopup("ShowWebviewPopup"))
        popup->Show(url, title, targetsNet);
}

void appSceneManager::HideWebviewPopup()
{
    if (WebviewPopup_Manager *popup = webviewPopup("HideWebviewPopup"))
        popup->Hide();
}

// The store opens over the side menu, and takes over that menu's back entry.
void appSceneManager::openContentStore()
{
    // Pushing under the side menu's id removes that menu's own entry, so the next back press
    // closes the web view and not the menu.
    BackKeyManager::BackKeySetAction(Screens::SideMenu, HideWebviewPopup);
    const QString title = textOf(eStringID::QUOR_STR_BTN_CONTENT_ACTSTORE);
    ShowWebviewPopup(URL::MIVO_STORE(), title, true);
}

void appSceneManager::goHome(bool force)
{
    // Without force, and already at home, nothing is loaded: an open overlay is closed and the
    // back entries are cleared. From another scene m_overlays is null, so home is loaded as the
    // root.
    if (force || !m_overlays)
        return loadAsRoot(Screens::Home);
    m_overlays->closeFirstOpen();
    BackKeyManager::RemoveAllSceneData();
}

void appSceneManager::toggleOverlay(int screen)
{
    // Outside the home screen the request is dropped.
    if (m_overlays)
        m_overlays->request(screen);
}

#include "moc_app_scene_manager.cpp"
