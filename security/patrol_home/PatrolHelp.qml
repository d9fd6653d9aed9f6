import QtQuick
import Mivo.Ui
import Mivo.Security

// Two pages: how to begin, and how a patrol goes.
SimplePopup {
    id: help

    required property Quor1063HontaiSecuritySM service
    property bool isOnFirstPage: true

    onVisibleChanged: isOnFirstPage = true

    PopupCard {
        minimumHeight: 1000
        buttons: PopupButtons {
            yesText: Texts.get(help.isOnFirstPage ? "QUOR_STR_BTN_GENERAL_NEXT" : "QUOR_STR_BTN_GENERAL_CLOSE")
            noText: Texts.get(help.isOnFirstPage ? "QUOR_STR_BTN_GENERAL_CLOSE" : "QUOR_STR_BTN_GENERAL_BACK")
            onYes: help.isOnFirstPage ? help.isOnFirstPage = false : help.manager.OnClickYesButton()
            onNo: help.isOnFirstPage ? help.manager.OnClickNoButton() : help.isOnFirstPage = true
        }

        StepDots { anchors.horizontalCenter: parent.horizontalCenter; count: 2; step: help.isOnFirstPage ? 1 : 2 }
        PatrolPortrait { anchors.horizontalCenter: parent.horizontalCenter; visible: help.isOnFirstPage }
        HeadingText {
            text: Texts.get(help.isOnFirstPage ? "QUOR_STR_LBL_SECURITY_HELP_HELP_INTRO" : "QUOR_STR_LBL_SECURITY_HELP_HELP_02")
        }
        BodyText {
            text: Texts.get(help.isOnFirstPage ? "QUOR_STR_GUD_SECURITY_HELP_HELP_INTRO" : "QUOR_STR_GUD_SECURITY_HELP_HELP_02")
        }
        HeadingText { text: help.isOnFirstPage ? "" : Texts.get("QUOR_STR_LBL_SECURITY_HELP_HELP_03") }
        BodyText {
            text: Texts.get(help.isOnFirstPage ? "QUOR_STR_GUD_SECURITY_HELP_HELP_01" : "QUOR_STR_GUD_SECURITY_HELP_HELP_03")
        }
        LinkButton {
            width: parent.width
            visible: !help.isOnFirstPage
            text: Texts.get("QUOR_STR_BTN_USER_ADD_INST_MANUAL")
            onClicked: help.service.OnClick_GoToFAQ()
        }
    }
}
