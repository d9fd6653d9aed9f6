#pragma once

#include "engine/scene/component.h"
#include "engine/scene/fields.h"
#include "home/loginbonus/login_bonus_popup.h"
#include "ui/home_menu/setting_menu.h"
#include "ui/popups/simple_popup.h"

#include <QStringList>

struct RobotInfo;

// Which of home's buttons and menu entries an owner sees, and where they lead.
class HomeMenus : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(quor_1034_setting_menu, settingMenu)
    SCENE_REF(SimplePopup_Manager, m_CheckSignOutPopup)
    SCENE_REF(LoginBonusPopupController, loginBonusPopupController)
    SCENE_REF(QQuickItem, challdengeEventJoiningButton)

    VIEW_STATE(bool, isSignedIn, false)
    VIEW_STATE(bool, showsFirstSetupButton, false)
    VIEW_STATE(bool, showsSignInButton, false)
    VIEW_STATE(bool, showsHontaiChangeButton, false)
    VIEW_STATE(bool, showsStoreButton, false)
    VIEW_STATE(bool, showsPlayButton, false)
    VIEW_STATE(bool, showsSceneButton, false)
    // The picture of the robot's state on its button; empty in its normal state.
    VIEW_STATE(QString, sceneButtonIcon, {})
    VIEW_STATE(bool, isBrovanMode, false)
    VIEW_STATE(bool, showsFeedButton, false)
    VIEW_STATE(bool, isFeedButtonNew, false)

    // The side menu from top to bottom, by the names that SideMenu.qml knows.
    VIEW_STATE(QStringList, menuEntries, {})
    VIEW_STATE(bool, canRegisterRobot, true)

public:
    static bool IsEnableFirstSetupButton();
    static bool IsEnableHontaiChangeButton();
    static bool IsEnableStoreButton();
    static bool IsEnablePlayButton();

    void SetupSubMenuButton();
    void SetSceneButtonIcon(const RobotInfo &robotInfo);
    void SetActiveFeedButton();
    void SetFeedButtonNew(bool flag) { isFeedButtonNew = flag; }
    void SetupMenu();

    void resetChallengeButton();
    // Takes the place of a refresh that is still under way.
    void ApplyChallengeEventInfo();

    Q_INVOKABLE void OnClick_HontaiSceneButton();
    Q_INVOKABLE void OnClick_MivoStoreButton();
    Q_INVOKABLE void OnClickFeedButton();
    Q_INVOKABLE void OnClickAccountSetting();
    Q_INVOKABLE void OnClick_FirstRegButton() { HontaiRegist(); }
    Q_INVOKABLE void OnClickZukanTestButton();
    Q_INVOKABLE void OnClick_ShowLoginBonus();
    Q_INVOKABLE void OnClick_MivoPrivacyPolicyLink();
    Q_INVOKABLE void OpenChallengePage();

signals:
    // The owner leaves for the robot's system update.
    void systemUpdate();

private:
    Task<> refreshChallengeButton();
    Task<> offerSignOut();
    void guideToSystemUpdate();

    QString challengeCampaignSiteURL;
    TaskHandle challengeEventCoroutine;
};
