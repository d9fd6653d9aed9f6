import Mivo.Friends
import Mivo.Ui

Section {
    id: tab

    required property FriendsScreen screen
    required property FriendHelp help
    readonly property alias robotLinkButton: robotLink

    objectName: "SettingsTab"

    ListRow {
        id: robotLink
        objectName: "RobotLinkRow"
        enabled: tab.screen.isInNormalMode
        iconName: "friends"
        text: Texts.get("QUOR_STR_BTN_FRIEND_CONF_ROBOT_COOP")
        value: tab.screen.m_linkageSettingText
        sound: SE.Yes
        onClicked: tab.screen.OnClick_SettingGoToCooperationScene()
    }
    ListRow {
        objectName: "HiddenRow"
        iconName: "hidden"
        text: Texts.get("QUOR_STR_BTN_FRIEND_CONF_HIDDEN")
        sound: SE.Yes
        onClicked: tab.screen.OnClick_SettingHiddenFriendList()
    }
    ListRow {
        objectName: "HelpRow"
        iconName: "help"
        text: Texts.get("QUOR_STR_BTN_FRIEND_CONF_HELP")
        sound: SE.Yes
        onClicked: tab.help.OnClick_SettingTutorial()
    }
}
