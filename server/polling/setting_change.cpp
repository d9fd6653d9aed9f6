/*
 * Lays a change over a fresh copy of a robot's setting, sends the whole of it, and polls until the
 * robot's own report bears it out. write() reads and passes on to writeOver(), which keeps the
 * report it started from and the time of the write; confirm() measures later reports and its
 * deadline against these two, so a write comes first. Changes that nobody waits for go into a
 * shared list, from which expected() adds them to later writes while the robot's last report is
 * still the one they were based on.
 */
#include "server/polling/setting_change.h"

#include "core/json/json.h"
#include "server/legacy/quor_processor.h"
#include "server/polling/robot_reads.h"
#include "server/queue/api_controller.h"
#include "server/rest/robot_requests.h"
#include "ui/loading/loading_icon.h"

using namespace Util::APIUtility;

namespace {

constexpr double pollInterval = 1;

// Entries stay in the list for good; one loses its force when the robot's report no longer has the
// time noted in it.
struct ChangesUnderWay {
    struct Change {
        QString cdid;
        std::optional<double> reportBefore;
        std::function<void(SettingChange::Desired &)> change;
    };
    QList<Change> all;
};

} // namespace

Task<bool> SettingChange::apply()
{
    // A time here means that an earlier write went through, so only the wait is taken up again,
    // after the usual pause between polls.
    if (m_writtenAt)
        co_await seconds(pollInterval);
    else if (!co_await write())
        co_return false;
    co_return co_await confirm();
}

Task<bool> SettingChange::applyWithLoadingIcon()
{
    const LoadingGuard loading;
    co_return co_await apply();
}

Task<bool> SettingChange::write()
{
    // A record that is missing fails here too: a write without it would carry nothing but the change.
    const auto before = co_await read(m_plan.road);
    if (!before)
        co_return end(ERROR_PHASE::GET_BEFORE_PUT);
    co_return co_await writeOver(*before);
}

Task<bool> SettingChange::writeOver(Reported before)
{
    // The report has to be kept before sending, as confirms() looks for a newer one. The own
    // change is applied after those left earlier, so it wins where both touch the same leaf.
    m_reported = before;
    Desired desired = expected(before);
    m_plan.change(desired);
    if (!co_await send(desired))
        co_return end(ERROR_PHASE::PUT);
    // Set only when the write worked or its answer was lost. After a plain failure it stays as it
    // was, and a first apply() that failed here writes again when repeated.
    m_writtenAt = now();
    co_return end(ERROR_PHASE::SUCCESS);
}

Task<bool> SettingChange::confirm()
{
    // Counted from the write, not from this call: written at 100, the deadline is 130, and a call
    // at 140 gets a single poll.
    const double deadline = m_writtenAt.value_or(now()) + SETTING_APPLY_CHECK_TIMEOUT;
    const bool outlastsOutage = m_plan.outlastsOutage || m_plan.road == Road::Processor;
    for (;;) {
        // Taken before the read, so a read that starts in time but ends after the deadline is
        // followed by one more.
        const bool isLastTry = now() >= deadline;
        const auto report = co_await read(Road::Queue);
        if (report && confirms(*report))
            co_return end(ERROR_PHASE::SUCCESS);
        // On the queue's road read() leaves the request in m_error whenever it gives no report, so
        // there is one to ask here.
        if (!report && m_error->IsNetworkError() && !outlastsOutage)
            co_return end(ERROR_PHASE::GET_AFTER_PUT);
        if (isLastTry)
            co_return end(ERROR_PHASE::POLLING);
        co_await seconds(pollInterval);
    }
}

Task<bool> SettingChange::leaveToRobot()
{
    if (!co_await write() || (m_isAnswerLost && !co_await confirm()))
        co_return false;
    // The time is that of the report from before the write, or of the newer one if a lost answer
    // had to be confirmed.
    shared<ChangesUnderWay>().all.append({m_reported.cdid, m_reported.updatedAt, m_plan.change});
    co_return true;
}

SettingChange::Desired SettingChange::expected(const Reported &report)
{
    Desired setting = ConvertToPutData_SystemSetting(report);
    for (const auto &underWay : std::as_const(shared<ChangesUnderWay>().all)) {
        // Two missing times count as equal. Changes are applied in the order in which they were
        // left, so the latest wins.
        if (underWay.cdid == report.cdid && underWay.reportBefore == report.updatedAt)
            underWay.change(setting);
    }
    return setting;
}

Task<> SettingChange::tellOwner() const
{
    if (m_phase == ERROR_PHASE::SUCCESS || m_ownerKnows)
        co_return;
    co_await quorAPIController::ProcGeneralErrorDialogForPolling(m_error);
}

Task<std::optional<SettingChange::Reported>> SettingChange::read(Road road)
{
    if (road == Road::Queue) {
        const ApiProc proc = co_await ::send(quorAPIRequest_GetRobotsSystemSetting(m_plan.cdid));
        const auto report = proc->read<Reported>();
        m_error = report ? nullptr : proc;
        co_return report;
    }
    const LegacyResult result =
        co_await quorProcessor::GetInstance().call(quorProcessor::get_robots_systemSetting, {.cdid = m_plan.cdid});
    m_ownerKnows = result.popupClosed;
    co_return result.read<Reported>();
}

// A lost answer says nothing: what the robot reports will tell.
Task<bool> SettingChange::send(Desired desired)
{
    m_isAnswerLost = false;
    if (m_plan.road == Road::Queue) {
        const ApiProc proc = co_await ::send(quorAPIRequest_PutRobotsSystemSettingDesired(m_plan.cdid, desired));
        // A lost answer leaves no error and counts as sent, which is why confirm() or
        // leaveToRobot() must settle it.
        m_isAnswerLost = proc->hasLostAnswer();
        m_error = proc->IsSuccess() || m_isAnswerLost ? nullptr : proc;
        co_return !m_error;
    }
    const LegacyResult result = co_await quorProcessor::GetInstance().call(
        quorProcessor::put_systemSetting_desired,
        {.cdid = m_plan.cdid,
         .body_json = GetPutSystemSettingJsonText(desired),
         .ErrorHandler = {.OnRequestTimeout = [] { return false; },
                          .OnResponseError = [](const auto &error) { return error.responseCode != 0; }}});
    m_isAnswerLost =
        result.outcome == LegacyResult::TimedOut || (result.outcome == LegacyResult::Error && result.responseCode == 0);
    m_ownerKnows = result.popupClosed;
    co_return result.isAnswered() || m_isAnswerLost;
}

bool SettingChange::confirms(const Reported &report)
{
    // On the queue's road a record without a time never confirms; on the other it counts as the oldest.
    const bool isQueued = m_plan.road == Road::Queue;
    const bool isNewer = report.updatedAt > m_reported.updatedAt && (m_reported.updatedAt || !isQueued);
    // On the processor's road a report with an unchanged time may still confirm, but only if there
    // is a wish to compare it with.
    if (!isNewer && (isQueued || !m_plan.isApplied))
        return false;
    // Moves on even when the report doesn't confirm, so on the queue's road the next one must be
    // newer than this.
    const Reported before = std::exchange(m_reported, report);
    Desired setting = ConvertToPutData_SystemSetting(report);
    // Without a wish, a report that equals the last one with the earlier changes added doesn't
    // count: if volume 20 was left and now the name changes, a report with only volume 20 keeps
    // the wait going. One with the same setting as before ends it, as the robot has reported and
    // kept what it had.
    if (m_plan.isApplied)
        return m_plan.isApplied(setting);
    // The robot may take first what was left to it earlier.
    return report.systemSetting == before.systemSetting
           || GetPutSystemSettingJsonText(setting) != GetPutSystemSettingJsonText(expected(before));
}

bool SettingChange::end(ERROR_PHASE phase)
{
    m_phase = phase;
    return phase == ERROR_PHASE::SUCCESS;
}

double SettingChange::now() const
{
    return m_plan.road == Road::Queue ? world().clock().real() : world().clock().now();
}
