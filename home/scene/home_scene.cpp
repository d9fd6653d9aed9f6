/*
 * Runs the home screen from arrival until the scene is removed. comeHome() is the main path: it
 * sends the early requests, sets the stage, waits for the update check and the robots, applies the
 * robot's looks, shows what happened since the last visit and starts the day's work. Requests go
 * out early, while their popups come one after another. Changing the robot is a second path
 * through changeRobot(), which stops a change still under way. Both read the current robot from
 * the app's state.
 */
#include "home/scene/home_scene.h"

#include "core/region/web_pages.h"
#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "core/time/date_utility.h"
#include "engine/tasks/answer.h"
#include "owner/links/deep_link_manager.h"
#include "owner/push/fcm_controller.h"
#include "owner/robots/status_pollers.h"
#include "owner/session/scene_helpers.h"
#include "owner/session/session_helpers.h"
#include "owner/signin/sign_in.h"
#include "playroom/events/limited_time_event_master.h"
#include "server/legacy/quor_processor.h"
#include "server/packages/asset_bundle_loader.h"
#include "server/shop/present_box.h"
#include "server/shop/shop_requests.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/app_scene_manager.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/navigation/transition_manager.h"
#include "ui/popups/dialog_managers.h"
#include "ui/sound/sound_manager.h"

using namespace Util::Utility;
using quorAssetBundles::AssetBundleLoader;

namespace {

constexpr double longestNewsWait = 10;
constexpr double longestOutfitWait = 5; // After that the robot changes before the owner's eyes.
constexpr int seasonalityMasterTimeout = 30;

// Logs how long its scope took.
struct [[nodiscard]] Timed {
    // Keeps the pointer, so the label has to outlive the scope, as a literal does. In a coroutine
    // the time spent waiting counts too.
    explicit Timed(const char *label) : label(label) { StopWatchBegin(label); }
    ~Timed() { StopWatchEnd(label); }
    const char *label;
};

} // namespace

// What is being asked about the time since the owner's last visit.
struct quor_1004_home_SceneManager::Happenings {
    TaskHandle friendCheck;
    // Left empty while the robot's setup isn't completed; tellWhatHappened() then skips the backup
    // notice.
    ApiProc popupHistory;
    Answer<bool> hasLoginBonus;
    Answer<ApiProc> presents;
};

// askEarly() fills at most one of the first two. Both stay empty when nobody is signed in, which
// counts as knowing the robots.
struct quor_1004_home_SceneManager::Expected {
    std::optional<Happenings> happenings;     // Asked for at once when the robots are known,
    std::optional<Answer<bool>> hasRobotList; // and otherwise after this.
    Answer<AppVersionCheckManager::UpdateCheckResult> update;
};

void quor_1004_home_SceneManager::start()
{
    // Both ways to choose a robot end in changeRobot(); the one from the news first waits to see
    // whether home stays.
    connect(picker, &RobotPicker::picked, this,
            [this](const QString &cdid) { changeRobot(hontaiChangeItemCoroutine(cdid)); });
    connect(m_NewsManager->m_NewsDetailManager, &quor_09_news_NewsDetailManager::robotChanged, this,
            [this](const QString &cdid) { changeRobot(followTheNews(cdid)); });
    StopWatchEnd("1000_Boot - Before_1004_Home");
    NativeDebugLogWarning(QString("Homeに遷移した時間: %1").arg(world().clock().real()));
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
    const Timed timed("1004_Home");
    const ErrorsToldOnce errors = ErrorsToldOnce::begin();
    if (HasRebooted())
        errors.claim(ErrorPopup_Manager::eMaintenance);
    const ErrorsToldOnce::Cover cover(errors);
    const LoadingGuard loading;

    Expected expected = askEarly();
    setTheStage();
    if (isFriendTutorial) {
        run(friendVisit->showTutorial());
        co_return;
    }
    const bool knowsRobots = co_await checkAppAndRobots(expected);
    // After a reboot home goes on without the list, or a lasting failure would restart the app
    // again and again.
    if (!knowsRobots && !HasRebooted())
        co_return co_await giveUpAndRestart();
    // A link has waited for the robots.
    if (knowsRobots && expected.hasRobotList && DeepLinkManager::Instance().IsAnyRegistered())
        co_return GoToHomeOrGuidanceScene();
    // Empty here means that askEarly() didn't know the robots or that nobody is signed in. News
    // and banners are begun without a sign-in as well; bonus, presents and friends need one.
    if (!expected.happenings) {
        beginNewsAndBanners();
        if (GlobalParams::IsSignIn())
            expected.happenings = askForWhatHappened();
        showWhoIsHome();
    }
    co_await takeAfterTheRobot();
    if (expected.happenings)
        co_await tellWhatHappened(*expected.happenings);
    beginTheDay(errors);
    StopWatchEnd("1000_Boot - 1004_Home");
}

auto quor_1004_home_SceneManager::askEarly() -> Expected
{
    Expected expected;
    if (GlobalParams::IsSignIn() && app().HasAnyRobot() && !app().isRobotListUnread) {
        beginNewsAndBanners();
        expected.happenings = askForWhatHappened();
        showWhoIsHome();
    } else if (GlobalParams::IsSignIn()) {
        expected.hasRobotList = startOn(*this, RiRode::SignIn::SetupRobotInfoCoroutine());
    }
    if (GlobalParams::IsSignIn())
        purchasePopupController->SetupIAPCheckOnly();
    expected.update = startOn(*this, CheckAppUpdate());
    return expected;
}

auto quor_1004_home_SceneManager::askForWhatHappened() -> Happenings
{
    // This task can outlive the lambda object, which ends with the function. Captures would
    // dangle, so what it needs comes in as parameters by value, which live in the coroutine's
    // frame.
    const auto readPresents = [](Answer<bool> hasLoginBonus, ErrorsToldOnce errors) -> Task<ApiProc> {
        co_await hasLoginBonus.wait(); // Today's stamp may put a gift into the box.
        co_return co_await sendCovered(quorAPIRequest_PurchaseGetUsersPresents(app().cuid()), errors);
    };
    Happenings happenings{friendVisit->CheckFriendCoroutineForAPI()};
    if (app().GetCurrentRobotInfo().IsRobotSetupCompleted())
        happenings.popupHistory = BackupNotice::requestPopupHistory();
    happenings.hasLoginBonus = startOn(*this, loginBonusPopupController->Setup(false));
    happenings.presents = startOn(*this, readPresents(happenings.hasLoginBonus, ErrorsToldOnce::covering()));
    return happenings;
}

void quor_1004_home_SceneManager::setTheStage()
{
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
}

// The boot logo has checked at launch; a check is due again after each stay in the background.
Task<AppVersionCheckManager::UpdateCheckResult> quor_1004_home_SceneManager::CheckAppUpdate()
{
    if (!app().needAppUpdateCheck) {
        NativeDebugLogWarning("CheckAppUpdate: アプリのバージョンはチェック済みなので行わない");
        co_return {};
    }
    const auto result = co_await m_AppVersionCheckManager->CheckForUpdate(false);
    // Cleared even if the check gave no result, so a failed check isn't repeated until the flag is
    // set again.
    app().needAppUpdateCheck = false;
    co_return result.value_or(AppVersionCheckManager::UpdateCheckResult());
}

// False when the robot list was needed and couldn't be read.
Task<bool> quor_1004_home_SceneManager::checkAppAndRobots(Expected expected)
{
    const Timed timed("1004_Home1");
    // The popup comes before the wait for the robots. Their request has been under way since
    // askEarly(), so the popup's time isn't lost.
    co_await m_AppVersionCheckManager->ShowUpdatePopup(co_await expected.update.wait());
    co_return !expected.hasRobotList || co_await expected.hasRobotList->wait();
}

Task<> quor_1004_home_SceneManager::giveUpAndRestart()
{
    const QString message = textOf(eStringID::QUOR_STR_ERR_TITLE_CONNECT_ERR);
    co_await SimplePopupNormalManager::Instance().Tell({.descCenter = message});
    Reboot();
}

Task<> quor_1004_home_SceneManager::takeAfterTheRobot()
{
    const Timed timed("1004_Home2");
    likeness->takeBodyColor();
    // Runs beside the fetch of the settings: if they take 3 and 2 seconds, both are done after 3
    // instead of 5.
    const TaskHandle dances = run(likeness->LoadAndSetupTavlinData());
    co_await likeness->FetchAndApplyRobotsSystemSetting();
    co_await dances;
}

Task<> quor_1004_home_SceneManager::tellWhatHappened(Happenings happenings)
{
    // The requests are already under way; only the showing is in sequence, so that no two popups
    // compete. The stamp comes first, then the gift badge, the backup notice and the friends.
    const bool hadBonus = co_await happenings.hasLoginBonus.wait();
    co_await loginBonusPopupController->ShowLoginBonusCoroutine(true, hadBonus);

    const auto presents = co_await PresentBox::GetUserPresentsWithErrorCoroutine(co_await happenings.presents.wait());
    menus->SetFeedButtonNew(presents && presents->IsNewDisp());

    if (happenings.popupHistory) {
        co_await happenings.popupHistory->WaitUntilDone();
        co_await backupNotice->ProcPopupHistoryCoroutine(happenings.popupHistory);
    }

    co_await happenings.friendCheck;
    co_await friendVisit->CheckFriendCoroutineForProc();
}

void quor_1004_home_SceneManager::beginTheDay(const ErrorsToldOnce &errors)
{
    // The tasks begun with run() aren't awaited and go on after the return, so the timer doesn't
    // measure their whole length.
    const Timed timed("1004_Home3");
    app().ApplyRobotInfoNameTmp();
    StatusPollers::ApplyAndStartPollingIfNeeds();

    likeness->InitBackgroundColor();
    showWhoIsHome();
    menus->SetupMenu();
    backgroundGesture->Init();
    menus->SetActiveFeedButton();

    run(UpdateLatestAssetBundleMasterAndDependedContents(errors));
    run(followTheCalendar());
    run(likeness->ProcessAPIAcesses(errors));
    quitQuestion->AppliQuitCheckSet();
    likeness->SetupEmotionSyncManager();
    likeness->startBehavior();
}

Task<> quor_1004_home_SceneManager::UpdateLatestAssetBundleMasterAndDependedContents(ErrorsToldOnce errors)
{
    // The download goes on while the robot is dressed. The challenge and the events wait until it
    // has ended.
    const quorAssetBundles::Operation seasonality = AssetBundleLoader::Instance().UpdateAssetBundleMaster(
        ServerDataUtility::ServerDirectory::seasonality, seasonalityMasterTimeout);
    if (GlobalParams::IsSignIn())
        co_await likeness->dress(errors);
    co_await seasonality;

    menus->ApplyChallengeEventInfo();
    co_await LimitedTimeEvent::LimitedTimeEventMaster::Instance().ApplyEvents(Screens::Home);
    // Comes after clothes and events, as in changeOutfit() and followTheCalendar(), and reads the
    // robot afresh because it may have been changed during the waits.
    likeness->ozleController->SetHospitalizedAccessoryEnabled(app().GetCurrentRobotInfo().hospitalized);
}

void quor_1004_home_SceneManager::OnApplicationPauseForTransition()
{
    // This can be called in the tutorial too, as askEarly() may have connected it before the
    // tutorial was known. A second setup beside a running one would pause the TV and flip
    // doNewsSetup under it.
    if (!isFriendTutorial && !m_setupNewsBannerCoroutine.isRunning())
        startNewsAndBanners(false);
}

// Not refreshed any earlier: news that is gathered before the robots are known lacks their reports.
void quor_1004_home_SceneManager::beginNewsAndBanners()
{
    StatusPollers::ApplyAndStartPollingIfNeeds(); // A robot that is in quiet mode, on patrol or in hospital has none.
    startNewsAndBanners(true);
    // Connected once: comeHome() comes here only if askEarly() didn't.
    connect(&DeepLinkManager::Instance(), &DeepLinkManager::returnedToHome, this,
            &quor_1004_home_SceneManager::OnApplicationPauseForTransition);
}

void quor_1004_home_SceneManager::startNewsAndBanners(bool withSetupTVIcon)
{
    m_setupNewsBannerCoroutine = run(SetupNewsBannerCoroutine(withSetupTVIcon));
}

// The TV rests while the news loads.
Task<> quor_1004_home_SceneManager::SetupNewsBannerCoroutine(bool withSetupTVIcon)
{
    HomeModeManager &tv = *ozleHomeModeManager;
    // Remembered before the pause, so that a TV that was off isn't told to play afterwards.
    const bool wasOn = tv.IsTVOn();
    tv.RequestBannerContentsPause();
    tv.doNewsSetup = true;
    m_NewsManager->Setup();

    // A thumbnail that never arrives holds the TV for 10 seconds at most: begun at 100, it goes on
    // at 110.
    const double deadline = world().clock().real() + longestNewsWait;
    co_await nextFrame(); // By then the banners have been asked for.
    co_await until([&] {
        return (m_NewsManager->isSetupComplete && !m_NewsManager->IsThumbnailLoading())
               || world().clock().real() >= deadline;
    });
    tv.doNewsSetup = false;
    if (wasOn)
        tv.RequestBannerContentsPlay();

    // This wait has no limit of its own, unlike the one for the news. A return from a link skips
    // SetupTV(), which belongs to the first setup.
    co_await until([&] { return !tv.IsDuringBannerDataGetAndSetup(); });
    if (withSetupTVIcon)
        tv.SetupTV();
}

void quor_1004_home_SceneManager::changeRobot(Task<> change)
{
    // The outfit is a task of its own and would survive the end of the first, so both are stopped.
    // Picking A and then B leaves only B's change running.
    m_robotChange.stop();
    m_outfitChange.stop();
    m_robotChange = run(std::move(change));
}

// A news item selects its robot and then leads to a page. Most replace home, but a menu or a website leaves it in
// sight.
Task<> quor_1004_home_SceneManager::followTheNews(QString cdid)
{
    co_await nextFrame();
    co_await until([] { return !transitionManager::isLeaving(); });
    co_await nextFrame(); // Which never comes when another scene takes over.
    co_await hontaiChangeItemCoroutine(cdid);
}

Task<> quor_1004_home_SceneManager::hontaiChangeItemCoroutine(QString cdid)
{
    const LoadingGuard loading;
    // Has to come first, since the lines below ask for the current robot, among them the header.
    app().setCdid(cdid);
    const RobotInfo robot = app().GetCurrentRobotInfo();
    NativeDebugLog("selected :" + cdid + ' ' + robot.name);
    updateHeader();
    likeness->takeBodyColor();
    const ApiProc popupHistory = BackupNotice::requestPopupHistory();
    menus->SetSceneButtonIcon(robot);

    ozleController_home &controller = *likeness->ozleController;
    controller.SetMivoChange();
    // A task of its own, so that longestOutfitWait ends just the waiting. Clothes that take 8
    // seconds go on changing after 5, while the rest here proceeds.
    m_outfitChange = run(changeOutfit(robot.hospitalized));
    ozleHomeModeManager->SetMivoChange();
    menus->SetActiveFeedButton();
    co_await until([this] { return !m_outfitChange.isRunning(); }, longestOutfitWait);

    menus->ApplyChallengeEventInfo();
    const TaskHandle friendCheck = friendVisit->CheckFriendCoroutineForAPI();
    co_await likeness->FetchAndApplyRobotsSystemSetting();
    app().ApplyRobotInfoNameTmp(); // The brain read would drop a new name.
    updateHeader();
    co_await popupHistory->WaitUntilDone();
    run(likeness->ProcessAPIAcesses());

    co_await picker->hide();
    co_await backupNotice->ProcPopupHistoryCoroutine(popupHistory);
    co_await friendCheck;
    co_await friendVisit->CheckFriendCoroutineForProc();
    controller.StopBehavior();
    controller.StartBehavior();
}

Task<> quor_1004_home_SceneManager::changeOutfit(bool isHospitalized)
{
    auto &seasons = LimitedTimeEvent::LimitedTimeEventMaster::Instance();
    // Season and clothes are changed side by side; both have to be done before the hospital
    // accessory is set.
    const auto season = startOn(*this, seasons.ExecuteEventCommands(Screens::Home));
    const TaskHandle dressing = co_await likeness->beginToChangeClothes();
    co_await season.wait();
    co_await dressing;
    likeness->ozleController->SetHospitalizedAccessoryEnabled(isHospitalized);
}

// Birthdays and seasons begin and end while home stays open.
Task<> quor_1004_home_SceneManager::followTheCalendar()
{
    while (true) {
        const QDate day = Util::DateUtility::GetLocalDateTime().date();
        // Unequal, not later: a clock that is set back to another date counts as a new day too.
        // Begun on 30 April, the wait ends when 1 May starts.
        co_await until([&] { return Util::DateUtility::GetLocalDateTime().date() != day; });
        co_await LimitedTimeEvent::LimitedTimeEventMaster::Instance().ApplyEvents(Screens::Home);
        likeness->ozleController->LastAccGroup = quor_06_play::OZLEAttachment::AccGroup::None;
        // Read at that moment, as the owner may have picked another robot since the day before.
        likeness->ozleController->SetHospitalizedAccessoryEnabled(app().GetCurrentRobotInfo().hospitalized);
    }
}

void quor_1004_home_SceneManager::showWhoIsHome()
{
    menus->SetupSubMenuButton();
    updateHeader();
}

void quor_1004_home_SceneManager::updateHeader()
{
    // Neither view watches the app's state, so this has to be called after a change of robot or
    // name.
    commonView->UpdateCommonView();
    commonInfo->UpdateCommonInfo();
}

#include "moc_home_scene.cpp"
