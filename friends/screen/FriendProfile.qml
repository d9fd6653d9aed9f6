pragma ComponentBehavior: Bound

import QtQuick
import Mivo.Friends
import Mivo.Ui

// Logic holds its `page`.
Item {
    id: root

    required property FriendsScreen screen
    required property FriendHistory history
    property alias lists: page.lists
    readonly property alias page: page
    readonly property var words: card.words

    objectName: "FriendProfile"
    anchors.fill: parent
    z: Layer.SlidePanel + 2

    FriendProfileContent { id: card }
    FriendProfilePage {
        id: page
        panel: sheet.panel
        m_friendProfileContent: card
        otherMenu: menu.manager
        m_friendHideConfirmPopup: confirmation.manager
        m_MessagePopup: message.manager
    }

    FriendPage {
        id: sheet
        depth: 1
        title: Texts.get(page.isFromHiddenList ? "QUOR_STR_LBL_FRIEND_CONF_SCRN_NAME_02" : "QUOR_STR_BTN_OZLE_SCRN_FRIEND")
        action: IconButton {
            objectName: "OtherButton"
            visible: !page.isHidden
            iconName: "more"
            text: Texts.get("QUOR_STR_BTN_FRIEND_HIDDEN")
            sound: SE.Yes
            onClicked: page.OnClick_FriendProfileOther()
        }
        buttons: Button {
            objectName: "MainButton"
            width: parent.width
            enabled: page.isHidden || root.screen.mayFeedWithFriend
            text: Texts.get(page.isHidden ? "QUOR_STR_BTN_FRIEND_CONF_DISPLAY" : "QUOR_STR_BTN_FRIEND_FOOD")
            sound: SE.Yes
            onClicked: page.isHidden ? page.OnClick_FriendProfileUnhide() : root.screen.OnClick_FriendProfileFeed()
        }

        sections: Column {
            width: parent.width
            spacing: Theme.gap

            Portrait { icon: card.icon; name: root.words.name ?? "" }
            Section { padded: true; ProfileFacts { words: card.words } }
            Section {
                caption: Texts.get("QUOR_STR_LBL_FRIEND_RELATIONSHIP")
                padded: true

                ProfileFact { caption: Texts.get("QUOR_STR_LBL_FRIEND_FRIEND_DATE"); value: root.words.friendsSince ?? "" }
                ProfileFact { caption: Texts.get("QUOR_STR_LBL_FRIEND_MEET_COUNT"); value: root.words.meetCount ?? "" }
                ProfileFact { caption: Texts.get("QUOR_STR_LBL_FRIEND_FOOD_COUNT"); value: root.words.eatCount ?? "" }
            }
            Section {
                ListRow {
                    objectName: "DancesRow"
                    iconName: "star"
                    text: Texts.get("QUOR_STR_LBL_FRIEND_DANCE_LIST_SCRN_NAME")
                    sound: SE.Yes
                    onClicked: root.screen.OnClick_ShowFriendDance()
                }
                ListRow {
                    objectName: "HistoryRow"
                    iconName: "calendar"
                    text: Texts.get("QUOR_STR_BTN_PROFILE_FOOD_RECORD")
                    sound: SE.Yes
                    onClicked: root.history.OnClick_ShowFriendHistory()
                }
            }
        }
    }
    SimplePopup {
        id: menu
        objectName: "OtherMenu"

        BottomSheet {
            buttons: PopupButtons { hasYes: false; onNo: menu.manager.OnClickNoButton() }

            ListRow { iconName: "hidden"; text: Texts.get("QUOR_STR_BTN_FRIEND_HIDDEN"); onClicked: menu.manager.OnClickYesButton() }
        }
    }
    Dialog {
        id: confirmation
        objectName: "HideConfirmation"
        emblem: "hidden"
        message: Texts.get("QUOR_STR_GUD_FRIEND_CONFIRM_HIDDEN")
        note: Texts.get("QUOR_STR_GUD_FRIEND_CONFIRM_HIDDEN_NOTE")
        yesText: Texts.get("QUOR_STR_BTN_FRIEND_HIDDEN_ST")
    }
    PassingNotice { id: message; message: page.m_MessagePopupText }
}
