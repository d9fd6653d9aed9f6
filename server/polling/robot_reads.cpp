/*
 * Offers the app's questions about robots: whether one responds, its settings and language, and
 * the list of an owner's robots. The connection check builds on the polling loop, the settings go
 * through the older processor, and the list comes from a GraphQL query. Missing data is handled
 * here: the language falls back to the region's, and a robot without a status gets a default one.
 */
#include "server/polling/robot_reads.h"

#include "core/region/user_region.h"
#include "server/device/device_messages.h"
#include "server/graphql/friend_requests.h"
#include "server/legacy/quor_processor.h"
#include "server/queue/api_controller.h"
#include "server/queue/api_popup_manager.h"
#include "server/queue/patient_request.h"
#include "server/rest/robot_requests.h"

#include <QScopeGuard>

namespace Util::APIUtility {

using namespace PutAndPolling;

namespace {

// Looks at both levels of success: the answer as a whole must be accepted, and the field's own
// result must say "SUCCESS".
std::optional<AppSync::Friend::UserRobotsResponse> succeededField(const AppSync::Friend::QueryResponse &answer)
{
    const auto field = answer.isAccepted() ? answer.data->userRobots : std::nullopt;
    return field && field->response && field->response->result == "SUCCESS" ? field : std::nullopt;
}

} // namespace

// Asks the robot to renew its status and waits for a newer record. This is no coroutine itself:
// both requests are built before it returns, so the id may be a reference.
Task<Outcome> PollingSystemStatus(const QString &cdid, double timeoutSec)
{
    return Request(timeoutSec, writing(quorAPIRequest_DevicesMessageInfoOutdated(cdid)),
                   reading<get_robots_systemStatus_Data_response>(quorAPIRequest_GetRobotsSystemStatus(cdid)));
}

Task<ERROR_PHASE> DeviceShadow(QString cdid, bool isMivoOfflineErrorDialogAutoDisp)
{
    constexpr double limit = 30;
    const Outcome outcome = co_await PollingSystemStatus(cdid, limit);
    // An outcome with an error is a failed request and is shown whatever the flag says. Without
    // one, a run that isn't ok means that the robot stayed silent, and the flag decides. The phase
    // is returned once the popup call has finished.
    if (outcome.error)
        co_await quorAPIController::ProcGeneralErrorDialog(outcome.error);
    else if (!outcome.ok() && isMivoOfflineErrorDialogAutoDisp)
        co_await quorAPIPopupManager::Instance().ShowErrorPopupCoroutine(ErrorPopup_Manager::eRetry);
    co_return outcome.phase;
}

Task<std::optional<get_robots_systemSetting_Data_response>> GetSystemSetting(QString cdid)
{
    quorProcessor &processor = quorProcessor::GetInstance();
    const LegacyResult result = co_await processor.call(quorProcessor::get_robots_systemSetting, {.cdid = cdid});
    processor.lowerPassFlag(quorProcessor::get_robots_systemSetting);
    co_return result.read<get_robots_systemSetting_Data_response>();
}

Task<QString> StartCheckingRobotLanguage(QString cdid)
{
    // The processor may be gone by the time the guard runs, so both hold it weakly.
    const QPointer processor = &quorProcessor::GetInstance();
    processor->get_robots_systemSetting_404error_ignore_Flag = true;
    // Lowers the flag however the coroutine ends, even if it is destroyed while waiting.
    const auto restore = qScopeGuard([processor] {
        if (processor)
            processor->get_robots_systemSetting_404error_ignore_Flag = false;
    });
    const auto setting = co_await GetSystemSetting(cdid);
    const auto general = setting ? setting->systemSetting.general : std::nullopt;
    // A failed read, a missing general part and an empty language all lead to the region's
    // language.
    const bool isKnown = general && !general->cognitiveLanguage.isEmpty();
    co_return isKnown ? general->cognitiveLanguage : UserRegion::UserRegionToBCP47(UserRegion::GetCurrRegion());
}

put_robots_systemSetting_desired_Data
ConvertToPutData_SystemSetting(const get_robots_systemSetting_Data_response &getData)
{
    return put_robots_systemSetting_desired_Data::FromGetData(getData.systemSetting);
}

QByteArray GetPutSystemSettingJsonText(const put_robots_systemSetting_desired_Data &putData)
{
    return ShrinkJson::ToJson(putData);
}

// The check passed along is the same one that the result must meet below. Nothing comes back when
// the query failed, while a success without a body gives an empty list, so callers can tell the
// two apart.
Task<std::optional<QList<AppSync::Friend::UserRobot>>> GetUserRobotsWithSystemStatusSafety(QString cuid)
{
    const auto isWhole = [](const auto &answer) { return succeededField(answer).has_value(); };
    const ApiProc proc = co_await sendPatiently(quorAPIRequest_AppSyncFriendQueryUserRobots(cuid), isWhole);
    const auto answer = proc->read<AppSync::Friend::QueryResponse>();
    const auto field = answer ? succeededField(*answer) : std::nullopt;
    if (!field)
        co_return std::nullopt;

    auto robots = field->body.value_or(QList<AppSync::Friend::UserRobot>());
    for (auto &robot : robots) {
        // Callers can then read the status of each robot in the list without testing for it.
        if (!robot.systemStatus)
            robot.systemStatus.emplace();
    }
    co_return robots;
}

} // namespace Util::APIUtility
