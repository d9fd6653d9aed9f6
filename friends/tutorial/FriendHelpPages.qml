pragma ComponentBehavior: Bound

import QtQuick
import Mivo.Friends
import Mivo.Ui

// Logic holds its `help`.
Item {
    id: root

    property alias mayStartTutorial: again.enabled
    readonly property alias help: help

    objectName: "FriendHelp"
    anchors.fill: parent
    z: Layer.SlidePanel

    FriendHelp { id: help; m_helpListCanvas: list.panel; m_helpPopup: popup.manager }

    FriendPage {
        id: list
        screenName: "FriendSceneSettingHelp"
        title: Texts.get("QUOR_STR_LBL_FRIEND_HELP_SCRN_NAME")

        Section {
            caption: Texts.get("QUOR_STR_BTN_FRIEND_HELP_HELP")

            Repeater {
                model: [
                    { icon: "person", texts: "PROFILE", reported: "Profile" },
                    { icon: "friends", texts: "FRIEND", reported: "Friend" },
                    { icon: "qr", texts: "QR_CODE", reported: "QRCode" },
                    { icon: "star", texts: "DANCE", reported: "" }
                ]

                ListRow {
                    required property var modelData

                    iconName: modelData.icon
                    text: Texts.get("QUOR_STR_BTN_FRIEND_HELP_" + modelData.texts)
                    sound: SE.Yes
                    onClicked: {
                        popup.emblem = iconName
                        popup.title = text
                        popup.message = Texts.get("QUOR_STR_GUD_FRIEND_HELP_" + modelData.texts)
                        help.ShowHelp(modelData.reported)
                    }
                }
            }
        }
        Section {
            ListRow {
                id: again
                objectName: "TutorialRow"
                iconName: "play"
                text: Texts.get("QUOR_STR_BTN_FRIEND_HELP_TUTORIAL")
                sound: SE.Yes
                onClicked: help.OnClick_HelpListTutorial()
            }
        }
    }
    Dialog { id: popup; objectName: "HelpTopic"; centred: false; hasYes: false; noText: Texts.get("QUOR_STR_BTN_GENERAL_CLOSE") }
}
