import QtQuick
import Mivo.Friends
import Mivo.Home
import Mivo.Ui

SimplePopup {
    id: popup

    readonly property alias visit: visit
    property alias card: visit.card

    objectName: "FriendRewardPopup"

    FriendVisit { id: visit; friendRewardPopupController: reported }
    SimplePopup_KPI { id: reported; popupManager: popup.manager; screenName: "1004/FriendRewardPopup/" }

    PopupCard {
        buttons: PopupButtons { hasNo: false; onYes: { SE.play(SE.Yes); reported.OnClickYesButton() } }

        TwoFriends {}
        PopupTitle { text: Texts.get("QUOR_STR_GUD_NEW_FRIEND_SCRN_NAME") }
        PopupText { text: Texts.get("QUOR_STR_GUD_NEW_FRIEND_INTRO_01") }
    }
}
