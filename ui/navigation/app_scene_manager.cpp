#include "ui/navigation/app_scene_manager.h"

#include "core/settings/flash_manager.h"
#include "core/state/global_params.h"
#include "server/rest/web_pages.h"
#include "ui/guidance/confirm_open_url.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/navigation/home_overlays.h"
#include "ui/navigation/scene_table.h"
#include "ui/navigation/screen_requests.h"
#include "ui/navigation/transition_manager.h"
#include "ui/texts/text_manager.h"
#include "ui/web/web_view_popup.h"

#include <QMetaEnum>

namespace {

using enum appSceneManager::SceneId;
using StartCommand = ScreenRequests::eStartCommand;

struct LastScene {
    QString name;
};

bool isAtHome()
{
    return world().sceneName() == transitionManager::Scene_Name_Home;
}

bool isWifiPage(int screen)
{
    const bool isRetired = screen == s_1018004 || screen == s_1018018 || screen == s_1018019;
    return screen / 1000 == s_1018 && appSceneManager::IsValidSceneId(screen) && !isRetired;
}

void forgetWifiResults()
{
    for (const char *key : {"ConnectSuccess", "QRCodeConnectSuccess", "SsidList"})
        GlobalParams::GetInstance().HashRemove(key);
}

void load(int screen)
{
    const SceneRoute &route = *SceneRoute::of(screen);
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
    BackKeyManager::RemoveAllSceneData();
}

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
    shared<ScreenRequests>().wifiSettingPage = page;
    if (page == s_1018)
        load(s_1018);
    else
        showPage(s_1018, "quor_18_hontai_wifi_setting_SM", page);
}

void openSystemUpdate(StartCommand command)
{
    shared<ScreenRequests>().systemUpdateStartCommand = command;
    load(s_1031);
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
    if (isAtHome())
        m_overlays = world().add<HomeOverlays>(object());
}

void appSceneManager::LoadScreen(int screenToLoad, bool force)
{
    const int screen = screenToLoad;
    shared<LastScene>().name = world().sceneName();
    Log::debug(PrevSceneName() + "->nextScreen :" + QString::number(screen));
    const bool isWifiSetting = screen == s_1018 || isWifiPage(screen);
    if (!isWifiSetting && screen != s_1017)
        forgetWifiResults();
    FlashManager::Instance().Rotate();
    if (!IsValidSceneId(screen))
        return;

    if (isWifiSetting)
        return openWifiSetting(screen);
    if (screen == s_1055 || screen / 1000 == s_1055)
        return showPage(s_1055, "quor_55_hontai_firsttimereg_SM", screen);
    switch (screen) {
    case s_1004: return goHome(force);
    case s_1004000: return goHome(true);
    case s_1001101: return loadAsRoot(screen);

    case s_1034:
    case s_1009101:
    case s_1009102:
    case s_1009103: return toggleOverlay(screen);

    case s_1007: return ConfirmOpenURL::OpenURL(URL::URL_FAN_PAGE());
    case s_1019:
    case s_1035102: return ConfirmOpenURL::OpenURL(URL::URL_SUPPORT_PAGE());
    case s_1020: return ConfirmOpenURL::OpenURL(URL::URL_CONTACT_PAGE());
    case s_1035101: return ConfirmOpenURL::OpenURL(URL::URL_HELP_PAGE());
    case s_1035105: return ConfirmOpenURL::OpenURL(URL::URL_COOPERATE_PAGE());
    case s_1042: return openWebPage(URL::URL_HONTAI_STOR());
    case s_1025: return openContentStore();

    case s_1031: return openSystemUpdate(StartCommand::None);
    case s_1031001: return openSystemUpdate(StartCommand::OpenSystemUpdateStart);
    case s_1031006: return openSystemUpdate(StartCommand::OpenSystemUpdateCheckWifi);
    case s_1031007: return openSystemUpdate(StartCommand::OpenSystemUpdateCheckExecUpdate);
    }
    if (SceneRoute::of(screen))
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
    BackKeyManager::BackKeySetAction(s_1034, HideWebviewPopup);
    const QString title = quor00_TextManager::GetLocalizeString(eStringID::QUOR_STR_BTN_CONTENT_ACTSTORE);
    ShowWebviewPopup(URL::MIVO_STORE(), title, true);
}

void appSceneManager::goHome(bool force)
{
    if (force || !m_overlays)
        return loadAsRoot(s_1004);
    m_overlays->closeFirstOpen();
    BackKeyManager::RemoveAllSceneData();
}

void appSceneManager::toggleOverlay(int screen)
{
    if (m_overlays)
        m_overlays->request(screen);
}

#include "moc_app_scene_manager.cpp"
