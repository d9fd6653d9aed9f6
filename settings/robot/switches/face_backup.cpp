/*
 * Shows and changes the face backup, with the cloud's stored value as the last word. write()
 * passes its checks in order, sends the change, tells the owner how it went and then runs
 * SetupCoroutine() again, so the switch follows the cloud rather than the tap. Refusals by the
 * server are sorted by error code, since the robot's state may differ from what the checks here
 * saw.
 */
#include "settings/robot/switches/face_backup.h"

#include "core/analytics/action_log_controller.h"
#include "core/texts/text_manager.h"
#include "core/time/date_utility.h"
#include "security/service/patrol_helpers.h"
#include "server/queue/api_controller.h"
#include "server/rest/robot_requests.h"
#include "ui/errors/tell_error.h"
#include "ui/popups/dialog_managers.h"

using FaceBackup = quor_1080_hontai_setting_bioinfo_Canvas;
using enum eStringID;

namespace {

constexpr auto stillDeleting = "ZRC-E040904";
constexpr auto robotPatrols = "ZRC-E040905";
constexpr auto firmwareTooOld = "ZRC-E040906";

void report(const QString &action)
{
    ActionLogController::Instance().SendAction_GeneralSingleAction(action);
}

} // namespace

void FaceBackup::OnClickHelp()
{
    report("BioInfoHelpClicked");
    tell(helpPopupManager);
}

Task<> FaceBackup::SetupCoroutine()
{
    const ApiProc proc = co_await sendWithLoadingIcon(quorAPIRequest_GetRobotsBackupBioInfo(cdid));
    if (const auto backup = proc->read<RobotBackupBioInfo>())
        co_return showApplied(backup->enableBackupBioInfo);
    co_await quorAPIController::ProcGeneralErrorDialog(proc);
    giveUp();
}

// Firmware comes first, then patrol, then the owner's consent, so nobody is asked to confirm a
// change that one of the checks would stop.
Task<bool> FaceBackup::write(bool on)
{
    if (!co_await RobotFirmwareVersion::hasFirmwareFor(cdid, Feature::BioInfo, Screens::RobotPage))
        co_return false;
    // Reading again puts the switch back to the stored value. False then keeps ApplyCoroutine()
    // from showing the tapped value as applied.
    if (co_await Patrol::RequestPatrolling(cdid, true)) {
        co_await tellOfPatrol();
        co_await SetupCoroutine();
        co_return false;
    }
    // A declined caution skips the second read, so the choice stands and Apply stays enabled.
    if (!on && !co_await confirmSwitchingOff())
        co_return false;

    const ApiProc proc = co_await sendWithLoadingIcon(quorAPIRequest_PutRobotsBackupBioInfo(cdid, on));
    const auto answer = proc->read<RobotBackupBioInfo>();
    const ErrorsToldOnce errors = ErrorsToldOnce::begin();
    if (!answer) {
        co_await tellOfRefusal(proc);
        // The error just told is claimed before the second read runs under the same object, so
        // that one cause doesn't bring up two popups. eUnknown stands in when the request gives no
        // error state.
        errors.claim(quorAPIController::GetErrorState(proc).value_or(ErrorPopup_Manager::eUnknown));
    } else if (!answer->enableBackupBioInfo) {
        co_await SimplePopupSquareManager::Instance().Tell({.title = textOf(QUOR_STR_GUD_USPRIVACY_INTRO_03),
                                                            .desc = textOf(QUOR_STR_GUD_USPRIVACY_INTRO_03_NOTE),
                                                            .isDone = true});
    }
    co_await errors.run(*this, SetupCoroutine());
    // SetupCoroutine() has set isOn from the cloud by now, if it could read it. Asking for on
    // while the cloud still holds off gives false == true, so the change doesn't count as applied.
    co_return answer.has_value() && isOn == on;
}

Task<bool> FaceBackup::confirmSwitchingOff()
{
    report("BioInfoSettingsOffConfirmPopup");
    if (!co_await ask(cautionPopupManager))
        co_return false;
    report("BioInfoSettingsOffConfirmPopupOk");
    co_return true;
}

Task<> FaceBackup::tellOfRefusal(ApiProc proc)
{
    const QString code = proc->GetErrorResponse().error;
    if (code == stillDeleting)
        co_await tellOfDeletion();
    else if (code == robotPatrols)
        co_await tellOfPatrol();
    else if (code == firmwareTooOld)
        co_await RobotFirmwareVersion::offerUpdate(Screens::RobotPage);
    else
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
}

Task<> FaceBackup::tellOfPatrol()
{
    return tellError(textOf(QUOR_STR_ERR_USPRIVACY_PATROL_ACTION).replace("[MIVO_NAME]", robotName));
}

Task<> FaceBackup::tellOfDeletion()
{
    // The date for the text comes from a fresh read; if that fails, the text without a date is
    // used.
    const ApiProc proc = co_await sendWithLoadingIcon(quorAPIRequest_GetRobotsBackupBioInfo(cdid));
    const auto backup = proc->read<RobotBackupBioInfo>();
    co_await tellError(backup ? textOf(QUOR_STR_ERR_USPRIVACY_DELETING_DATA)
                                    .replace("[DATE]", Util::DateUtility::ToLocalYYYYMMDD(backup->lastDisabledAt))
                              : textOf(QUOR_STR_ERR_USPRIVACY_DELETING_DATA_NODATE));
}

#include "moc_face_backup.cpp"
