/*
 * Chooses the screen that follows start-up or sign-in, and takes a session down, either for a
 * restart or for good. The choice reads the sign-in state, the owner's name, the robot registry
 * and two stored flags, so these have to be loaded before it is made. A restart cancels traffic
 * and moves to the boot logo, whereas a sign-out also empties the shared state and leaves
 * navigation to its caller.
 */
#include "owner/session/session_helpers.h"

#include "core/analytics/action_log_controller.h"
#include "core/prefs/player_pref_manager.h"
#include "core/state/global_params.h"
#include "engine/support/log.h"
#include "owner/links/deep_link_manager.h"
#include "owner/push/fcm_controller.h"
#include "owner/robots/status_pollers.h"
#include "owner/session/until_sign_out.h"
#include "server/legacy/quor_processor.h"
#include "server/subscriptions/app_sync_manager.h"
#include "ui/navigation/transition_manager.h"
#include "ui/web/web_profile.h"

namespace Util::Utility {
namespace {

struct Restart : Service<Restart> {
    bool hasHappened = false;

    // Whatever the argument, the restart is forgotten, so a later failure may restart the app once
    // more.
    void suspended(bool) override { hasHappened = false; }
};

void goOnTo(int screen, const QString &why)
{
    Log::debug(why);
    GoToScene(screen);
}

} // namespace

void GoToHomeOrGuidanceScene()
{
    // Zero counts as no link. A link wins even over a missing name or robot.
    if (const int linked = DeepLinkManager::Instance().GetSceneIdAndClearIfNeed())
        return GoToScene(linked);
    if (!GlobalParams::IsSignIn())
        return goOnTo(Screens::Home, "ホーム(未ログイン)");

    if (app().userSetting.name.isEmpty()) {
        transitionManager::OldSceneName() = world().sceneName();
        return goOnTo(Screens::OwnerProfile, " 次の画面へ(ユーザー設定)");
    }
    if (!app().isTalkBackRunning && IsNeedFirstHontaiAddGuidance())
        return goOnTo(Screens::AddRobotGuidance, "初期登録へ");
    if (!app().isTalkBackRunning && IsNeedFirstSetupGuidance())
        return goOnTo(Screens::FirstSetup, "初期設定へ");
    goOnTo(Screens::Home, "ホーム");
}

bool IsNeedFirstHontaiAddGuidance()
{
    // An unread list has no robots in it either. Without the isRobotListUnread test, a failed read
    // would pass for an owner without robots.
    return GlobalParams::IsSignIn() && app().HasRobotInfoList() && !app().isRobotListUnread && !app().HasAnyRobot()
           && !PlayerPref_Manager::GetBool("FirstHontaiAddPopup");
}

bool IsNeedFirstSetupGuidance()
{
    return GlobalParams::IsSignIn() && app().HasAnyRobot() && !GlobalParams::ExsitFirstSetupRobot()
           && !PlayerPref_Manager::GetBool("FirstSetupPopup");
}

int GetFirstSetupCompletedRobotCount()
{
    const QList<RobotInfo> robots = app().RobotInfoList();
    // The data member serves as the predicate: flags of true, false and true give 2.
    return int(std::count_if(robots.begin(), robots.end(), std::mem_fn(&RobotInfo::userSetupCompleted)));
}

void Reboot()
{
    Restart::Instance().hasHappened = true;
    quorAPIController::Instance().CancelAll();
    AppSyncManager::Instance().UnsubscribeAll();
    quorProcessor::GetInstance().RefreshToken_Reset();
    quorProcessor::GetInstance().Stop_RESTAPI_process();
    GoToScene(Screens::BootLogo);
}

bool HasRebooted()
{
    return Restart::Instance().hasHappened;
}

void SignOut(bool clearRefreshToken)
{
    // Push goes first, while cuid() still names the owner; it is emptied further down.
    FCMController::Instance().SetSignIn(false, app().cuid());
    FCMController::Instance().ApplySettings(true);

    StatusPollers::Clear();
    quorAPIController::Instance().CancelAll();
    quorProcessor::GetInstance().endSession();

    auto &credentials = shared<quorAPIParam>();
    credentials.idToken = {};
    shared<WebProfile>().clearCookiesNowOrLater();

    if (clearRefreshToken) {
        credentials.refreshToken = {};
        PlayerPref_Manager::SetString("SIGNIN", "");
        PlayerPref_Manager::SetString("SIGNIN_SSID", "");
        PlayerPref_Manager::Save();
    }

    app().InitRobotInfoList();
    app().setCdid("");
    app().initial_state_cdid = "";
    app().setCuid("");
    app().userSetting = {.notificationEnable = false};
    // The entries stay in the map, so a type registered once by untilSignOut() is reset at each
    // later sign-out too.
    for (const auto &[type, reset] : shared<SignOutResets>().byType)
        reset();

    ActionLogController::Instance().SetAuthorization({});
    ActionLogController::Instance().ClearRequestUpdateAuth();
}

} // namespace Util::Utility
