#include "photos/album/live_view_button.h"

#include "core/prefs/player_pref_manager.h"
#include "core/robots/robot_firmware_version.h"
#include "core/state/global_params.h"
#include "core/util/os_info_function.h"
#include "security/stream/video_stream_controller.h"
#include "server/queue/api_controller.h"
#include "server/rest/robot_requests.h"
#include "ui/guidance/guidance_popups.h"
#include "ui/navigation/transition_manager.h"
#include "ui/popups/dialog_managers.h"
#include "ui/texts/text_manager.h"

namespace {

bool isIos9()
{
    const auto system = Util::OSInfoFunction::getOSInfo().value_or(Util::OSInfoFunction::OSInfo());
    Log::debug("OS info : " + system.os_name + ", " + system.os_version);
    return system.os_name.contains(QRegularExpression("iOS|iPhone OS|OS X iPhone"))
           && system.os_version.section('.', 0, 0) == "9";
}

// The robot may have been updated since its firmware was read.
Task<bool> canStream(QString cdid)
{
    if (RobotFirmwareVersion::IsVideoStreamingAvailableRobot(cdid))
        co_return true;
    const ApiProc proc = co_await sendWithLoadingIcon(quorAPIRequest_GetRobotsSystemStatus(cdid));
    if (const auto status = proc->read<get_robots_systemStatus_Data_response>())
        GlobalParams::GetInstance().SetRobotFirmwareVersion(cdid, status->systemStatus.firmwareVersion);
    else
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
    co_return RobotFirmwareVersion::IsVideoStreamingAvailableRobot(cdid);
}

} // namespace

void LiveViewButton::start()
{
    const GlobalParams &app = GlobalParams::GetInstance();
    if (const auto robot = app.FindRobotInfo(app.cdid()))
        isAvailable = !robot->IsForbiddenHontaiVideoStream();
}

void LiveViewButton::OnClick_VideoStream()
{
    if (!m_going.isRunning())
        m_going = run(GoToVideoStreamCoroutine());
}

Task<> LiveViewButton::GoToVideoStreamCoroutine()
{
    if (isIos9()) {
        const QString tooOld = quor00_TextManager::GetLocalizeText(eStringID::QUOR_STR_ERR_STREAMING_IOS_VER);
        co_await SimplePopupSquareManager::Instance().Tell({.title = tooOld});
        co_return;
    }
    if (!co_await canStream(GlobalParams::GetInstance().cdid())) {
        GuidanceSystemUpdateManager::Instance().Show(Screens::RobotPage);
        co_return;
    }
    if (!co_await acceptsMobileData())
        co_return;

    quorVideoStreamController &stream = quorVideoStreamController::Instance();
    stream.ClearParam();
    if (co_await stream.StartStream()) {
        stream.handOverToNextScene();
        Util::Utility::GoToScene(Screens::LiveVideo);
    }
}

Task<bool> LiveViewButton::acceptsMobileData()
{
    if (phone().network() != Phone::Network::Cellular
        || PlayerPref_Manager::GetBool(m_dontAskAgain->GetPlayerPrefText()))
        co_return true;
    const bool isOk = co_await m_VideoStreamCautionPopup->Ask(Screens::PhotoList);
    if (isOk)
        m_dontAskAgain->ApplyValue();
    co_return isOk;
}

#include "moc_live_view_button.cpp"
