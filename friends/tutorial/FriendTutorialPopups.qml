import QtQuick
import Mivo.Friends
import Mivo.Ui

Item {
    id: root

    required property FriendTutorial tutorial
    readonly property SimplePopup_Manager start: start.manager
    readonly property SimplePopup_Manager simple: simple.manager
    readonly property bool isFirstPage: tutorial.startPage === 1

    anchors.fill: parent
    z: Layer.Popup

    SimplePopup {
        id: start
        objectName: "TutorialStart"

        PopupCard {
            buttons: PopupButtons {
                yesText: Texts.get(root.isFirstPage ? "QUOR_STR_BTN_GENERAL_NEXT" : "QUOR_STR_BTN_FRIEND_TUTORIAL_START")
                noText: Texts.get(root.isFirstPage ? "QUOR_STR_BTN_FRIEND_TUTORIAL_CANCEL" : "QUOR_STR_BTN_GENERAL_BACK")
                onYes: start.manager.OnClickYesButton()
                onNo: start.manager.OnClickNoButton()
            }

            TwoFriends {}
            HeadingText {
                centred: true
                text: Texts.get(root.isFirstPage ? "QUOR_STR_GUD_FRIEND_TUTORIAL_TUTORIAL_01"
                                                 : "QUOR_STR_GUD_FRIEND_TUTORIAL_TUTORIAL_010202")
            }
            BodyText {
                centred: true
                text: Texts.get(root.isFirstPage ? "QUOR_STR_GUD_FRIEND_TUTORIAL_TUTORIAL_0101"
                                                 : "QUOR_STR_GUD_FRIEND_TUTORIAL_TUTORIAL_0102")
            }
        }
    }
    Dialog {
        id: simple
        objectName: "TutorialMessage"
        emblem: root.tutorial.offersLater ? "link" : "friends"
        message: root.tutorial.m_tutorialSimpleText
        yesText: root.tutorial.m_tutorialSimpleYesText
        hasNo: root.tutorial.offersLater
        noText: Texts.get("QUOR_STR_BTN_FRIEND_TUTORIAL_CONF_LATER")
    }
}
