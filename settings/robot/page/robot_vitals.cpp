/*
 * Turns a robot's status reports into signs for network and battery. For the first report the old
 * record is read, the robot is sent a message, and the record is polled until a newer one has
 * come, while both network signs blink. After that a loop refreshes the signs once a minute. Each
 * result goes through show(), where a missing report puts all the signs out.
 */
#include "settings/robot/page/robot_vitals.h"

#include "engine/support/log.h"
#include "owner/robots/status_requests.h"
#include "server/legacy/quor_processor.h"

namespace {

constexpr int BATTERY_THRESHOLD_ALMOST_EMPTY = 25;
constexpr int BATTERY_THRESHOLD_ALMOST_FULL = 50;
constexpr int BATTERY_THRESHOLD_FULL = 95;

// A report counts when it is newer than the old one and also names one of these three networks; a
// newer one with an empty network keeps the poll going.
bool IsPollingFinish(const get_robots_systemStatus_Data_response &report, double oldUpdatedAt)
{
    return report.updatedAt > oldUpdatedAt
           && QStringList{"Wi-Fi", "LTE", "3G"}.contains(report.systemStatus.activeNetwork);
}

} // namespace

RobotVitals::eBatteryLevel RobotVitals::GetBatteryLevel(int percent)
{
    if (percent < 0 || percent > 100) {
        Log::warning("batteryPercentageが異常値です");
        return Empty;
    }
    if (percent >= BATTERY_THRESHOLD_FULL)
        return Full;
    if (percent >= BATTERY_THRESHOLD_ALMOST_FULL)
        return AlmostFull;
    return percent >= BATTERY_THRESHOLD_ALMOST_EMPTY ? AlmostEmpty : Empty;
}

void RobotVitals::watch(const QString &cdid, const ErrorsToldOnce &errors)
{
    m_cdid = cdid;
    errors.run(*this, UpdateStatusCoroutine(errors));
}

Task<> RobotVitals::UpdateStatusCoroutine(ErrorsToldOnce errors)
{
    show(co_await askForFirstReport());
    for (;;) {
        co_await seconds(CONST_UPDATE_STATUS_INTERVAL);
        const auto latest = co_await Util::Utility::GetLatestSystemStatus(m_cdid, errors);
        // Anything short of a fresh report puts the signs out, rather than leaving old ones lit.
        const bool isFresh = latest.result == Util::Utility::ePollingResult::Success && latest.statusCode == 200;
        show(isFresh ? Report(latest.status) : std::nullopt);
    }
}

Task<RobotVitals::Report> RobotVitals::askForFirstReport()
{
    // Read before the message goes out, for its time is the mark that the robot's answer has to
    // beat.
    const Report old = co_await ReqSystemStatusCoroutine();
    if (!old)
        co_return std::nullopt;

    const TaskHandle blinking = run(DispConnectingStatus());
    const LegacyResult asked = co_await quorProcessor::GetInstance().call(
        quorProcessor::post_devices_message,
        {.cdid = m_cdid, .devices_message_msg = "/zr/system/information/outdated"});
    const bool hasAnswered = asked.isAnswered() && co_await PollingCheckSystemStatusCoroutine(old->updatedAt);
    // Must stop before the result is shown, or the next blink would overwrite the network signs.
    blinking.stop();
    if (!hasAnswered)
        co_return std::nullopt;
    co_return co_await ReqSystemStatusCoroutine();
}

Task<bool> RobotVitals::PollingCheckSystemStatusCoroutine(double oldUpdatedAt)
{
    const double end = world().clock().real() + CONST_CHECK_LATEST_SYSTEM_STATUS_TIME_OUT;
    for (;; co_await seconds(1)) {
        // Noted before the request, so the record is read once more after the time is up, and a
        // report that came at the last moment still counts.
        const bool isLastTry = world().clock().real() > end;
        const Report report = co_await ReqSystemStatusCoroutine();
        // A failed read ends the poll with false, a finished one with true.
        if (!report || IsPollingFinish(*report, oldUpdatedAt))
            co_return report.has_value();
        if (isLastTry) {
            Log::debug(QString("タイムアウト処理 network=%1, updateAt=%2")
                           .arg(report->systemStatus.activeNetwork, QString::number(report->updatedAt, 'f')));
            co_return false;
        }
    }
}

Task<RobotVitals::Report> RobotVitals::ReqSystemStatusCoroutine()
{
    const LegacyResult result =
        co_await quorProcessor::GetInstance().call(quorProcessor::get_robots_systemStatus, {.cdid = m_cdid});
    co_return result.read<get_robots_systemStatus_Data_response>();
}

Task<> RobotVitals::DispConnectingStatus()
{
    for (bool on = false;; on = !on) {
        isWifiOn = on;
        isLteOn = on;
        co_await seconds(0.5);
    }
}

void RobotVitals::show(const Report &report)
{
    isAcquiring = false;
    isWifiOn = report && report->systemStatus.activeNetwork == "Wi-Fi";
    isLteOn = report && report->systemStatus.activeNetwork == "LTE";
    // A new robot has a record before it has reported anything.
    const bool isBatteryKnown = report && report->systemStatus != SystemStatus();
    if (isBatteryKnown)
        batteryLevel = GetBatteryLevel(report->systemStatus.batteryPercentage);
    isBatteryOn = isBatteryKnown;
}

#include "moc_robot_vitals.cpp"
