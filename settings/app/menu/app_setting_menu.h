/*
 * Holds the state that a settings page shows and declares what its buttons and switches call. The
 * push and volume taps carry no value, so the new position has to come from the state kept here,
 * while a banner choice hands over the picked status.
 */
#pragma once

#include "ui/popups/simple_popup.h"
#include "ui/web/web_view_popup.h"

// The app's own settings. Each switch works at once, and is kept.
class quor_1036_app_setting_menu_SceneManager : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1036AppSettingMenuSceneManager)
    SCENE_REF(WebviewPopup_Manager, m_WebviewPopup)
    SCENE_REF(SimplePopup_Manager, m_bannerPopup)
    VIEW_STATE(QString, appVersion, {})
    VIEW_STATE(bool, isJapan, true)
    VIEW_STATE(bool, hasSoftwareUse, false)
    VIEW_STATE(bool, pushEnabled, false)
    VIEW_STATE(bool, bgmEnabled, false)
    VIEW_STATE(bool, seEnabled, false)
    // As stored: one of BannerStore::VideoStatus, unless another version of the app wrote it.
    VIEW_STATE(int, bannerStatus, 0)

public:
    Q_INVOKABLE void OnClickKiyakuButton();
    Q_INVOKABLE void OnClickPrivacyPolicyButton();
    Q_INVOKABLE void OnClickCAPrivacyNoticeButton();
    Q_INVOKABLE void OnClickSoftwareUseButton();
    Q_INVOKABLE void OnClickShop01Button();
    Q_INVOKABLE void OnClickShop02Button();
    Q_INVOKABLE void OnClickLicenseInfoButton();
    Q_INVOKABLE void OnClickOSSLicenseButton();

    Q_INVOKABLE void PointerClickPushPermissionSlider();
    Q_INVOKABLE void PointerClickBgmVolumeSlider();
    Q_INVOKABLE void PointerClickSeVolumeSlider();
    Q_INVOKABLE void OnClickBannerButton();
    Q_INVOKABLE void OnClick_Status(int status);

protected:
    void start() override;

private:
    void SetBannerStatus(int status);
    void showVolumes();
    // A task, unlike the volume handlers, because a push change may have to wait for a renewal
    // under way, with the loading icon up until it ends.
    Task<> applyPush(bool enabled);
    // Takes the page by value, so the task keeps its own text across a wait.
    Task<> showLicences(QString page);
};
