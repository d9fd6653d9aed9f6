pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Engine
import Mivo.Setup
import Mivo.Ui

AppScene {
    id: scene

    // The ending of the texts that give a distance.
    readonly property string units: manager.usesInches ? "_US" : ""

    // The header stands over all of them.
    component Step: PuppyPage {
        required property int screen

        visible: manager.page === screen
        hasBack: false
    }
    component Onward: WideButton { caption: "QUOR_STR_BTN_GENERAL_NEXT" }

    Quor18HontaiWifiSettingSM {
        id: manager

        objectName: "quor_18_hontai_wifi_setting_SM"
        header: bar.header
        form: formPopups.form
        otherNetworksSheet: others.controller
        successPopup: success.manager
        errorPopup: failure.manager
    }

    SafePanel {
        z: 1

        RobotSettingHeader { id: bar; title: Texts.get("QUOR_STR_LBL_WIFI_CONF_SCRN_NAME"); enabled: manager.page !== Screens.WifiConnecting }
    }
    Step {
        screen: Screens.WifiMenu
        vignette: "vignette_wifi"
        heading: Texts.get("QUOR_STR_GUD_WIFI_CONF_INTRO_01")
        message: Texts.get("QUOR_STR_GUD_WIFI_CONF_INTRO_01_NOTE")
        buttons: [
            WideButton { caption: "QUOR_STR_BTN_WIFI_CONF_CONNECT_SSID"; onClicked: manager.onClick_StartManualSetting() },
            WideButton { primary: false; caption: "QUOR_STR_BTN_WIFI_CONF_EASY_WIFI"; onClicked: manager.onClick_StartEasySetting() }
        ]
    }
    Item { id: furtherSteps; anchors.fill: parent }
    Lazy {
        place: furtherSteps
        wanted: manager.page !== Screens.WifiMenu

        Item {
            anchors.fill: parent

            Step {
                screen: Screens.WifiNetworkList
                pinned: HeadingText { centred: true; text: Texts.get("QUOR_STR_BTN_WIFI_CONF_CONNECT_SSID") }
                fill: NetworkList { model: manager.networks; onPicked: index => manager.onClick_Ssid(index) }
                buttons: WideButton { primary: false; caption: "QUOR_STR_BTN_WIFI_STUS_ADD_WIFI"; onClicked: others.controller.open() }
            }
            Step {
                screen: fields.asksForName ? Screens.WifiNameAndPassword : Screens.WifiPassword
                heading: fields.asksForName ? Texts.get("QUOR_STR_LBL_WIFI_SSID_1_ADD_NETWORK") : formPopups.form.ssid
                message: fields.asksForName ? "" : Texts.get("QUOR_STR_GUD_WIFI_SSID_1_PASSWORD")
                buttons: WideButton {
                    enabled: fields.isComplete
                    caption: manager.isConnectedCloud ? "QUOR_STR_BTN_WIFI_SSID_1_CONNECTION" : "QUOR_STR_BTN_GENERAL_NEXT"
                    onClicked: manager.onClick_WirelessConnect()
                }

                NetworkFormRows { id: fields; popups: formPopups; asksForName: manager.page === Screens.WifiNameAndPassword }
            }
            Step {
                screen: Screens.WifiPin
                vignette: "vignette_wifi"
                message: Texts.get("QUOR_STR_GUD_WIFI_PIN_INTRO_01")
                buttons: Onward { onClicked: manager.onClick_PinCode() }

                Section {
                    caption: Texts.get("QUOR_STR_LBL_WIFI_PIN_PINCODE")
                    padded: true

                    TitleText { centred: true; size: 80; text: manager.pin }
                }
            }
            Step {
                screen: Screens.WifiConnectingWps
                vignette: "vignette_wifi"
                heading: Texts.get("QUOR_STR_GUD_WIFI_WPS_1_INTRO_02")
                buttons: WideButton { primary: false; sound: SE.No; caption: "QUOR_STR_BTN_GENERAL_CANSEL"; onClicked: manager.onClick_WpsCancel() }

                ProgressBar { width: parent.width; value: manager.gauge }
            }
            ConnectingPage { visible: manager.page === Screens.WifiConnecting }
            Step {
                screen: Screens.WifiDeleteAll
                vignette: "vignette_code"
                heading: Texts.get("QUOR_STR_GUD_WIFI_DEL_INTRO_01")
                message: Texts.get("QUOR_STR_GUD_WIFI_DEL_INTRO_01_NOTE")
                buttons: Onward { enabled: manager.hasSerialNumber; onClicked: manager.onClick_DeleteSsidCheck_next() }

                NoteText { centred: true; text: Texts.get("QUOR_STR_GUD_WIFI_DEL_INTRO_01_NOTE_02") }
            }
            Step {
                screen: Screens.WifiQrPhrase
                vignette: "vignette_talk"
                heading: Texts.get("QUOR_STR_GUD_WIFI_WPS_2_QR_READ_01")
                buttons: Onward { onClicked: manager.LoadScreen(Screens.WifiQrAnnouncement) }

                Section { padded: true; TitleText { centred: true; color: Theme.accent; text: manager.phrase } }
                NoteText { centred: true; text: Texts.get("QUOR_STR_GUD_WIFI_WPS_2_QR_READ_02") + "\n" + Texts.get("QUOR_STR_GUD_WIFI_WPS_2_QR_READ_03") }
            }
            Step {
                screen: Screens.WifiQrAnnouncement
                vignette: "vignette_code"
                heading: Texts.get("QUOR_STR_GUD_WIFI_WPS_2_INTRO_02")
                message: Texts.get("QUOR_STR_GUD_WIFI_WPS_2_INTRO_01_NOTE")
                buttons: WideButton { caption: "QUOR_STR_BTN_WIFI_WPS_2_QR_CODE"; onClicked: manager.LoadScreen(Screens.WifiQrCode) }
            }
            Step {
                screen: Screens.WifiQrCode
                heading: Texts.get("QUOR_STR_GUD_WIFI_WPS_2_INTRO_03")
                buttons: [
                    Onward { onClicked: manager.onClick_QrcodeNext() },
                    LinkButton {
                        width: parent.width
                        text: Texts.get("QUOR_STR_BTN_WIFI_WPS_2_NO_RESPONCE")
                        sound: SE.Yes
                        onClicked: manager.LoadScreen(Screens.WifiQrHelp)
                    }
                ]

                QrCodeView { objectName: "QrCode"; anchors.horizontalCenter: parent.horizontalCenter; width: 600; height: width; text: manager.qrText }
                BodyText { centred: true; text: Texts.get("QUOR_STR_GUD_WIFI_WPS_2_QR_READ_OK") }
                NoteText { centred: true; text: Texts.get("QUOR_STR_GUD_WIFI_WPS_2_INTRO_03_NOTE_02" + scene.units) }
            }
            Step {
                screen: Screens.WifiQrHelp
                vignette: "vignette_code"
                heading: Texts.get("QUOR_STR_GUD_WIFI_WPS_2_HELP")
                buttons: [
                    WideButton { caption: "QUOR_STR_BTN_WIFI_WPS_2_RETRY"; onClicked: manager.onClick_QRCodeRetry() },
                    WideButton { primary: false; sound: SE.No; caption: "QUOR_STR_BTN_WIFI_WPS_2_CANSEL"; onClicked: manager.onClick_QRCodeCancele() }
                ]

                Section { padded: true; BodyText { text: Texts.get("QUOR_STR_GUD_WIFI_WPS_2_HELP_NOTE" + scene.units) } }
            }
        }
    }
    WaitingForRobot { isWaiting: manager.isWaitingForRobot }

    OtherNetworksSheet {
        id: others

        hasPushButton: false
        canRemoveAll: manager.canRemoveAll
        onNameChosen: manager.onClick_OtherNetwork(Screens.WifiNameAndPassword)
        onPinChosen: manager.onClick_OtherNetwork(Screens.WifiPin)
        onRemoveAllChosen: manager.onClick_OtherNetwork(Screens.WifiDeleteAll)
    }
    NetworkFormPopups { id: formPopups }
    Dialog {
        id: success

        emblem: "check"
        title: Texts.get("QUOR_STR_GUD_WIFI_CONF_CONNECT_SUCS")
        yesText: Texts.get(manager.isFirstSetup ? "QUOR_STR_BTN_GENERAL_NEXT" : "QUOR_STR_BTN_GENERAL_OK")
        hasNo: false
    }
    Dialog {
        id: failure

        emblem: "offline"
        title: manager.warnsOf5GHz ? "" : Texts.get("QUOR_STR_ERR_WIFI_CONF_CONNECT_FAIL")
        message: manager.warnsOf5GHz ? Texts.get("QUOR_STR_ERR_WIFI_SSID_2_CONNECT_FAIL_5G") : ""
        note: manager.isFirstSetup ? Texts.get("QUOR_STR_GUD_REGST_WIFI_SKIP_2") : ""
        yesText: Texts.get(manager.isFirstSetup ? "QUOR_STR_BTN_REGST_WIFI_CONF_LATER" : "QUOR_STR_BTN_GENERAL_OK")
        noText: Texts.get("QUOR_STR_BTN_WIFI_CONF_RETRY")
        hasNo: manager.isFirstSetup
    }
}
