/*
 * Declares the component that leads the home screen, with a reference to each part it works with.
 * Its work is written as tasks, which can wait for an answer without stopping the frame, beside
 * plain methods that begin something and return. Coming home and changing robots each have a
 * handle of their own, and isBusy() is read from those two. What is asked for at the start is
 * handed on as a value, from the method that asks to the one that waits.
 */
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/fields.h"
#include "home/loginbonus/login_bonus_popup.h"
#include "home/menu/home_menus.h"
#include "home/news/news_manager.h"
#include "home/notices/backup_notice.h"
#include "home/notices/friend_visit.h"
#include "home/notices/quit_question.h"
#include "home/picker/robot_picker.h"
#include "home/scene/header_views.h"
#include "home/scene/robot_likeness.h"
#include "home/tv/home_mode_manager.h"
#include "owner/boot/app_version_check.h"
#include "robot3d/camera/background_gesture_handler.h"
#include "shop/popup/purchase_popup.h"

// Leads the home screen's parts through its two long flows: coming home, and changing to another robot.
// Both send their requests early and wait for them in a fixed order, so that their popups come one at a time.
class quor_1004_home_SceneManager : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1004HomeSceneManager)
    SCENE_REF(RobotLikeness, likeness)
    SCENE_REF(HomeMenus, menus)
    SCENE_REF(RobotPicker, picker)
    SCENE_REF(HomeModeManager, ozleHomeModeManager)
    SCENE_REF(quor_1009_news_NewsManager, m_NewsManager)
    SCENE_REF(quor_1008_common_view_Manager, commonView)
    SCENE_REF(quor_common_info_controller, commonInfo)
    SCENE_REF(quor_06_play::BackgroundGestureHandler, backgroundGesture)
    SCENE_REF(AppVersionCheckManager, m_AppVersionCheckManager)
    SCENE_REF(LoginBonusPopupController, loginBonusPopupController)
    SCENE_REF(BackupNotice, backupNotice)
    SCENE_REF(FriendVisit, friendVisit)
    SCENE_REF(QuitQuestion, quitQuestion)
    SCENE_REF(PurchasePopupController, purchasePopupController)
    // Empty unless the app talks to test servers.
    VIEW_STATE(QString, testUrlCheckText, {})

public:
    void OnApplicationPauseForTransition();
    // Either flow is under way.
    bool isBusy() const { return m_start.isRunning() || m_robotChange.isRunning(); }

protected:
    void start() override;
    void removed() override;

private:
    // Only named here. A method can be declared to take or return them by value, but they must be
    // complete wherever it is defined or called.
    struct Happenings;
    struct Expected;

    Task<> comeHome();
    Expected askEarly();
    Happenings askForWhatHappened();
    void setTheStage();
    Task<AppVersionCheckManager::UpdateCheckResult> CheckAppUpdate();
    Task<bool> checkAppAndRobots(Expected expected);
    Task<> takeAfterTheRobot();
    Task<> tellWhatHappened(Happenings happenings);
    Task<> giveUpAndRestart();
    // No task, so a reference will do. The tasks take their ErrorsToldOnce by value, because a
    // reference could outlive its object while they wait.
    void beginTheDay(const ErrorsToldOnce &errors);
    Task<> UpdateLatestAssetBundleMasterAndDependedContents(ErrorsToldOnce errors);

    void beginNewsAndBanners();
    void startNewsAndBanners(bool withSetupTVIcon);
    Task<> SetupNewsBannerCoroutine(bool withSetupTVIcon);

    void changeRobot(Task<> change);
    // The id comes by value, so the task keeps its own copy across every wait, even if another
    // robot is selected meanwhile.
    Task<> hontaiChangeItemCoroutine(QString cdid);
    Task<> changeOutfit(bool isHospitalized);
    Task<> followTheCalendar();
    Task<> followTheNews(QString cdid);
    void showWhoIsHome();
    void updateHeader();

    // isBusy() looks at the first two alone. Clothes or news may still be on their way when it
    // says false.
    TaskHandle m_start, m_robotChange, m_outfitChange, m_setupNewsBannerCoroutine;
    bool isFriendTutorial = false;
};
