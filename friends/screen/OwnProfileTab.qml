import QtQuick
import Mivo.Friends
import Mivo.Ui

Column {
    id: tab

    required property FriendsScreen screen
    required property FriendHistory history
    required property OwnProfile profile
    readonly property var words: profile.words

    objectName: "OwnProfileTab"
    width: parent.width
    spacing: Theme.gap

    Item {
        width: tab.width
        height: portrait.height

        Portrait { id: portrait; size: 280; icon: tab.profile.icon; name: tab.words.name ?? "" }
        Button {
            objectName: "EditButton"
            x: parent.width - width
            small: true
            primary: false
            iconName: "edit"
            text: Texts.get("QUOR_STR_BTN_ACT_DETAIL_EDIT")
            sound: SE.Yes
            onClicked: tab.profile.ShowMyProfileEdit()
        }
    }
    Section { padded: true; ProfileFacts { words: tab.words } }
    Section {
        ListRow {
            objectName: "WearablesRow"
            iconName: "shirt"
            text: Texts.get("QUOR_STR_BTN_PROFILE_CUSTOMIZE")
            sound: SE.Yes
            onClicked: tab.screen.OnClick_ShowFashion()
        }
        ListRow {
            objectName: "DancesRow"
            iconName: "star"
            text: Texts.get("QUOR_STR_BTN_PROFILE_DANCE_LIST")
            sound: SE.Yes
            onClicked: tab.screen.OnClick_ShowDance()
        }
        ListRow {
            objectName: "HistoryRow"
            iconName: "calendar"
            text: Texts.get("QUOR_STR_BTN_PROFILE_FOOD_RECORD")
            sound: SE.Yes
            onClicked: tab.history.OnClick_ShowHistory()
        }
    }
}
