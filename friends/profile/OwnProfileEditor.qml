pragma ComponentBehavior: Bound

import QtQuick
import Mivo.Friends
import Mivo.Ui

FriendPage {
    id: root

    required property OwnProfile profile
    readonly property var words: profile.words

    objectName: "ProfileEditor"
    screenName: "FriendSceneMyProfileEdit"
    title: Texts.get("QUOR_STR_LBL_PROFILE_SCRN_NAME")
    action: HomeButton { onClicked: root.profile.OnClick_MyProfileEditHome() }
    buttons: Button {
        objectName: "ApplyButton"
        width: parent.width
        enabled: root.profile.isChanged
        text: Texts.get("QUOR_STR_BTN_GENERAL_SETUP")
        sound: SE.Yes
        onClicked: root.profile.OnClick_MyProfileEditApply()
    }

    sections: Column {
        width: parent.width
        spacing: Theme.gap

        Item {
            width: parent.width
            height: portrait.height

            Portrait { id: portrait; icon: root.profile.editedIcon; name: root.words.name ?? "" }
            IconButton {
                objectName: "PhotoButton"
                x: (parent.width + portrait.size) / 2 - width
                y: portrait.size - height
                raised: true
                iconName: "camera"
                text: Texts.get("QUOR_STR_GUD_ICON_EDIT_INTRO_01")
                sound: SE.Yes
                onClicked: root.profile.OnClick_MyProfileEditPhoto()
            }
        }
        Section {
            ValueRow { text: Texts.get("QUOR_STR_LBL_OZLE_SCRN_SEX"); value: root.words.gender ?? "" }
            ValueRow { text: Texts.get("QUOR_STR_LBL_OZLE_SCRN_BIRTHDAY"); value: root.words.birthday ?? "" }
            ListRow {
                objectName: "NicknameRow"
                text: Texts.get("QUOR_STR_LBL_PROFILE_NICKNAME_PUBLIC")
                value: root.profile.editedNickname
                sound: SE.Yes
                onClicked: root.profile.OnClick_MyProfileEditOwnerName()
            }
            ListRow {
                objectName: "HomeAreaRow"
                text: Texts.get("QUOR_STR_LBL_FRIEND_MIVO_ADDRESS")
                value: root.profile.editedHomeArea
                sound: SE.Yes
                onClicked: root.profile.OnClick_MyProfileEditHomeArea()
            }
        }
    }
}
