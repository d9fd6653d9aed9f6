#include "security/stream/stream_check.h"

#include "core/prefs/player_pref_manager.h"
#include "core/state/global_params.h"
#include "core/util/os_info_function.h"
#include "security/service/patrol_dialogs.h"
#include "server/queue/api_controller.h"
#include "server/rest/robot_requests.h"
#include "ui/guidance/guidance_popups.h"
#include "ui/navigation/screens.h"

namespace {

// The robot may have been updated since its firmware was read.
Task<bool> hasFirmware(RobotFirmwareVersion::FeatureCheck isAvailableRobot)
{
    const QString cdid = Security::currentRobot();
    if (isAvailableRobot(cdid))
        co_return true;
    const ApiProc proc = co_await sendWithLoadingIcon(quorAPIRequest_GetRobotsSystemStatus(cdid));
    if (const auto status = proc->read<get_robots_systemStatus_Data_response>())
        GlobalParams::GetInstance().SetRobotFirmwareVersion(cdid, status->systemStatus.firmwareVersion);
    else
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
    co_return isAvailableRobot(cdid);
}

} // namespace

Task<bool> StreamCheck::passes(RobotFirmwareVersion::FeatureCheck isAvailableRobot, int backKeyId)
{
    if (Util::OSInfoFunction::isIos() && Util::OSInfoFunction::getOSMajorVersion() == 9) {
        co_await Security::showNotice(eStringID::QUOR_STR_ERR_STREAMING_IOS_VER);
        co_return false;
    }
    if (!co_await hasFirmware(isAvailableRobot)) {
        GuidanceSystemUpdateManager::Instance().Show(Screens::RobotPage);
        co_return false;
    }
    co_return co_await acceptsMobileData(backKeyId);
}

Task<bool> StreamCheck::acceptsMobileData(int backKeyId)
{
    if (phone().network() != Phone::Network::Cellular || PlayerPref_Manager::GetBool(dontAskAgain->GetPlayerPrefText()))
        co_return true;
    const bool isOk = co_await cautionPopup->Ask(backKeyId);
    if (isOk)
        dontAskAgain->ApplyValue();
    co_return isOk;
}

#include "moc_stream_check.cpp"
