import QtQuick
import Mivo.Friends
import Mivo.Ui

// The order and the filter above a list of friends.
Row {
    id: controls

    required property FriendListBrowser browser

    width: parent.width
    spacing: Theme.gapSmall

    Button {
        objectName: "OrderButton"
        width: (controls.width - controls.spacing) / 2
        small: true
        primary: false
        iconName: "sort"
        text: controls.browser.orderText
        sound: SE.Yes
        Accessible.description: Texts.get("QUOR_STR_BTN_FRIEND_SORT")
        onClicked: controls.browser.OnClick_FriendListOrderButton()
    }
    Button {
        objectName: "FilterButton"
        width: (controls.width - controls.spacing) / 2
        small: true
        primary: controls.browser.isFiltered
        iconName: "filter"
        text: controls.browser.filterText
        sound: SE.Yes
        Accessible.description: Texts.get("QUOR_STR_BTN_FRIEND_FILTER")
        onClicked: controls.browser.OnClick_FriendListFilterButton()
    }
}
