import Mivo.Friends
import Mivo.Ui

EmptyState {
    required property FriendListBrowser browser

    visible: browser.isEmpty
    iconName: "friends"
    text: Texts.get(browser.isNearOnly ? "QUOR_STR_GUD_FRIEND_NEAR_FRIEND_NONE" : "QUOR_STR_GUD_FRIEND_FRIEND_NONE")
}
