import QtQuick
import Mivo.Feeding
import Mivo.Friends
import Mivo.Ui

// A child of the scene's root; logic holds its `controller`.
Item {
    readonly property alias controller: controller
    property alias screen: controller.screen
    property alias fashionDownload: controller.m_loadFashionAssetBundle

    anchors.fill: parent
    z: Layer.Popup

    FeedFriendMenuPopupController {
        id: controller
        popupManager: menu.manager
        danceNews: danceNews
        friendListPopupManager: friends.manager
        searchPlace: searchPlace
    }
    FriendDanceNews {
        id: danceNews
        m_friendDanceLearnPopupController: learned.controller
        m_friendDanceTutorialPopupController: danceTutorial.controller
    }

    SimplePopup {
        id: menu
        objectName: "FriendMenu"

        BottomSheet {
            buttons: PopupButtons { hasYes: false; onNo: menu.manager.OnClickNoButton() }

            HeadingText { centred: true; text: Texts.get("QUOR_STR_GUD_FOOD_W_FRIEND_INTRO_01") }
            ListRow {
                objectName: "FriendsRow"
                iconName: "friends"
                text: Texts.get("QUOR_STR_BTN_FOOD_W_FRIEND_FRIEND_NOW")
                onClicked: controller.OnClick_Friend()
            }
            ListRow {
                objectName: "SearchRow"
                iconName: "search"
                text: Texts.get("QUOR_STR_BTN_FOOD_W_FRIEND_FRIEND_BEFORE")
                onClicked: controller.OnClick_Match()
            }
        }
    }
    FriendListPopup { id: friends }
    Item { id: searchPlace; anchors.fill: parent; z: Layer.Popup }
    FriendDanceLearnPopup { id: learned }
    FriendDanceTutorialPopup { id: danceTutorial }
}
