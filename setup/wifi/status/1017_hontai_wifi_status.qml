import QtQuick
import Mivo.Setup
import Mivo.Ui

AppScene {
    id: screen

    readonly property var network: manager.selected
    readonly property bool isOffline: manager.scene === Quor17HontaiWifiStatusSM.SCENE_NOT_CONNECT

    Quor17HontaiWifiStatusSM {
        id: manager

        header: bar.header
        informationSheet: information.controller
        otherNetworksSheet: others.controller
        deleteCheckPopup: deleteCheck.manager
        successPopup: success.manager
    }

    PuppyPage {
        visible: !connecting.visible
        header: RobotSettingHeader { id: bar; title: Texts.get("QUOR_STR_LBL_WIFI_STUS_WIFI_STUT") }
        vignette: screen.isOffline ? "vignette_wifi" : ""
        heading: screen.isOffline ? Texts.get("QUOR_STR_ERR_WIFI_STUS_INTRO_01") : ""
        message: screen.isOffline ? Texts.get("QUOR_STR_GUD_WIFI_STUS_INTRO_01_NOTE") : ""
        fill: [
            NetworkList { model: screen.isOffline ? null : manager.networks; onPicked: index => manager.OnClick_ssidList(index) },
            FailedState { visible: manager.hasFailed; onRetry: manager.OnClick_OK() }
        ]
        buttons: [
            WideButton { visible: !screen.isOffline; primary: false; caption: "QUOR_STR_BTN_WIFI_STUS_ADD_WIFI"; onClicked: others.controller.open() },
            WideButton { visible: screen.isOffline; caption: "QUOR_STR_BTN_REGST_WIFI_CONF"; onClicked: manager.OnClick_Next() },
            WideButton { visible: screen.isOffline; primary: false; caption: "QUOR_STR_BTN_WIFI_CONF_RETRY"; onClicked: manager.OnClick_OK() }
        ]
    }
    ConnectingPage {
        id: connecting

        visible: manager.scene === Quor17HontaiWifiStatusSM.SCENE_CONNECTING
        title: bar.title
        subtitle: bar.subtitle
    }
    WaitingForRobot { isWaiting: manager.isScanning }

    SetupSheet {
        id: information

        title: screen.network.ssid
        backKeyId: 101702

        ValueRow {
            text: Texts.get("QUOR_STR_LBL_WIFI_STUS_RADIO_INTENCE")
            value: screen.network.strength
        }
        ValueRow {
            text: Texts.get("QUOR_STR_LBL_WIFI_STUS_SECURITY")
            value: Texts.get(screen.network.locked ? "QUOR_STR_BTN_WIFI_SSID_1_WPAWPA2PSK" : "QUOR_STR_BTN_WIFI_SSID_1_NOTSET")
        }
        Column {
            width: parent.width
            topPadding: Theme.gap
            spacing: Theme.gapSmall

            WideButton {
                visible: !screen.network.connected
                enabled: screen.network.level >= 0
                caption: "QUOR_STR_BTN_WIFI_STUS_CONNECTION"
                onClicked: manager.OnClick_Connect()
            }
            WideButton {
                visible: manager.canRemove
                primary: false
                destructive: true
                caption: "QUOR_STR_BTN_WIFI_STUS_CONF_AND_DEL"
                onClicked: manager.OnClick_WiFiDelete()
            }
        }
    }
    OtherNetworksSheet {
        id: others

        canRemoveAll: manager.canRemove
        onPushButtonChosen: manager.OnClick_EasyConnecting()
        onNameChosen: manager.GotoWiFiSetteiSecene(Screens.WifiNameAndPassword)
        onPinChosen: manager.GotoWiFiSetteiSecene(Screens.WifiPin)
        onRemoveAllChosen: manager.GotoWiFiSetteiSecene(Screens.WifiDeleteAll)
    }
    Dialog {
        id: deleteCheck

        emblem: "delete"
        title: screen.network.ssid
        message: Texts.get("QUOR_STR_GUD_WIFI_DEL_CONFIRM_DEL")
        yesText: Texts.get("QUOR_STR_BTN_WIFI_DEL_DELETE")
        destructive: true
    }
    Dialog { id: success; emblem: "check"; title: Texts.get("QUOR_STR_GUD_WIFI_CONF_CONNECT_SUCS"); hasNo: false }
}
