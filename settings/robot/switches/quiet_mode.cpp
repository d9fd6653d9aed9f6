/*
 * Switches the quiet mode by asking the device cloud to execute a mode change and polling that
 * execution until it succeeds or time runs out. write() turns the outcome into an error popup or
 * into the log entries and follow-up of a success. The mode itself is read back from the device
 * shadow.
 */
#include "settings/robot/switches/quiet_mode.h"

#include "core/analytics/action_log_controller.h"
#include "engine/support/config.h"
#include "owner/robots/status_pollers.h"
#include "server/device/device_messages.h"
#include "server/device/device_requests.h"
#include "server/polling/setting_change.h"
#include "server/queue/api_controller.h"
#include "settings/robot/setting_reads.h"
#include "ui/loading/loading_icon.h"

using QuietMode = quor_1074_hontai_setting_quiet_Canvas;

namespace {

using Shadow = quorAPIRequest_DeviceShadowState;

// With which the robot settles down.
constexpr auto AFTER_QUIET_BEHAVIOUR_ID = "4d59d73a-cabf-4516-a46c-057916884113";

} // namespace

Task<> QuietMode::SetupCoroutine()
{
    if (!co_await RobotFirmwareVersion::hasFirmwareFor(cdid, Feature::Quiet, Screens::RobotPage))
        co_return giveUp();
    // Starts after the firmware check, so the loading icon doesn't cover that check's popup.
    const LoadingGuard loading;
    showApplied(co_await readIsQuiet(cdid));
}

Task<bool> QuietMode::write(bool on)
{
    ActionLogController::Instance().SendAction_QuietTransition({"HontaiSettingPrimApply"});
    const Outcome outcome = co_await execute(on ? Shadow::MODE_QUIET : Shadow::MODE_NORMAL);
    if (!outcome.isDone) {
        co_await quorAPIController::ProcGeneralErrorDialogForPolling(outcome.last);
        co_return false;
    }

    ActionLogController::Instance().SendAction_QuietSetting(cdid, on);
    if (on) {
        // Not awaited: the mode has already changed, and write() reports success whatever becomes
        // of this request.
        quorAPIController::Instance().Request(quorAPIRequest_DevicesMessageApplicationPackageNominated(
            cdid, Config::text("robot.AFTER_QUIET_APP_ID"), AFTER_QUIET_BEHAVIOUR_ID));
    }
    co_return true;
}

Task<QuietMode::Outcome> QuietMode::execute(QString mode)
{
    using Execute = quorAPIRequest_PostDeviceCapabilitiesExecute;
    const LoadingGuard loading;
    const ApiProc started = co_await send(Execute(cdid).SetMode(mode));
    const auto execution = started->read<Execute::ResponseBody>();
    // Without an execution id there is nothing to poll, so the first request is handed back as the
    // reason.
    if (!execution || execution->executionId.isEmpty())
        co_return {.last = started};

    const double end = world().clock().real() + SettingChange::SETTING_APPLY_CHECK_TIMEOUT;
    for (;;) {
        // Decided before the request goes out, so the last poll starts at or after the deadline. A
        // poll sent 0.2 seconds before it is followed by a pause and one more try.
        const bool isLastTry = world().clock().real() >= end;
        const ApiProc poll = co_await send(quorAPIRequest_GetExecutions(execution->executionId));
        if (const auto progress = poll->read<CapabilityExecution>(); progress && progress->IsSucceeded())
            break;
        // A network error ends the wait at once. Other answers that don't show success, unreadable
        // ones included, are polled again until the deadline.
        if (poll->IsNetworkError() || isLastTry)
            co_return {.last = poll};
        co_await seconds(1);
    }
    // Refreshes the app's view of the shadow before success is reported.
    co_await PollingDeviceShadowStateManager::Instance().StartPollingAndApplyImmediately();
    co_return {.isDone = true};
}

#include "moc_quiet_mode.cpp"
