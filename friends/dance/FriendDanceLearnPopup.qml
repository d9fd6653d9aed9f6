import QtQuick
import Mivo.Friends
import Mivo.Ui

// Logic holds its `controller`.
Dialog {
    id: popup

    readonly property FriendDanceLearnPopupController controller: FriendDanceLearnPopupController {
        m_PopupManager: popup.manager
    }

    objectName: "FriendDanceLearnPopup"
    emblem: controller.isWhole ? "trophy" : "star"
    title: controller.textTitle
    message: controller.textDesc
    note: Texts.get("QUOR_STR_GUD_FRIEND_DANCE_EXP_SET_ADDRESS_NOTE_02")
    centred: controller.isCentred
    yesText: Texts.get("QUOR_STR_BTN_FRIEND_DANCE_ACTION")
    noText: Texts.get("QUOR_STR_BTN_GENERAL_CLOSE")
}
