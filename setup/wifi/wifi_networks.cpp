/*
 * Reduces what the robot or the phone reports about nearby networks to sorted lists of one row
 * type, and turns those rows into maps for QML. Both sources end on the same small scale of signal
 * levels, from which rowOf() picks a text. A robot's scan goes through CreateSsidList(), and
 * afterJoining() reorders a list without another scan. The phone's scan goes through
 * GetSSIDList(), which first merges repeated names.
 */
#include "setup/wifi/wifi_networks.h"

#include "core/json/json.h"
#include "engine/phone/wifi_scan.h"
#include "setup/common/setup_steps.h"

namespace WifiUtil {

int ParseRssi(const ScanResult::SsidScanResult &entry)
{
    // The divisor is just above a third of 100, so that 100 still gives 2 and not 3, for which
    // rowOf() has no text. 33 gives 0, 34 gives 1, 67 gives 2.
    return entry.inactive ? NoSignalRssi : int(std::clamp(entry.rssi.toInt(), 0, 100) / 33.34);
}

SsidList CreateSsidList(const ScanResult &scan, const std::optional<QString> &connectedSsid)
{
    SsidList list;
    for (const auto &entry : scan.ssidScanResult) {
        // A nameless entry never counts as connected, even if the connected name is empty too.
        const bool isOnIt = !entry.ssid.isEmpty() && entry.ssid == connectedSsid;
        list.append({entry.ssid, ParseRssi(entry), entry.known, isOnIt, entry.encryption});
    }
    // Tuples compare from left to right: a weak stored network precedes a strong unknown one, but
    // a stored one without signal gets no lead. Equal rows keep the scan's order.
    std::ranges::stable_sort(list, std::greater(), [](const Ssid_Item &item) {
        return std::tuple(item.connecting, item.known && item.rssi != NoSignalRssi, item.rssi);
    });
    return list;
}

SsidList afterJoining(SsidList list, const QString &ssid)
{
    if (std::ranges::find(list, ssid, &Ssid_Item::ssid) == list.end())
        list.append({ssid, StrongRssi});
    for (Ssid_Item &item : list) {
        item.connecting = item.ssid == ssid;
        item.known |= item.connecting;
    }
    std::ranges::stable_sort(list, std::greater(),
                             [](const Ssid_Item &item) { return std::tuple(item.connecting, item.known, item.rssi); });
    return list;
}

QVariantMap rowOf(const Ssid_Item &network)
{
    using enum eStringID;
    // Must stay in the order of SignalLevel, which starts at -1: the shift below makes -1 the
    // first text and 2 the fourth.
    constexpr eStringID strengths[] = {QUOR_STR_STU_WIFI_STUS_NO_SIGNAL, QUOR_STR_STU_WIFI_STUS_WEAK,
                                       QUOR_STR_STU_WIFI_STUS_STRONG, QUOR_STR_STU_WIFI_STUS_VERYSTRONG};
    return {{"ssid", network.ssid},
            {"level", network.rssi},
            {"strength", textOf(strengths[network.rssi - NoSignalRssi])},
            {"known", network.known},
            {"connected", network.connecting},
            {"locked", network.isEncrypt()}};
}

QList<QVariantMap> rowsOf(const SsidList &list)
{
    QList<QVariantMap> rows;
    for (const Ssid_Item &network : list)
        rows.append(rowOf(network));
    return rows;
}

Task<bool> warnOfOpenNetwork(bool connectsAtOnce)
{
    using enum eStringID;
    Dialog warning{textOf(QUOR_STR_GUD_WIFI_SSID_1_NOSECURITY), textOf(QUOR_STR_GUD_WIFI_SSID_1_NOSECURITY_NOTE)};
    if (connectsAtOnce)
        warning.yesLabel = textOf(QUOR_STR_BTN_WIFI_STUS_CONNECTION);
    return Setup::ask(warning);
}

} // namespace WifiUtil

namespace SSIDManager {
namespace {

struct stSsid {
    QString ssid;
    int rssi = 0; // dBm
    QString security;
    JSON_RECORD(ssid, rssi, security)
};

int levelOf(int dBm)
{
    return dBm >= -55 ? WifiUtil::StrongRssi : dBm >= -70 ? WifiUtil::NormalRssi : WifiUtil::WeakRssi;
}

} // namespace

QString SecurityToEnc(QString security)
{
    // "[WPS][ESS]" leaves nothing and is open; whatever else remains, such as "[WEP]", counts as
    // ENC_PSK.
    return security.remove("[WPS]").remove("[ESS]").isEmpty() ? WifiUtil::ENC_NONE : WifiUtil::ENC_PSK;
}

Task<WifiUtil::SsidList> GetSSIDList()
{
    const QByteArray answer = co_await shared<PhoneWifiScan>().networks();
    QList<stSsid> distinct;
    for (const stSsid &seen : Json::read<QList<stSsid>>(answer).value_or(QList<stSsid>())) {
        const auto same = std::ranges::find(distinct, seen.ssid, &stSsid::ssid);
        if (same == distinct.end())
            distinct.append(seen);
        else if (seen.rssi >= same->rssi)
            *same = seen;
    }
    // Sorted while the dBm are still there: -58 and -60 both become NormalRssi, which would lose
    // their order.
    std::ranges::stable_sort(distinct, std::greater(), &stSsid::rssi);

    WifiUtil::SsidList list;
    for (const stSsid &seen : std::as_const(distinct))
        list.append({.ssid = seen.ssid, .rssi = levelOf(seen.rssi), .encryption = {SecurityToEnc(seen.security)}});
    co_return list;
}

} // namespace SSIDManager
