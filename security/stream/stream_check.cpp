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

// The robot may have been updated since its firmware was read. Nothing once the owner has heard that it can't be read.
Task<std::optional<bool>> hasFirmware(RobotFirmwareVersion::FeatureCheck isAvailableRobot)
{
    const QString cdid = Security::currentRobot();
    if (isAvailableRobot(cdid))
        co_return true;
    const ApiProc proc = co_await sendWithLoadingIcon(quorAPIRequest_GetRobotsSystemStatus(cdid));
    const auto status = proc->read<get_robots_systemStatus_Data_response>();
    if (!status) {
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
        co_return std::nullopt;
    }
    app().SetRobotFirmwareVersion(cdid, status->systemStatus.firmwareVersion);
    co_return isAvailableRobot(cdid);
}

} // namespace

Task<bool> StreamCheck::passes(RobotFirmwareVersion::FeatureCheck isAvailableRobot, int backKeyId)
{
    if (Util::OSInfoFunction::isIos() && Util::OSInfoFunction::getOSMajorVersion() == 9) {
        co_await Security::showNotice(eStringID::QUOR_STR_ERR_STREAMING_IOS_VER);
        co_return false;
    }
    const std::optional<bool> isSupported = co_await hasFirmware(isAvailableRobot);
    if (isSupported == false)
        GuidanceSystemUpdateManager::Instance().Show(Screens::RobotPage);
    co_return isSupported == true && co_await acceptsMobileData(backKeyId);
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
