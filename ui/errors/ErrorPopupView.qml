import QtQuick
import Mivo.Ui

PopupFrame {
    id: popup

    required property ErrorPopup_Manager manager

    PopupCard {
        buttons: PopupButtons { hasNo: false; onYes: popup.manager.OnClick_OkButton() }

        PopupEmblem { visible: !popup.manager.asksToCheckPower; name: "error_mark"; tint: Theme.accent }
        CheckPowerPicture {
            objectName: "CheckPowerOffRoot"
            visible: popup.manager.asksToCheckPower
            anchors.horizontalCenter: parent.horizontalCenter
        }
        PopupText { text: popup.manager.message || Texts.get("QUOR_STR_ERR_GENERAL_CONNECT_ERR") }
    }
}
