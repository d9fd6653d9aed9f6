/*
 * Runs the app's settings menu: opens legal pages and switches push messages, sound and the
 * banner. start() fills the properties from the phone, the region and the stores; later taps on a
 * switch change the stored setting and the property together. Link buttons hand an address to
 * ConfirmOpenURL, while the licence pages open in a web view, inside a task that lasts until it is
 * closed. A push change also runs as a task, as it has to wait for the settings to be applied.
 */
#include "settings/app/menu/app_setting_menu.h"

#include "core/analytics/action_log_controller.h"
#include "core/analytics/kpi.h"
#include "core/prefs/player_pref_manager.h"
#include "core/region/web_pages.h"
#include "core/texts/text_manager.h"
#include "home/tv/banner_store.h"
#include "owner/push/fcm_controller.h"
#include "ui/guidance/confirm_open_url.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/navigation/screens.h"
#include "ui/sound/sound_manager.h"
#include "ui/web/web_view.h"
#include "ui/web/web_view_ui_plugin.h"

#include <QScopeGuard>

using Menu = quor_1036_app_setting_menu_SceneManager;

void Menu::start()
{
    BackKeyManager::BackKeySet(Screens::AppSettings, Screens::Home);
    appVersion = phone().appVersion();
    isJapan = UserRegion::GetCurrRegion() == UserRegion::JP;
    hasSoftwareUse = !URL::softwareUseNotice().isEmpty();
    pushEnabled = FCMController::Instance().IsEnable();
    showVolumes();
    SetBannerStatus(BannerStore::videoStatus());
}

void Menu::OnClickKiyakuButton()
{
    ConfirmOpenURL::OpenURL(URL::TERMS_OF_SERVICE());
}

void Menu::OnClickPrivacyPolicyButton()
{
    ConfirmOpenURL::OpenURL(URL::PRIVACY_POLICY());
}

void Menu::OnClickCAPrivacyNoticeButton()
{
    ConfirmOpenURL::OpenURL(URL::CA_PRIVACY_NOTICE());
}

void Menu::OnClickSoftwareUseButton()
{
    ConfirmOpenURL::OpenURL(URL::softwareUseNotice());
}

void Menu::OnClickShop01Button()
{
    ConfirmOpenURL::OpenURL(URL::URL_SPECIFIED_COMMERCIAL_TRANSACTION_LAW());
}

void Menu::OnClickShop02Button()
{
    ConfirmOpenURL::OpenURL(URL::URL_FUND_SETTLEMENT_METHOD());
}

void Menu::OnClickLicenseInfoButton()
{
    run(showLicences(quor_WebView::URL_LICENSE_INFO));
}

void Menu::OnClickOSSLicenseButton()
{
    run(showLicences(URL::OSS_LICENSE_ANDROID));
}

Task<> Menu::showLicences(QString page)
{
    // A second tap while the page is open must not report another opened view.
    if (m_WebviewPopup->IsOpne())
        co_return;
    WebViewUIPlugin::nativeViewOpened();
    const auto closed = qScopeGuard(WebViewUIPlugin::nativeViewClosed);
    // Back hides the page, which ends the wait below. On leaving, this entry goes first, and then
    // the guard above reports the view closed.
    const BackEntry back(Screens::AppSettings, [this] { m_WebviewPopup->Hide(); });
    m_WebviewPopup->Show(page, textOf(eStringID::QUOR_STR_BTN_CONFIG_LICENSE_INFO), false);
    co_await until([this] { return !m_WebviewPopup->IsOpne(); });
}

void Menu::PointerClickPushPermissionSlider()
{
    pushEnabled = !pushEnabled;
    ActionLogController::Instance().LogScreenView(QString("1036/%1/%2").arg(KPI::PUSH, pushEnabled ? "001" : "000"));
    run(applyPush(pushEnabled));
}

Task<> Menu::applyPush(bool enabled)
{
    const LoadingGuard loading;
    FCMController &push = FCMController::Instance();
    const auto isIdle = [&push] { return !push.IsApplySettings(); };
    co_await until(isIdle); // A renewal that is under way would turn this change down.
    push.SetEnable(enabled);
    push.ApplySettings(true);
    // Keeps the loading sign up until the new setting has been applied.
    co_await until(isIdle);
}

void Menu::PointerClickBgmVolumeSlider()
{
    soundManager::SetBgmVolume(bgmEnabled ? 0 : 1);
    PlayerPref_Manager::Save();
    showVolumes();
}

void Menu::PointerClickSeVolumeSlider()
{
    const float volume = seEnabled ? 0 : 1;
    soundManager::SetSeVolume(volume);
    // Voices follow the switch for effects; showVolumes() reads only the effects volume back.
    soundManager::SetVoiceVolume(volume);
    PlayerPref_Manager::Save();
    showVolumes();
}

void Menu::showVolumes()
{
    // Anything below full volume shows as off, so a stored 0.5 goes to 1 at the first tap and to 0
    // at the next.
    bgmEnabled = soundManager::GetBgmVolume() >= 1;
    seEnabled = soundManager::GetSeVolume() >= 1;
}

void Menu::OnClickBannerButton()
{
    run(m_bannerPopup->Ask(Screens::AppSettings));
}

void Menu::OnClick_Status(int status)
{
    SetBannerStatus(status);
    m_bannerPopup->OnClickNoButton();
}

// Serves both start() and a choice in the popup, so start() writes back the status that it has
// just read.
void Menu::SetBannerStatus(int status)
{
    BannerStore::saveVideoStatus(status);
    bannerStatus = status;
}

#include "moc_app_setting_menu.cpp"
