pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Setup
import Mivo.Ui

// A child of the scene's root; logic holds its `form`.
Item {
    id: popups

    readonly property alias form: form
    // In the order of the kinds of security.
    readonly property var securityNames: ["QUOR_STR_BTN_WIFI_SSID_1_NOTSET", "QUOR_STR_BTN_WIFI_SSID_1_WEP",
                                          "QUOR_STR_BTN_WIFI_SSID_1_WPAWPA2PSK", "QUOR_STR_BTN_WIFI_SSID_1_8021XEAP"]

    function securityName(kind: int): string {
        return Texts.get(securityNames[kind])
    }

    anchors.fill: parent
    z: Layer.Popup

    NetworkForm {
        id: form

        textPopup: textInput.manager
        passwordPopup: passwordInput.manager
        securitySheet: security.controller
        ipModeSheet: ipMode.controller
        addressPopup: addresses.manager
    }

    SetupSheet {
        id: security

        title: Texts.get("QUOR_STR_LBL_WIFI_SSID_1_SECURITY")
        backKeyId: 1018101

        Repeater {
            model: popups.securityNames.length

            ChoiceRow {
                required property int index

                text: popups.securityName(index)
                selected: form.security === index
                sound: SE.Yes
                onClicked: form.onClick_SecuritySetting(index)
            }
        }
    }
    SetupSheet {
        id: ipMode

        title: Texts.get("QUOR_STR_LBL_WIFI_SSID_1_IPSETTING")
        backKeyId: 1018104

        ChoiceRow { text: Texts.get("QUOR_STR_BTN_WIFI_SSID_1_DHCP"); selected: !form.isStatic; sound: SE.Yes; onClicked: form.onClick_IpSettingDhcp() }
        ChoiceRow { text: Texts.get("QUOR_STR_BTN_WIFI_SSID_1_STATIC"); selected: form.isStatic; sound: SE.Yes; onClicked: form.onClick_IpSettingStatic() }
    }
    Dialog {
        id: addresses

        title: Texts.get("QUOR_STR_LBL_WIFI_SSID_1_IPSETTING")
        yesText: Texts.get("QUOR_STR_BTN_WIFI_SSID_1_SAVE_SETTING")
        yesEnabled: form.canSaveAddresses

        Column {
            width: parent.width

            Repeater {
                model: ["QUOR_STR_LBL_WIFI_SSID_1_IP_ADRS", "QUOR_STR_LBL_WIFI_SSID_1_GATEWAY",
                        "QUOR_STR_LBL_WIFI_SSID_1_SUBNETMASK", "QUOR_STR_LBL_WIFI_SSID_1_DNS_1",
                        "QUOR_STR_LBL_WIFI_SSID_1_DNS_2"]

                ListRow {
                    required property int index
                    required property string modelData

                    text: Texts.get(modelData)
                    value: form.addressTexts[index] || Texts.get("QUOR_STR_STU_GENERAL_NOT_SET")
                    sound: SE.Yes
                    onClicked: form.editAddress(index, text)
                }
            }
        }
    }
    NameEditPopup { id: textInput }
    NameEditPopup { id: passwordInput; hasPassword: true }
}
