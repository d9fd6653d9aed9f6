#pragma once

#include "core/json/json_record.h"

// What the robot reads off the phone's screen when the cloud can't reach it.
namespace WifiUtil {

constexpr auto ENC_PSK = "psk";
constexpr auto ENC_NONE = "none";
constexpr auto pushButtonPin = "00000000";

struct StaticAddresses {
    QString ip, gateway, subnetMask, dns1, dns2;
};

// A network to join. It is the connect message's attribute too.
struct QRCode_JsonFormat_SSID_WifiSetting {
    QString ssid = "", psk = "", enc = "", tp = "", ip = "", nw = "", gw = "", dns1 = "", dns2 = "";
    JSON_RECORD(ssid, psk, enc, tp, ip, nw, gw, dns1, dns2)

    // Without addresses it uses DHCP.
    void Set(const QString &name, const QString &password, const QString &encryption, bool known,
             const std::optional<StaticAddresses> &addresses = {});
};
using NetworkRecord = QRCode_JsonFormat_SSID_WifiSetting;

QString networkCode(const NetworkRecord &network);
QString wpsCode(const QString &pin);
// The key tells the robot that the order is meant for it.
QString removeAllCode(const QString &serialNumber);

// Seven digits by chance, and the check digit that routers expect.
QString drawWpsPin();

} // namespace WifiUtil
