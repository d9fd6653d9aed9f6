import QtQuick
import Mivo.Engine
import Mivo.Home
import Mivo.Ui

SimplePopup {
    id: popup

    readonly property alias visit: visit

    objectName: "FriendRewardPopup"

    FriendVisit { id: visit; friendRewardPopupController: reported }
    SimplePopup_KPI { id: reported; popupManager: popup.manager; screenName: "1004/FriendRewardPopup/" }

    PopupCard {
        buttons: PopupButtons { hasNo: false; onYes: { SE.play(SE.Yes); reported.OnClickYesButton() } }

        Row {
            anchors.horizontalCenter: parent.horizontalCenter
            spacing: Theme.gapSmall

            Picture { width: 190; height: 190; rotation: 8; name: "puppy_white" }
            Icon { size: 72; name: "heart"; tint: Theme.accent }
            Picture { width: 190; height: 190; rotation: -8; name: "puppy_brown" }
        }
        PopupTitle { text: Texts.get("QUOR_STR_GUD_NEW_FRIEND_SCRN_NAME") }
        PopupText { text: Texts.get("QUOR_STR_GUD_NEW_FRIEND_INTRO_01") }
    }
}
