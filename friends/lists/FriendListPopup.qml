import QtQuick
import Mivo.Friends
import Mivo.Ui

// A child of the scene's root; logic holds its `manager`.
Item {
    readonly property alias manager: manager

    objectName: "FriendListPopup"
    anchors.fill: parent
    z: Layer.Popup

    FriendListPopupManager { id: manager; panel: page.panel; browser: browser; m_profilePopup: profile.card }
    FriendListBrowser { id: browser; list: rows.manager; chooser: choices.sheet }

    FriendPage {
        id: page
        screenName: "FriendListPopup"
        title: Texts.get("QUOR_STR_BTN_FOOD_TOP_FOOD_W_FRIEND")
        action: IconButton {
            objectName: "NearButton"
            iconName: "pin"
            color: browser.isNearOnly ? Theme.accentSoft : "transparent"
            tint: browser.isNearOnly ? Theme.accent : Theme.ink
            text: Texts.get("QUOR_STR_BTN_FOOD_W_FRIEND_NEAR_FRIEND")
            sound: SE.Yes
            onClicked: browser.OnClick_FriendListNearToggleButton()
        }
        pinned: [
            BodyText { centred: true; text: Texts.get("QUOR_STR_GUD_FOOD_W_FRIEND_INTRO_02") },
            FriendListControls { browser: browser }
        ]
        fill: [
            FriendRows { id: rows; onWantsMore: browser.OnScrollEnd() },
            NoFriends { browser: browser }
        ]
    }
    FriendChoiceSheet { id: choices }
    FriendProfilePopup { id: profile }
}
