import QtQuick
import Mivo.Setup
import Mivo.Ui

SetupSheet {
    id: sheet

    property alias hasPushButton: pushButton.visible
    property alias canRemoveAll: removeAll.visible

    signal pushButtonChosen
    signal nameChosen
    signal pinChosen
    signal removeAllChosen

    title: Texts.get("QUOR_STR_BTN_WIFI_STUS_ADD_WIFI")
    backKeyId: 1018100

    ListRow { id: pushButton; iconName: "wifi"; text: Texts.get("QUOR_STR_BTN_WIFI_STUS_WPS_CONF"); sound: SE.Yes; onClicked: sheet.pushButtonChosen() }
    ListRow { iconName: "add"; text: Texts.get("QUOR_STR_BTN_WIFI_STUS_CONNECT_SSID"); sound: SE.Yes; onClicked: sheet.nameChosen() }
    ListRow { iconName: "lock"; text: Texts.get("QUOR_STR_BTN_WIFI_STUS_PIN_MODE"); sound: SE.Yes; onClicked: sheet.pinChosen() }
    ListRow { id: removeAll; iconName: "delete"; text: Texts.get("QUOR_STR_BTN_WIFI_STUS_DELETE_ALL"); sound: SE.Yes; onClicked: sheet.removeAllChosen() }
}
