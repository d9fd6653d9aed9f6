/*
 * Answers with a JSON list of networks from the first source that applies: a test's fixed answer,
 * the configuration, or nmcli. Running nmcli blocks, so it happens on a worker while the caller's
 * task waits.
 */
#include "engine/phone/wifi_scan.h"

#include "engine/support/config.h"
#include "engine/tasks/answer.h"

#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>
#include <QProcess>

namespace {

QJsonArray askNetworkManager()
{
    constexpr int patienceMs = 15'000;
    QProcess program;
    program.start("nmcli", {"--escape", "no", "--get-values", "SIGNAL,SECURITY,SSID", "device", "wifi", "list"});
    // Also false when nmcli can't be started. After a kill the second wait lets the process end
    // before its QProcess is destroyed.
    if (!program.waitForFinished(patienceMs)) {
        program.kill();
        program.waitForFinished();
        return {};
    }

    QJsonArray networks;
    for (const QString &line : QString(program.readAllStandardOutput()).split('\n')) {
        // The name comes last because its colons aren't escaped: "70:WPA2:Cafe:5" gives 70, "WPA2"
        // and "Cafe:5".
        const QString security = line.section(':', 1, 1), ssid = line.section(':', 2);
        const int percent = line.section(':', 0, 0).toInt();
        if (!ssid.isEmpty()) {
            // Turns percent into dBm: 70 becomes -65.
            networks.append(QJsonObject{{"ssid", ssid},
                                        {"rssi", percent / 2 - 100},
                                        {"security", security.isEmpty() ? "[ESS]" : '[' + security + "][ESS]"}});
        }
    }
    return networks;
}

} // namespace

Task<QByteArray> PhoneWifiScan::networks() const
{
    if (fixedAnswer)
        co_return *fixedAnswer;
    if (Config::flag("standIn.enabled")) // Its robots can join none of this computer's real networks.
        co_return QJsonDocument(Config::value("wifiScan").toArray()).toJson();
    co_return QJsonDocument(co_await onWorker(&askNetworkManager)).toJson();
}
