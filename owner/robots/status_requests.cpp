/*
 * Reads a robot's status and judges from its time stamp whether the robot is on line. The stamp is
 * read first as a baseline, then the robot is asked to report, and then the status is read again
 * and again until the stamp has moved. Asking before the first read could let a quick report
 * become the baseline and go unnoticed.
 */
#include "owner/robots/status_requests.h"

#include "core/util/enum_name.h"
#include "engine/support/log.h"
#include "server/device/device_messages.h"
#include "server/queue/api_controller.h"
#include "server/rest/robot_requests.h"

namespace Util::Utility {
namespace {

Task<> tellFailure(ApiProc proc)
{
    if (proc->status() != 404)
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
}

Task<StatusRead> readStatus(QString cdid, ErrorsToldOnce errors)
{
    const ApiProc proc = co_await sendCovered(quorAPIRequest_GetRobotsSystemStatus(cdid), errors);
    const auto status = proc->read<get_robots_systemStatus_Data_response>();
    co_await tellFailure(proc);
    // A status code alone doesn't prove success: `succeeded` also needs a body that could be read.
    co_return {proc->status(), status.value_or(get_robots_systemStatus_Data_response()), status.has_value(),
               proc->IsTimeout()};
}

// What a later time stamp must beat. A robot without a status yet starts from 0; any other failure tells nothing.
std::optional<double> baselineOf(const StatusRead &read)
{
    return read.succeeded || read.statusCode == 404 ? std::optional(read.status.updatedAt) : std::nullopt;
}

} // namespace

Task<StatusRead> RequestGetSystemStatus(QString cdid)
{
    return readStatus(cdid, ErrorsToldOnce::covering());
}

Task<bool> RequestSystemStatusUpdate(QString cdid)
{
    const ApiProc proc =
        co_await sendCovered(quorAPIRequest_DevicesMessageInfoOutdated(cdid), ErrorsToldOnce::covering());
    co_await tellFailure(proc);
    co_return proc->IsSuccess();
}

Task<LatestStatus> GetLatestSystemStatus(QString cdid, ErrorsToldOnce errors)
{
    constexpr int lastCheck = 5;
    const StatusRead before = co_await readStatus(cdid, errors);
    if (before.isTimeout) // The owner would wait for minutes after she has read why.
        co_return {before, ePollingResult::Failed};
    std::optional<double> baseline = baselineOf(before);
    const ApiProc question = co_await sendCovered(quorAPIRequest_DevicesMessageInfoOutdated(cdid), errors);
    // The question may have got through although its answer was lost, so its error is held back
    // while the checks go on.
    const bool mayHaveArrived = question->hasLostAnswer(); // Then the robot's status tells.
    if (!mayHaveArrived)
        co_await tellFailure(question);

    // Five reads with a second after each make up the watch.
    for (int check = 1;; ++check) {
        const StatusRead read = co_await readStatus(cdid, errors);
        if (read.isTimeout)
            co_return {read, ePollingResult::Failed};
        co_await seconds(1);
        if (check == lastCheck) {
            Log::debug("最新のsystemStatus取得でタイムアウト");
            // A refusal counts as asked, just like a success, so the outcome can still be TimeOut.
            const bool isAsked = question->IsSuccess() || isRefusal(question->status());
            const bool isRead = read.succeeded || read.statusCode == 404;
            // No report came after all, so the error held back is told now. If this read failed
            // too, readStatus has already dealt with that failure.
            if (mayHaveArrived && isRead)
                co_await tellFailure(question);
            co_return {read, isAsked && isRead ? ePollingResult::TimeOut : ePollingResult::Failed};
        }
        // A read that supplies the baseline can't be a success itself. If the first read failed
        // and this one shows 700, a later one must show more than 700. After a failed read the
        // status is empty, and its stamp of 0 beats no baseline.
        if (!baseline) {
            baseline = baselineOf(read);
        } else if (read.status.updatedAt > *baseline) {
            Log::debug("最新のsystemStatus取得成功");
            errors.forget();
            co_return {read, ePollingResult::Success};
        }
    }
}

Task<ePollingResult> CheckRobotConnetingNetworkWithSystemStatus(QString cdid, ErrorsToldOnce errors)
{
    const LatestStatus latest = co_await GetLatestSystemStatus(cdid, errors);
    Log::debug(QString("CheckRobotConnetingNetworkの結果はresponsCode=%1 %2")
                   .arg(latest.statusCode)
                   .arg(enumName(latest.result)));
    co_return latest.result;
}

} // namespace Util::Utility
