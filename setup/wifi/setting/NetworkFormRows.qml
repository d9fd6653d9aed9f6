import QtQuick
import Mivo.Setup
import Mivo.Ui

// The password of a chosen network or, with `asksForName`, all about one that isn't listed.
Column {
    id: rows

    required property NetworkFormPopups popups
    property bool asksForName
    readonly property NetworkForm form: popups.form
    readonly property bool needsPassword: !asksForName || form.security !== NetworkForm.NOTHING
    readonly property alias isComplete: check.isOn

    width: parent.width
    spacing: Theme.gap

    Quor1018ToggleButtonCheckText { id: check; m_Texts: rows.needsPassword ? [rows.form.ssid, rows.form.passwordText] : [rows.form.ssid] }

    Section {
        ListRow {
            visible: rows.asksForName
            text: Texts.get("QUOR_STR_LBL_WIFI_SSID_1_SSID")
            detail: rows.form.ssid
            sound: SE.Yes
            onClicked: rows.form.editName()
        }
        ListRow {
            visible: rows.asksForName
            text: Texts.get("QUOR_STR_LBL_WIFI_SSID_1_SECURITY")
            value: rows.popups.securityName(rows.form.security)
            sound: SE.Yes
            onClicked: rows.form.securitySheet.open()
        }
        ListRow {
            enabled: rows.needsPassword
            text: Texts.get("QUOR_STR_LBL_WIFI_SSID_1_PASSWORD")
            detail: rows.form.passwordText
            sound: SE.Yes
            onClicked: rows.form.editPassword()
        }
        SwitchRow {
            enabled: rows.needsPassword
            text: Texts.get("QUOR_STR_BTN_WIFI_SSID_1_PASSWORD_DISP")
            checked: rows.form.showsPassword
            onToggled: rows.form.onValueChanged_ShowPassword(checked)
        }
    }
    Section {
        SwitchRow { id: options; text: Texts.get("QUOR_STR_BTN_WIFI_SSID_1_OPTION") }
        ListRow {
            // Fixed addresses are never in force unseen.
            visible: options.checked || rows.form.isStatic
            text: Texts.get("QUOR_STR_LBL_WIFI_SSID_1_IPSETTING")
            value: Texts.get(rows.form.isStatic ? "QUOR_STR_BTN_WIFI_SSID_1_STATIC" : "QUOR_STR_BTN_WIFI_SSID_1_DHCP")
            sound: SE.Yes
            onClicked: rows.form.ipModeSheet.open()
        }
    }
}
