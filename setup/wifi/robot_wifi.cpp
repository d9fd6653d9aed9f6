/*
 * Scans for networks, joins them, pairs and forgets them for one robot, as coroutines that send an
 * order and then poll about once a second until a record changes or a deadline passes. A change is
 * judged against what was held before: the scan and QR waits compare time stamps, the connect wait
 * compares the network's state and name. So the status or scan has to be read before the robot's
 * reaction is waited for. The last good status is also kept in the legacy processor, and the
 * pairing hold in a service, so both outlast a single RobotWifi.
 */
#include "setup/wifi/robot_wifi.h"

#include "core/json/json.h"
#include "owner/robots/robot_hold.h"
#include "server/device/device_messages.h"
#include "server/legacy/quor_processor.h"
#include "server/queue/api_controller.h"
#include "server/rest/robot_requests.h"
#include "setup/common/setup_steps.h"
#include "ui/navigation/transition_manager.h"

#include <QScopeGuard>

using namespace WifiUtil;
using namespace Util::APIUtility;

namespace {

constexpr double SsidScanResult_timeout = 60;
constexpr double SsidScanStart_interval = 10;
constexpr double DeleteSsidSystemStatus_timeout = 10;

double now()
{
    return world().clock().now();
}

template <class Record> double stampOf(const std::optional<Record> &record)
{
    return record ? record->updatedAt : 0;
}

// What the status screen has begun goes on in the Wi-Fi setting.
struct Pairing : Service<Pairing> {
    RobotHold hold;

protected:
    void sceneEnded() override
    {
        // The pairing has to survive the change to WifiWpsHandOver; a change to any other scene
        // lets it go.
        if (transitionManager::goToScene_number() != Screens::WifiWpsHandOver)
            hold.letGo();
    }
};

// Returned by reference because pollStatus writes through it, which is how the next RobotWifi for
// the same cdid gets its first status.
RobotWifi::Status &statusLeftBehind()
{
    return quorProcessor::GetInstance().get_robots_systemStatus_Data_response_raw;
}

RobotWifi::State stateNamed(const QString &text)
{
    using enum E_WIFINETWORK_STATUS;
    // Two of the robot's states fold into startLNsetup, so a caller can get that value twice in a
    // row. Unknown text becomes Other.
    const QHash<QString, E_WIFINETWORK_STATUS> states{{"startWPS", startWPS},
                                                      {"startL2setup", startLNsetup},
                                                      {"startL3setup", startLNsetup},
                                                      {"Connected", Connected}};
    return states.value(text, Other);
}

} // namespace

RobotWifi::RobotWifi(const QString &cdid) : m_cdid(cdid)
{
    if (!cdid.isEmpty() && statusLeftBehind().cdid == cdid)
        m_status = statusLeftBehind();
}

Task<bool> RobotWifi::GetRobotsSystemStatus()
{
    const QPointer processor = &quorProcessor::GetInstance();
    processor->get_robots_systemStatus_404error_ignore_Flag = true;
    // Puts the flag back on every way out, also when the coroutine is destroyed while it waits.
    // The QPointer covers a processor that is gone by then.
    const auto restore = qScopeGuard([processor] {
        if (processor)
            processor->get_robots_systemStatus_404error_ignore_Flag = false;
    });
    const LegacyResult result = co_await processor->call(quorProcessor::get_robots_systemStatus, {.cdid = m_cdid});
    m_status = result.read<Status>();
    // A 404 leaves m_status empty but still counts as success.
    co_return m_status || result.responseCode == 404;
}

Task<bool> RobotWifi::GetSsidScanResult()
{
    const LegacyResult result = co_await quorProcessor::GetInstance().call(
        quorProcessor::get_robots_systemSetting_ssidScanResult, {.cdid = m_cdid});
    m_scan = result.read<ScanResult>();
    co_return m_scan || result.responseCode == 404;
}

Task<E_SCAN_STATE> RobotWifi::SsidScan()
{
    using enum E_SCAN_STATE;
    if (!co_await GetSsidScanResult())
        co_return Failed;
    // Stays 0 when there is no earlier scan. With an old stamp of 100, the loop ends only on a
    // stamp that is neither 100 nor 0.
    const double oldStamp = stampOf(m_scan);
    const double deadline = now() + SsidScanResult_timeout;
    // Due at once, so the first pass sends the order. It is then repeated about every 10 seconds
    // while the result is read every second.
    double nextSend = now();
    do {
        if (now() >= nextSend) {
            if (const LegacyResult order = co_await tell("scan"); !order.isAnswered())
                co_return isRefusal(order.responseCode) ? Silent : Failed;
            nextSend = now() + SsidScanStart_interval;
        }
        co_await seconds(1);
        if (!co_await GetSsidScanResult())
            co_return Failed;
        // Tested before the stamp, so a report that arrives after the deadline still ends as
        // Silent.
        if (now() > deadline)
            co_return Silent;
    } while (stampOf(m_scan) == oldStamp || stampOf(m_scan) == 0);

    // The robot may still add to its first report.
    co_await seconds(2);
    // The status is read along with the scan because CreateSsidList needs the name of the robot's
    // current network from it.
    if (!co_await GetSsidScanResult() || !co_await GetRobotsSystemStatus())
        co_return Failed;
    if (!status().firmwareVersion.isEmpty())
        app().SetRobotFirmwareVersion(m_cdid, status().firmwareVersion);
    co_return Scanned;
}

SsidList RobotWifi::CreateSsidList() const
{
    return WifiUtil::CreateSsidList(m_scan.value_or(ScanResult()), status().wifiNetwork.ssid);
}

Task<RobotWifi::State> RobotWifi::ConncectApiSsid(NetworkRecord network)
{
    return ConnectWifi_Proc(join(Json::write(network)));
}

Task<RobotWifi::State> RobotWifi::ConnectApiPincode(QString pin)
{
    return ConnectWifi_Proc(startPairing(pin));
}

// Reads the status first, as the baseline for ConnectWifi_Wait. An order that ends with anything
// but Other has already settled the result, and no wait follows.
Task<RobotWifi::State> RobotWifi::ConnectWifi_Proc(Task<State> order)
{
    ConnectCancel_flg = false;
    if (!co_await GetRobotsSystemStatus())
        co_return State::Failed;
    const State state = co_await std::move(order);
    co_return state == State::Other ? co_await ConnectWifi_Wait(Connect_timeout) : state;
}

// This and the next end with `Other` when the robot may begin.
Task<RobotWifi::State> RobotWifi::join(QString network)
{
    co_await RobotHold::stopCancellingPairing(m_cdid);
    co_return (co_await tell("connect", network)).isAnswered() ? State::Other : State::Failed;
}

Task<RobotWifi::State> RobotWifi::startPairing(QString pin)
{
    RobotHold &pairing = Pairing::Instance().hold;
    // The hold is given a function that makes the request, not the request itself. The function
    // has its own copies of cdid and pin, so it doesn't depend on this object.
    const ApiProc proc = co_await pairing.take([=, cdid = m_cdid] { return RobotHold::pairing(cdid, pin); });
    if (proc && proc->IsSuccess())
        co_return State::Other;
    // A pairing that didn't start must not stay held. After that a refusal ends as TimeOut without
    // a dialog, another failed request shows the error dialog, and no request at all ends as
    // Failed silently.
    pairing.letGo();
    if (proc && isRefusal(proc->status())) // The robot can't be reached, and may be shown a code.
        co_return State::TimeOut;
    if (proc)
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
    co_return State::Failed;
}

Task<RobotWifi::State> RobotWifi::ConnectWifi_Wait(double limit)
{
    // Each call takes a new baseline, so a repeated call reports the next change. From "startWPS"
    // to "startL2setup" gives startLNsetup; a second call then waits until the text is no longer
    // "startL2setup" or the name differs.
    const SystemStatus::WifiNetwork before = status().wifiNetwork;
    const double deadline = now() + limit;
    for (;;) {
        co_await seconds(1);
        co_await pollStatus();
        // Comes before the deadline and the comparison, so a cancel wins over a change found by
        // the same poll. The pairing stays held here, unlike on time-out; ConnectCancelApiWps lets
        // it go.
        if (ConnectCancel_flg)
            co_return State::Cancel;
        if (now() > deadline) {
            Pairing::Instance().hold.letGo();
            co_return State::TimeOut;
        }
        const SystemStatus::WifiNetwork network = status().wifiNetwork;
        if (!m_status || (network.status == before.status && network.ssid == before.ssid))
            continue;
        const State state = stateNamed(network.status);
        if (state == State::startLNsetup || state == State::Connected) // It has found its router.
            Pairing::Instance().hold.forget();
        co_return state;
    }
}

Task<> RobotWifi::ConnectCancelApiWps()
{
    const ApiProc last = co_await Pairing::Instance().hold.letGoAndWait();
    if (last && !last->IsSuccess())
        co_await quorAPIController::ProcGeneralErrorDialog(last);
}

Task<RobotWifi::QrState> RobotWifi::ConnectQr_Proc(E_CONNECT_TYPE type)
{
    ConnectCancel_flg = false;
    // Manual takes a fresh stamp first, so a status written before this call isn't mistaken for
    // news. Easy compares with the status already held.
    if (type == E_CONNECT_TYPE::Manual)
        co_await pollStatus();
    // One deadline for all rounds: 60 seconds for Manual, 120 for Easy. A status that isn't yet on
    // Wi-Fi starts another round but gains no time.
    const double deadline = now() + (type == E_CONNECT_TYPE::Manual ? Connect_timeout : WpsConnectWait_timeout);
    QrState state = QrState::Wait;
    while (state == QrState::Wait)
        state = co_await ConnectQr_Wait(deadline);
    co_return state;
}

Task<RobotWifi::QrState> RobotWifi::ConnectQr_Wait(double deadline)
{
    // Any newly written status ends the round, even with the same content. The next round then
    // starts from that stamp.
    const double before = stampOf(m_status);
    do {
        co_await seconds(1);
        co_await pollStatus();
        if (ConnectCancel_flg)
            co_return QrState::Cancel;
        if (now() > deadline)
            co_return QrState::TimeOut;
    } while (!m_status || m_status->updatedAt == before);
    const bool isOnWifi = status().wifiNetwork.status == "Connected" && status().activeNetwork == "Wi-Fi";
    co_return isOnWifi ? QrState::Succes : QrState::Wait;
}

Task<PutAndPolling::Outcome> RobotWifi::remove(QString ssid)
{
    using namespace PutAndPolling;
    Outcome outcome = co_await Request(SsidScanResult_timeout, writing(quorAPIRequest_DeleteSsid(m_cdid, ssid)),
                                       reading<ScanResult>(quorAPIRequest_GetRobotsSsidScanResult(m_cdid)));
    m_scan = outcome.result<ScanResult>();
    // A new scan result alone doesn't prove the removal, so the status is checked too. The error
    // is the last failed poll, or none if the robot could be read and simply stayed on the
    // network.
    if (outcome.ok() && !co_await waitUntilForgotten(ssid)) {
        outcome.phase = ERROR_PHASE::POLLING;
        outcome.error = m_failedPoll;
    }
    co_return outcome;
}

Task<E_SCAN_STATE> RobotWifi::WaitAllSsidDeleting()
{
    using enum E_SCAN_STATE;
    const double deadline = now() + SsidScanResult_timeout;
    do {
        co_await seconds(1);
        if (!co_await GetSsidScanResult())
            co_return Failed;
        // An empty list counts as all deleted, while a scan that isn't there keeps the loop going.
        if (m_scan && std::ranges::none_of(m_scan->ssidScanResult, &ScanResult::SsidScanResult::known)) {
            // Or the robot, on its way to the mobile network, would miss what it is told next.
            co_await waitForStatus([](const SystemStatus &status) { return status.activeNetwork == "LTE"; });
            co_return Scanned;
        }
    } while (now() <= deadline);
    co_return Silent;
}

// False if the robot stays on it. One that refuses writes a new scan result all the same, which then still has it.
Task<bool> RobotWifi::waitUntilForgotten(QString ssid)
{
    const auto hasLeft = [&](const SystemStatus &status) { return status.wifiNetwork.ssid != ssid; };
    if (!co_await waitForStatus(hasLeft))
        co_return false;
    const auto isStored = [&](const ScanResult::SsidScanResult &network) {
        return network.known && network.ssid == ssid;
    };
    // Leaving the network was the condition for success; this only gives the list up to 10 more
    // seconds to catch up. A failed read keeps the older scan, and running out of time still
    // returns true.
    const double deadline = now() + DeleteSsidSystemStatus_timeout;
    while (m_scan && std::ranges::any_of(m_scan->ssidScanResult, isStored) && now() <= deadline) {
        co_await seconds(1);
        const ApiProc proc = co_await send(quorAPIRequest_GetRobotsSsidScanResult(m_cdid));
        if (const auto scan = proc->read<ScanResult>())
            m_scan = scan;
    }
    co_return true;
}

// Quietly: a poll that fails counts as no change.
Task<> RobotWifi::pollStatus()
{
    // A 404 empties m_status, while any other failure keeps the old status and is remembered in
    // m_failedPoll. Waits that compare with the old status therefore just go on.
    const ApiProc proc = co_await send(quorAPIRequest_GetRobotsSystemStatus(m_cdid));
    m_failedPoll.reset();
    if (const auto status = proc->read<Status>())
        m_status = statusLeftBehind() = *status;
    else if (proc->status() == 404)
        m_status.reset();
    else
        m_failedPoll = proc;
}

Task<bool> RobotWifi::waitForStatus(std::function<bool(const SystemStatus &)> condition)
{
    // Checked at the end of each pass, so at least one poll is made.
    const double deadline = now() + DeleteSsidSystemStatus_timeout;
    do {
        co_await seconds(1);
        co_await pollStatus();
        if (m_status && condition(m_status->systemStatus))
            co_return true;
    } while (now() <= deadline);
    co_return false;
}

Task<LegacyResult> RobotWifi::tell(QString message, QString attributes)
{
    return Setup::sendMessage(m_cdid, "/zr/system/wireless/" + message, attributes);
}
