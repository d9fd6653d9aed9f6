import QtQuick
import Mivo.Friends
import Mivo.Ui

// Logic holds its `controller`.
Dialog {
    id: popup

    readonly property FriendDanceTutorialPopupController controller: FriendDanceTutorialPopupController {
        m_PopupManager: popup.manager
    }

    objectName: "FriendDanceTutorialPopup"
    emblem: "pin"
    title: Texts.get("QUOR_STR_GUD_FRIEND_DANCE_EXP_NOT_ADDRESS")
    message: Texts.get("QUOR_STR_GUD_FRIEND_DANCE_EXP_NOT_ADDRESS_NOTE")
    centred: false
    yesText: Texts.get("QUOR_STR_BTN_FRIEND_DANCE_MIVO_ADDRESS")
    noText: Texts.get("QUOR_STR_BTN_FRIEND_TUTORIAL_CONF_LATER")
}
