#include "home/scene/home_scene.h"

#include "core/region/web_pages.h"
#include "core/robots/status_pollers.h"
#include "core/session/scene_helpers.h"
#include "core/session/session_helpers.h"
#include "core/signin/sign_in.h"
#include "core/state/global_params.h"
#include "home/scene/home_guests.h"
#include "server/legacy/quor_processor.h"
#include "server/packages/asset_bundle_loader.h"
#include "server/push/fcm_controller.h"
#include "server/queue/api_popup_manager.h"
#include "server/shop/present_box.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/app_scene_manager.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/popups/dialog_managers.h"
#include "ui/sound/sound_manager.h"
#include "ui/texts/text_manager.h"

using namespace Util::Utility;
using quorAssetBundles::AssetBundleLoader;

namespace {

constexpr double longestNewsWait = 10;
constexpr int seasonalityMasterTimeout = 30;

GlobalParams &app()
{
    return GlobalParams::GetInstance();
}

// The icon takes three frames to go, so it doesn't flicker when the step has nothing to show.
Task<> withoutLoadingIcon(Task<> step)
{
    HideLoadingIcon(false);
    co_await step;
    ShowLoadingIcon(true);
}

} // namespace

void quor_1004_home_SceneManager::start()
{
    connect(&app(), &GlobalParams::returnedToHome, this, &quor_1004_home_SceneManager::OnApplicationPauseForTransition);
    connect(picker, &RobotPicker::picked, this, [this](const QString &cdid) {
        m_robotChange.stop();
        m_robotChange = run(hontaiChangeItemCoroutine(cdid));
    });
    m_start = run(comeHome());
}

void quor_1004_home_SceneManager::removed()
{
    if (auto *processor = world().existingService<quorProcessor>())
        processor->Stop_RESTAPI_process();
    if (auto *loader = AssetBundleLoader::existing())
        loader->CancelAllLoading(true);
}

Task<> quor_1004_home_SceneManager::comeHome()
{
    StopWatchEnd("1000_Boot - Before_1004_Home");
    StopWatchBegin("1004_Home");
    StopWatchBegin("1004_Home1");
    NativeDebugLogWarning(QString("Homeに遷移した時間: %1").arg(world().clock().real()));
    ShowLoadingIcon(true);
    quorAPIPopupManager::Instance().setTellsEachErrorOnce(true);

    const bool isSignedIn = GlobalParams::IsSignIn();
    const bool knowsRobots = isSignedIn && app().HasAnyRobot();
    TaskHandle robotList;
    if (knowsRobots) {
        startNewsAndBanners(true);
        askForWhatHappened();
        menus->SetupSubMenuButton();
        updateHeader();
    } else if (isSignedIn) {
        robotList =
            run([this]() -> Task<> { setupRobotInfoResult = co_await RiRode::SignIn::SetupRobotInfoCoroutine(); });
    }
    if (isSignedIn)
        purchasePopupController->SetupIAPCheckOnly();
    const TaskHandle updateCheck = run(CheckAppUpdate());

    isFriendTutorial = friendVisit->takePendingTutorial();
    if (isFriendTutorial)
        BackKeyManager::SetEnableForTutorial(false);
    FCMController::Instance().CheckAndPutNotificationEnable();
    phone().setKeepAwake(false);
    menus->resetChallengeButton();
    NativeDebugLog("ホーム表示処理開始");
    if (URL::IsTestURL())
        testUrlCheckText = QString("TEST(%1)").arg(AppVersionCodeManager::GetVersionCode());
    GetSoundManager()->Play_BGM(BGM::HomeMain);
    ozleHomeModeManager->Init();
    if (isFriendTutorial)
        co_return co_await friendVisit->showTutorial();

    co_await updateCheck;
    co_await withoutLoadingIcon(m_AppVersionCheckManager->ShowUpdatePopup(checkUpdateResult));
    co_await robotList;
    if (!setupRobotInfoResult)
        co_return co_await giveUpAndRestart();

    StopWatchEnd("1004_Home1");
    StopWatchBegin("1004_Home2");
    const RobotInfo robot = app().GetCurrentRobotInfo();
    likeness->takeBodyColor();
    if (!knowsRobots)
        startNewsAndBanners(true);
    if (isSignedIn && !knowsRobots)
        askForWhatHappened();
    co_await likeness->FetchAndApplyRobotsSystemSetting();
    ShowLoadingIcon(true); // An error popup meanwhile would have lifted the block.
    co_await likeness->LoadAndSetupTavlinData();
    if (isSignedIn)
        co_await tellWhatHappened();
    HideLoadingIcon(false);

    StopWatchEnd("1004_Home2");
    StopWatchBegin("1004_Home3");
    beginTheDay(robot);
    for (const char *label : {"1004_Home3", "1004_Home", "1000_Boot - 1004_Home"})
        StopWatchEnd(label);
}

void quor_1004_home_SceneManager::askForWhatHappened()
{
    m_friendCheck = friendVisit->CheckFriendCoroutineForAPI();
    if (app().GetCurrentRobotInfo().IsRobotSetupCompleted())
        m_popupHistory = BackupNotice::requestPopupHistory();
    m_loginBonusSetup =
        run([this]() -> Task<> { isSuccessLoginBonusSetup = co_await loginBonusPopupController->Setup(false); });
    m_presentsRead = run([this]() -> Task<> {
        co_await m_loginBonusSetup; // Today's stamp may put a gift into the box.
        apiProcUserPresents = co_await PresentBox::SetupUserPresentsCoroutine(false);
    });
}

// The boot logo has checked at launch; a check is due again after each stay in the background.
Task<> quor_1004_home_SceneManager::CheckAppUpdate()
{
    if (!app().needAppUpdateCheck)
        co_return NativeDebugLogWarning("CheckAppUpdate: アプリのバージョンはチェック済みなので行わない");
    if (const auto result = co_await m_AppVersionCheckManager->CheckForUpdate(false))
        checkUpdateResult = *result;
    app().needAppUpdateCheck = false;
}

Task<> quor_1004_home_SceneManager::giveUpAndRestart()
{
    HideLoadingIcon(false);
    const QString message = quor00_TextManager::GetLocalizeText(eStringID::QUOR_STR_ERR_TITLE_CONNECT_ERR);
    co_await SimplePopupNormalManager::Instance().Tell({.descCenter = message});
    Reboot();
}

Task<> quor_1004_home_SceneManager::tellWhatHappened()
{
    co_await m_loginBonusSetup;
    co_await withoutLoadingIcon(loginBonusPopupController->ShowLoginBonusCoroutine(true, isSuccessLoginBonusSetup));

    co_await m_presentsRead;
    HideLoadingIcon(false);
    const PresentBox::Presents presents = co_await PresentBox::GetUserPresentsWithErrorCoroutine(apiProcUserPresents);
    ShowLoadingIcon(true);
    menus->SetFeedButtonNew(presents && presents->IsNewDisp());

    if (m_popupHistory) {
        co_await m_popupHistory->WaitUntilDone();
        co_await withoutLoadingIcon(backupNotice->ProcPopupHistoryCoroutine(m_popupHistory));
    }

    co_await m_friendCheck;
    co_await withoutLoadingIcon(friendVisit->CheckFriendCoroutineForProc());
}

void quor_1004_home_SceneManager::beginTheDay(const RobotInfo &robot)
{
    app().ApplyRobotInfoNameTmp();
    StatusPollers::ApplyAndStartPollingIfNeeds();

    likeness->InitBackgroundColor();
    menus->SetupSubMenuButton();
    updateHeader();
    menus->SetupMenu();
    backgroundGesture->Init();
    menus->SetActiveFeedButton();

    run(UpdateLatestAssetBundleMasterAndDependedContents(robot));
    run(likeness->ProcessAPIAcesses());
    quitQuestion->AppliQuitCheckSet();
    likeness->SetupEmotionSyncManager();
    likeness->startBehavior();
}

Task<> quor_1004_home_SceneManager::UpdateLatestAssetBundleMasterAndDependedContents(RobotInfo robot)
{
    const quorAssetBundles::Operation seasonality = AssetBundleLoader::Instance().UpdateAssetBundleMaster(
        ServerDataUtility::ServerDirectory::seasonality, seasonalityMasterTimeout);
    if (GlobalParams::IsSignIn())
        co_await likeness->dress();
    quorAPIPopupManager::Instance().setTellsEachErrorOnce(false); // The clothes are the last of the start to tell one.
    co_await seasonality;

    menus->ApplyChallengeEventInfo();
    if (auto *events = world().findByType<HomeGuest::SeasonalEvents>()) {
        co_await events->UpdateMaster();
        co_await events->ExecuteEventCommands(Screens::Home);
    }
    if (robot.cdid != app().cdid()) // Another was picked meanwhile.
        robot = app().GetCurrentRobotInfo();
    likeness->ozleController->SetHospitalizedAccessoryEnabled(robot.hospitalized);
}

void quor_1004_home_SceneManager::OnApplicationPauseForTransition()
{
    if (!isFriendTutorial && !m_setupNewsBannerCoroutine.isRunning())
        startNewsAndBanners(false);
}

void quor_1004_home_SceneManager::startNewsAndBanners(bool withSetupTVIcon)
{
    m_setupNewsBannerCoroutine = run(SetupNewsBannerCoroutine(withSetupTVIcon));
}

// The TV rests while the news loads.
Task<> quor_1004_home_SceneManager::SetupNewsBannerCoroutine(bool withSetupTVIcon)
{
    HomeModeManager &tv = *ozleHomeModeManager;
    const bool wasOn = tv.IsTVOn();
    tv.RequestBannerContentsPause();
    tv.doNewsSetup = true;
    m_NewsManager->Setup();

    const double deadline = world().clock().real() + longestNewsWait;
    co_await nextFrame(); // By then the banners have been asked for.
    co_await until([&] {
        return (m_NewsManager->isSetupComplete && !m_NewsManager->IsThumbnailLoading())
               || world().clock().real() >= deadline;
    });
    tv.doNewsSetup = false;
    if (wasOn)
        tv.RequestBannerContentsPlay();

    co_await until([&] { return !tv.IsDuringBannerDataGetAndSetup(); });
    if (withSetupTVIcon)
        tv.SetupTV();
}

Task<> quor_1004_home_SceneManager::hontaiChangeItemCoroutine(QString cdid)
{
    co_await m_start; // Any error popup lifts the input block, so a robot can be picked before that has ended.
    app().setCdid(cdid);
    const RobotInfo robot = app().GetCurrentRobotInfo();
    NativeDebugLog("selected :" + cdid + ' ' + robot.name);
    updateHeader();
    likeness->takeBodyColor();
    const ApiProc popupHistory = BackupNotice::requestPopupHistory();
    menus->SetSceneButtonIcon(robot);

    ShowLoadingIcon(true);
    ozleController_home &controller = *likeness->ozleController;
    controller.SetMivoChange();
    const TaskHandle dressing = co_await likeness->beginToChangeClothes();
    ozleHomeModeManager->SetMivoChange();
    menus->SetActiveFeedButton();
    if (auto *events = world().findByType<HomeGuest::SeasonalEvents>())
        co_await events->ReExecuteAttachMivoAccessoryCommands(controller.Attachment, Screens::Home);
    co_await dressing;
    controller.SetHospitalizedAccessoryEnabled(robot.hospitalized);

    menus->ApplyChallengeEventInfo();
    const TaskHandle friendCheck = friendVisit->CheckFriendCoroutineForAPI();
    ShowLoadingIcon(true); // An error popup of the clothes would have lifted the block.
    co_await likeness->FetchAndApplyRobotsSystemSetting();
    app().ApplyRobotInfoNameTmp(); // The brain read would drop a new name.
    updateHeader();
    co_await popupHistory->WaitUntilDone();
    run(likeness->ProcessAPIAcesses());

    HideLoadingIcon(false);
    co_await picker->hide();
    co_await backupNotice->ProcPopupHistoryCoroutine(popupHistory);
    ShowLoadingIcon(true);
    co_await friendCheck;
    HideLoadingIcon(false);
    co_await friendVisit->CheckFriendCoroutineForProc();
    controller.StopBehavior();
    controller.StartBehavior();
}

void quor_1004_home_SceneManager::updateHeader()
{
    commonView->UpdateCommonView();
    commonInfo->UpdateCommonInfo();
}

#include "moc_home_scene.cpp"
