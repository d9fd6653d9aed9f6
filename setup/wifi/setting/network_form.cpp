/*
 * Holds what the owner enters about a network and keeps the texts on screen in step with it.
 * Popups return an optional text, and an empty optional leaves the old value. Password and address
 * changes go through setPassword and setAddressTexts, which also update the masked text and
 * canSaveAddresses.
 */
#include "setup/wifi/setting/network_form.h"

#include "setup/common/setup_steps.h"
#include "setup/wifi/wifi_networks.h"
#include "ui/widgets/ip_address_validator.h"

using enum eStringID;

namespace {

constexpr int longestName = 32;
constexpr int longestPassword = 64;
constexpr int StaticIpSettingPopupId = 1018104;

} // namespace

// showsPassword is cleared before setPassword, which reads it. isStatic and m_addresses are left
// alone, though the address fields are emptied.
void NetworkForm::reset(const QString &name)
{
    ssid = name;
    showsPassword = false;
    setPassword({});
    setAddressTexts(QStringList(AddressCount));
}

std::optional<WifiUtil::StaticAddresses> NetworkForm::addresses() const
{
    return isStatic ? std::optional(m_addresses) : std::nullopt;
}

void NetworkForm::onValueChanged_ShowPassword(bool on)
{
    showsPassword = on;
    setPassword(m_password);
}

void NetworkForm::onClick_IpSettingDhcp()
{
    isStatic = false;
    ipModeSheet->close();
}

Task<> NetworkForm::askName()
{
    textPopup->Setup(ssid, {}, textOf(QUOR_STR_LBL_WIFI_SSID_1_SSID), false, {}, {}, longestName);
    ssid = (co_await textPopup->Ask()).value_or(ssid);
}

Task<> NetworkForm::askPassword()
{
    passwordPopup->Setup(m_password, {}, textOf(QUOR_STR_LBL_WIFI_SSID_1_PASSWORD), !showsPassword, {}, {},
                         longestPassword);
    setPassword((co_await passwordPopup->Ask()).value_or(m_password));
}

Task<> NetworkForm::askAddress(int index, QString title)
{
    // Edits a copy and stores the whole list, so that canSaveAddresses is worked out again. The
    // index must be below AddressCount.
    QStringList texts = addressTexts;
    textPopup->Setup(texts[index], {}, title, false, IPAddressValidator::IsValidIPv4Address,
                     IPAddressValidator::OnValidateInput, 0);
    texts[index] = (co_await textPopup->Ask()).value_or(texts[index]);
    setAddressTexts(texts);
}

Task<> NetworkForm::askAddresses()
{
    co_await ipModeSheet->hide();
    // Only confirming copies the texts to m_addresses. Leaving with a required field empty falls
    // back to DHCP; with all of them filled, the mode stays as it was.
    if (co_await addressPopup->Ask(StaticIpSettingPopupId)) {
        const QStringList &texts = addressTexts;
        m_addresses = {texts[IpAdress], texts[Gatway], texts[SubnetMask], texts[Dns1], texts[Dns2]};
        isStatic = true;
    } else if (!canSaveAddresses) {
        isStatic = false;
    }
}

Task<> NetworkForm::chooseSecurity(int type)
{
    // Declining the warning leaves the sheet open and the former security in place.
    if (type == NOTHING && !co_await WifiUtil::warnOfOpenNetwork(false))
        co_return;
    security = type;
    showsPassword = false;
    setPassword(type == NOTHING ? QString() : m_password);
    securitySheet->close();
}

void NetworkForm::setPassword(const QString &password)
{
    m_password = password;
    passwordText = showsPassword ? m_password : QString(m_password.size(), '*');
}

void NetworkForm::setAddressTexts(const QStringList &texts)
{
    addressTexts = texts;
    // Dns2 is 4, so the first four fields must be filled and the second DNS server may stay empty.
    canSaveAddresses = !texts.first(Dns2).contains("");
}

#include "moc_network_form.cpp"
