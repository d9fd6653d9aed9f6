#pragma once

#include "engine/tasks/task.h"
#include "server/rest/robot_records.h"
#include "setup/wifi/wifi_codes.h"

#include <QVariantMap>

// The lists of networks, as the robot or the phone sees them.
namespace WifiUtil {

using ScanResult = get_robots_systemSetting_ssidScanResult_Data_response;

enum SignalLevel { NoSignalRssi = -1, WeakRssi, NormalRssi, StrongRssi };

struct Ssid_Item {
    QString ssid;
    int rssi = WeakRssi;
    bool known = false;      // The robot has stored it.
    bool connecting = false; // The robot is on it now.
    QStringList encryption;

    bool isEncrypt() const { return encryption.contains(ENC_PSK); }
    QString getEncryption() const { return isEncrypt() ? ENC_PSK : ENC_NONE; }
};
using SsidList = QList<Ssid_Item>;

int ParseRssi(const ScanResult::SsidScanResult &entry);
// The connected one first, then the stored ones in range, each by strength.
SsidList CreateSsidList(const ScanResult &scan, const std::optional<QString> &connectedSsid);
// The list as it must be now that the robot has joined that network, without a new scan.
SsidList afterJoining(SsidList list, const QString &ssid);

// For NetworkRow.qml.
QVariantMap rowOf(const Ssid_Item &network);
QList<QVariantMap> rowsOf(const SsidList &list);

// Whether the owner wants an open network all the same. Yes says "Connect" when it does so at once.
Task<bool> warnOfOpenNetwork(bool connectsAtOnce);

} // namespace WifiUtil

namespace SSIDManager {

QString SecurityToEnc(QString security);
// What the phone sees: each name once, the strongest first.
Task<WifiUtil::SsidList> GetSSIDList();

} // namespace SSIDManager
