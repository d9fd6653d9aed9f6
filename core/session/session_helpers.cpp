/*
 * Answers which first-run guidance is due and takes the app back to its start or out of the
 * account. The guidance checks combine the robot list in GlobalParams with a stored flag for each
 * popup. SignOut() clears the state that those checks read, but leaves the change of scene to its
 * caller.
 */
#include "core/session/session_helpers.h"

#include "core/analytics/action_log_controller.h"
#include "core/settings/player_pref_manager.h"
#include "core/state/global_params.h"
#include "server/push/fcm_controller.h"

namespace Util::Utility {

void GoToHomeOrGuidanceScene() {}

bool IsNeedFirstHontaiAddGuidance()
{
    const GlobalParams &state = GlobalParams::GetInstance();
    // Needs an empty robot list, while IsNeedFirstSetupGuidance() needs a robot in it, so the two
    // are not due together.
    return GlobalParams::IsSignIn() && state.HasRobotInfoList() && !state.HasAnyRobot()
           && !PlayerPref_Manager::GetBool("FirstHontaiAddPopup");
}

bool IsNeedFirstSetupGuidance()
{
    // One robot that has been set up is enough to end this: with two robots, one of them finished,
    // there is no guidance.
    return GlobalParams::IsSignIn() && GlobalParams::GetInstance().HasAnyRobot()
           && !GlobalParams::ExsitFirstSetupRobot() && !PlayerPref_Manager::GetBool("FirstSetupPopup");
}

int GetFirstSetupCompletedRobotCount()
{
    const QList<RobotInfo> robots = GlobalParams::GetInstance().RobotInfoList();
    return int(std::count_if(robots.begin(), robots.end(), std::mem_fn(&RobotInfo::userSetupCompleted)));
}

void Reboot()
{
    world().loadScene("1001_101_boot_logo");
}

void SignOut(bool clearRefreshToken)
{
    // Has to come before setCuid("") below, as it still needs the owner's cuid.
    FCMController::Instance().SetSignIn(false, GlobalParams::GetInstance().cuid());
    FCMController::Instance().ApplySettings(true);

    if (clearRefreshToken) {
        PlayerPref_Manager::SetString("SIGNIN", "");
        PlayerPref_Manager::SetString("SIGNIN_SSID", "");
        PlayerPref_Manager::Save();
    }

    GlobalParams &state = GlobalParams::GetInstance();
    state.InitRobotInfoList();
    // Also empties the stored selection, so the next SetDefaultCdid() doesn't return to this
    // owner's robot.
    state.setCdid("");
    state.initial_state_cdid = "";
    state.setCuid("");
    // Replaces the whole record, so the fields not named here fall back to their defaults.
    state.userSetting = {.notificationEnable = false};

    ActionLogController::Instance().SetAuthorization({});
    ActionLogController::Instance().ClearRequestUpdateAuth();
}

} // namespace Util::Utility
