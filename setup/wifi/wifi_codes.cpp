/*
 * Builds the JSON texts that the QR page shows, each wrapped by code() as one wifiSetting order:
 * join a network, start WPS or remove all networks. It also draws the PIN for WPS.
 */
#include "setup/wifi/wifi_codes.h"

#include "core/files/text_encoding.h"
#include "core/json/json.h"
#include "engine/support/chance.h"

namespace WifiUtil {
namespace {

template <class Order> QString code(const Order &order)
{
    return "{\"wifiSetting\":" + Json::write(order) + '}';
}

// A null text would be written as null.
QString present(const QString &text)
{
    return text.isNull() ? "" : text;
}

} // namespace

// A known network counts as known even with addresses given; otherwise addresses turn auto into
// manual.
void NetworkRecord::Set(const QString &name, const QString &password, const QString &encryption, bool known,
                        const std::optional<StaticAddresses> &addresses)
{
    const StaticAddresses fixed = addresses.value_or(StaticAddresses());
    *this = {.ssid = present(name),
             .psk = present(password),
             .enc = encryption,
             .tp = known ? "known" : (addresses ? "manual" : "auto"),
             .ip = present(fixed.ip),
             .nw = present(fixed.subnetMask),
             .gw = present(fixed.gateway),
             .dns1 = present(fixed.dns1),
             .dns2 = present(fixed.dns2)};
}

QString networkCode(const NetworkRecord &network)
{
    return code(network);
}

QString wpsCode(const QString &pin)
{
    return code(Json::Object{{"startWPS", Json::Object{{"pin", pin}}}});
}

QString removeAllCode(const QString &serialNumber)
{
    return code(Json::Object{{"removeAll", Json::Object{{"key", Util::Utility::GetSHA256TextString(serialNumber)}}}});
}

QString drawWpsPin()
{
    // Zero is left out, as it would end up as 00000000, the push button's own PIN.
    const QString digits = QString::number(Chance::range(1, 9'999'999)).rightJustified(7, '0');
    int sum = 0;
    // For 1234567 the sum is 3 times 16 (1+3+5+7) plus 12 (2+4+6), so 60, and the check digit is
    // 0: the outer remainder turns 10 into 0.
    for (int place = 0; place < digits.size(); ++place)
        sum += digits[place].digitValue() * (place % 2 ? 1 : 3);
    return digits + QString::number((10 - sum % 10) % 10);
}

} // namespace WifiUtil
