#include "server/polling/setting_change.h"

#include "core/json/json.h"
#include "server/legacy/quor_processor.h"
#include "server/polling/robot_reads.h"
#include "server/queue/api_controller.h"
#include "server/queue/patient_request.h"
#include "server/rest/robot_requests.h"
#include "ui/loading/loading_icon.h"

using Util::APIUtility::ConvertToPutData_SystemSetting;

namespace {

constexpr double pollInterval = 1;

struct ChangeUnderWay {
    QString cdid;
    std::optional<double> toBeat;
    std::function<void(SettingChange::Desired &)> change;
};

struct ChangesUnderWay {
    QList<ChangeUnderWay> all;
};

} // namespace

Task<bool> SettingChange::apply()
{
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
    const auto before = co_await read();
    if (!before)
        co_return end(ERROR_PHASE::GET_BEFORE_PUT);
    co_return co_await writeOver(*before);
}

Task<bool> SettingChange::writeOver(Reported before)
{
    m_toBeat = before.updatedAt;
    m_reportsOfOthers = 0;
    Desired desired = ConvertToPutData_SystemSetting(before);
    QList<ChangeUnderWay> &underWay = shared<ChangesUnderWay>().all;
    underWay.removeIf([&](const auto &earlier) { return earlier.cdid == m_plan.cdid && earlier.toBeat != m_toBeat; });
    for (const ChangeUnderWay &earlier : std::as_const(underWay)) {
        if (earlier.cdid != m_plan.cdid)
            continue;
        earlier.change(desired);
        ++m_reportsOfOthers;
    }
    m_plan.change(desired);
    if (!co_await send(desired))
        co_return end(ERROR_PHASE::PUT);
    m_writtenAt = now();
    co_return end(ERROR_PHASE::SUCCESS);
}

Task<bool> SettingChange::confirm()
{
    const double deadline = m_writtenAt.value_or(now()) + SETTING_APPLY_CHECK_TIMEOUT;
    for (;;) {
        const bool isLastTry = now() >= deadline;
        const auto report = co_await read();
        if (report && confirms(*report))
            co_return end(ERROR_PHASE::SUCCESS);
        if (!report && (m_plan.road == Road::Processor || (m_error->IsNetworkError() && !m_plan.outlastsOutage)))
            co_return end(ERROR_PHASE::GET_AFTER_PUT);
        if (isLastTry)
            co_return end(ERROR_PHASE::POLLING);
        co_await seconds(pollInterval);
    }
}

void SettingChange::leaveToRobot() const
{
    shared<ChangesUnderWay>().all.append({m_plan.cdid, m_toBeat, m_plan.change});
}

Task<> SettingChange::tellOwner() const
{
    if (m_phase == ERROR_PHASE::SUCCESS || m_ownerKnows)
        co_return;
    co_await quorAPIController::ProcGeneralErrorDialogForPolling(m_error);
}

Task<std::optional<SettingChange::Reported>> SettingChange::read()
{
    std::optional<Reported> report;
    if (m_plan.road == Road::Queue) {
        const ApiProc proc = co_await ::send(quorAPIRequest_GetRobotsSystemSetting(m_plan.cdid));
        report = proc->read<Reported>();
        m_error = report ? nullptr : proc;
    } else {
        const LegacyResult result =
            co_await quorProcessor::GetInstance().call(quorProcessor::get_robots_systemSetting, {.cdid = m_plan.cdid});
        report = result.read<Reported>();
        m_ownerKnows = result.popupClosed;
    }
    if (report)
        m_reported = *report;
    co_return report;
}

Task<bool> SettingChange::send(Desired desired)
{
    if (m_plan.road == Road::Queue) {
        const ApiProc proc = co_await ::send(quorAPIRequest_PutRobotsSystemSettingDesired(m_plan.cdid, desired));
        const bool isSent = proc->IsSuccess() || (hasLostAnswer(*proc) && co_await hasArrived());
        m_error = isSent ? nullptr : proc;
        co_return isSent;
    }
    const LegacyResult result = co_await quorProcessor::GetInstance().call(
        quorProcessor::put_systemSetting_desired,
        {.cdid = m_plan.cdid, .body_json = Util::APIUtility::GetPutSystemSettingJsonText(desired)},
        [this] { return hasArrived(); });
    m_ownerKnows = result.popupClosed;
    co_return result.isAnswered();
}

// Though its answer got lost.
Task<bool> SettingChange::hasArrived() const
{
    const ApiProc proc = co_await ::send(quorAPIRequest_GetRobotsSystemSetting(m_plan.cdid));
    const auto report = proc->read<Reported>();
    co_return report && report->updatedAt.value_or(0) > m_toBeat.value_or(0) && shows(*report);
}

bool SettingChange::shows(const Reported &report) const
{
    Desired setting = ConvertToPutData_SystemSetting(report);
    if (m_plan.isApplied)
        return m_plan.isApplied(setting);
    const QByteArray reported = Json::write(setting);
    m_plan.change(setting);
    return Json::write(setting) == reported;
}

bool SettingChange::confirms(const Reported &report)
{
    // On the queue's road a record without a time never confirms; on the other it counts as the oldest.
    if (!report.updatedAt || (!m_toBeat && m_plan.road == Road::Queue) || *report.updatedAt <= m_toBeat.value_or(0))
        return false;
    m_toBeat = report.updatedAt;
    return shows(report) || (!m_plan.isApplied && m_reportsOfOthers-- <= 0);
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
