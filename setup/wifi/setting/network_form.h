#pragma once

#include "setup/common/setup_sheet.h"
#include "setup/wifi/wifi_codes.h"
#include "ui/editors/name_edit_popup.h"

// What the owner types about a network: name, security, password and, if wanted, fixed addresses.
// See NetworkFormRows.qml and NetworkFormPopups.qml.
class NetworkForm : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    enum E_SECUITY_TYPE { NOTHING, WEP, WPA2_PSK, EAP };
    Q_ENUM(E_SECUITY_TYPE)
    enum E_IPEDIT { IpAdress, Gatway, SubnetMask, Dns1, Dns2, AddressCount };

    SCENE_REF(quor_name_edit_popup, textPopup)
    SCENE_REF(quor_name_edit_popup, passwordPopup)
    SCENE_REF(SetupSheetController, securitySheet)
    SCENE_REF(SetupSheetController, ipModeSheet)
    SCENE_REF(SimplePopup_Manager, addressPopup)
    VIEW_STATE(QString, ssid, {})
    VIEW_STATE(int, security, WPA2_PSK)
    // Masked, unless the owner wants to see it.
    VIEW_STATE(QString, passwordText, {})
    VIEW_STATE(bool, showsPassword, false)
    VIEW_STATE(bool, isStatic, false)
    // The popup's fields, in the order of E_IPEDIT.
    VIEW_STATE(QStringList, addressTexts, QStringList(AddressCount))
    VIEW_STATE(bool, canSaveAddresses, false)

public:
    // The kind of security and the stored addresses stay for the whole visit.
    void reset(const QString &name);
    QString password() const { return m_password; }
    QString encryption() const { return security == NOTHING ? WifiUtil::ENC_NONE : WifiUtil::ENC_PSK; }
    std::optional<WifiUtil::StaticAddresses> addresses() const;

    Q_INVOKABLE void editName() { run(askName()); }
    Q_INVOKABLE void editPassword() { run(askPassword()); }
    Q_INVOKABLE void editAddress(int index, const QString &title) { run(askAddress(index, title)); }
    Q_INVOKABLE void onValueChanged_ShowPassword(bool on);
    Q_INVOKABLE void onClick_SecuritySetting(int type) { run(chooseSecurity(type)); }
    Q_INVOKABLE void onClick_IpSettingDhcp();
    Q_INVOKABLE void onClick_IpSettingStatic() { run(askAddresses()); }

private:
    Task<> askName();
    Task<> askPassword();
    Task<> askAddress(int index, QString title);
    Task<> askAddresses();
    Task<> chooseSecurity(int type);
    void setPassword(const QString &password);
    void setAddressTexts(const QStringList &texts);

    QString m_password;
    WifiUtil::StaticAddresses m_addresses;
};
