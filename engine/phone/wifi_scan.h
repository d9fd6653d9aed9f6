#pragma once

#include "engine/tasks/task.h"

#include <QByteArray>

// The networks that the phone itself sees: shared<PhoneWifiScan>(). On the desktop they are NetworkManager's, or
// with the stand-in cloud those of "wifiScan" in the configuration.
struct PhoneWifiScan {
    // [{"ssid": "Home", "rssi": -48, "security": "[WPA2-PSK-CCMP][ESS]"}, ...], with the strength in dBm.
    Task<QByteArray> networks() const;

    // What a test's phone answers.
    std::optional<QByteArray> fixedAnswer;
};
