#pragma once

#include "server/legacy/legacy_call.h"
#include "server/polling/put_and_polling.h"
#include "setup/wifi/wifi_networks.h"

namespace WifiUtil {

// `Failed` is a request that didn't get through, which the owner has been told of.
enum class E_WIFINETWORK_STATUS { startWPS, startLNsetup, Connected, TimeOut, Cancel, Other, Failed };
// `Silent` is a robot that reports nothing, or can't be asked to.
enum class E_SCAN_STATE { Scanned, Silent, Failed };
enum class E_QRCONNECT_STATE { Wait, Succes, TimeOut, Cancel };
enum class E_CONNECT_TYPE { Easy, Manual };

constexpr double Connect_timeout = 60;
constexpr double WpsConnectWait_timeout = 120;

} // namespace WifiUtil

// Works on one robot's Wi-Fi. Every order is a device message, and every answer is polled from the robot's status or
// its scan result. One operation at a time.
class RobotWifi {
public:
    using Status = get_robots_systemStatus_Data_response;
    using State = WifiUtil::E_WIFINETWORK_STATUS;
    using QrState = WifiUtil::E_QRCONNECT_STATE;

    // It begins with the status that the screen before has left of this robot.
    explicit RobotWifi(const QString &cdid = {});
    QString cdid() const { return m_cdid; }
    // The latest that was read; empty while the robot has none.
    SystemStatus status() const { return m_status.value_or(Status()).systemStatus; }
    // False after a failure. That the robot has no status yet is none.
    Task<bool> GetRobotsSystemStatus();

    Task<WifiUtil::E_SCAN_STATE> SsidScan();
    // Of the latest scan.
    WifiUtil::SsidList CreateSsidList() const;

    // Each ends with the robot's first change of state; ConnectWifi_Wait gives the next.
    Task<State> ConncectApiSsid(WifiUtil::NetworkRecord network);
    Task<State> ConnectApiPincode(QString pin);
    Task<State> ConnectApiWps() { return ConnectApiPincode(WifiUtil::pushButtonPin); }
    Task<State> ConnectWifi_Wait(double limit);
    Task<> ConnectCancelApiWps();
    // After the robot has been shown a code. Never ends with Wait.
    Task<QrState> ConnectQr_Proc(WifiUtil::E_CONNECT_TYPE type);
    // Of the latest look at the robot's status; none when that could be read.
    ApiProc failedPoll() const { return m_failedPoll; }
    // Ends the running wait after its next poll.
    void cancel() { ConnectCancel_flg = true; }

    // Shows nothing. POLLING too when the robot stays on that network; one that it merely keeps is still in the list.
    Task<Util::APIUtility::PutAndPolling::Outcome> remove(QString ssid);
    // `Silent` too when the robot keeps a network.
    Task<WifiUtil::E_SCAN_STATE> WaitAllSsidDeleting();

private:
    Task<bool> GetSsidScanResult();
    Task<State> ConnectWifi_Proc(Task<State> order);
    Task<State> join(QString network);
    Task<State> startPairing(QString pin);
    Task<QrState> ConnectQr_Wait(double deadline);
    Task<bool> waitUntilForgotten(QString ssid);
    Task<> pollStatus();
    Task<bool> waitForStatus(std::function<bool(const SystemStatus &)> condition);
    Task<LegacyResult> tell(QString message, QString attributes = "");

    QString m_cdid;
    // Both are none after "not found".
    std::optional<Status> m_status;
    std::optional<WifiUtil::ScanResult> m_scan;
    ApiProc m_failedPoll; // None once the status can be read again.
    bool ConnectCancel_flg = false;
};
