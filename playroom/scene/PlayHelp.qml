import QtQuick
import Mivo.Ui
import Mivo.Playroom

SimplePopup {
    id: popup

    property alias hunt: help.gameTreasureHuntController
    readonly property alias logic: help

    component Paragraphs: Column { width: parent.width; spacing: Theme.gapSmall }

    PlayHelpPopup { id: help; popupManager: popup.manager }
    PopupCard {
        minimumHeight: help.hasPages ? 1180 : 0
        isPaged: true
        buttons: Row {
            spacing: Theme.gapSmall
            anchors.horizontalCenter: parent.horizontalCenter

            IconButton {
                objectName: "HelpBackButton"
                visible: help.hasPages
                enabled: help.currentPageIndex > 0
                iconName: "back"
                text: Texts.get("QUOR_STR_LBL_OZLEPLAY_PLAY_GUIDE")
                sound: SE.No
                onClicked: help.OnClickBack()
            }
            Button {
                width: 380
                text: Texts.get("QUOR_STR_BTN_OZLEPLAY_PLAY_GUIDE_CLOSE")
                sound: SE.No
                onClicked: help.Hide()
            }
            IconButton {
                objectName: "HelpNextButton"
                visible: help.hasPages
                enabled: help.currentPageIndex < 1
                iconName: "forward"
                text: Texts.get("QUOR_STR_LBL_OZLEPLAY_DIGDIG_GUIDE")
                sound: SE.Yes
                onClicked: help.OnClickNext()
            }
        }

        Paragraphs {
            visible: help.currentPageIndex === 0

            HeadingText { centred: true; text: Texts.get("QUOR_STR_LBL_OZLEPLAY_PLAY_GUIDE") }
            Illustration { height: 200; name: "play_toys" }
            BodyText { centred: true; text: Texts.get("QUOR_STR_GUD_OZLEPLAY_PLAY_GUIDE") }
            Divider { width: parent.width }
            BodyText { bold: true; text: Texts.get("QUOR_STR_LBL_OZLEPLAY_PLAY_GUIDE_OPERATION") }
            BodyText { text: Texts.get("QUOR_STR_GUD_OZLEPLAY_PLAY_GUIDE_OPERATION") }
            NoteText { text: Texts.get("QUOR_STR_GUD_OZLEPLAY_PLAY_GUIDE_NOTE") }
        }
        Paragraphs {
            visible: help.currentPageIndex === 1

            HeadingText { centred: true; text: Texts.get("QUOR_STR_LBL_OZLEPLAY_DIGDIG_GUIDE") }
            Illustration { height: 200; name: "play_treasure_spot" }
            BodyText { centred: true; bold: true; color: Theme.calm; text: help.todaysStatusText }
            NoteText {
                centred: true
                text: help.hasHuntFailed ? Texts.get("QUOR_STR_VAL_OZLEPLAY_DIGDIG_GUIDE_ERR_NOTE")
                                         : ""
            }
            NoteText { centred: true; text: Texts.get("QUOR_STR_GUD_OZLEPLAY_DIGDIG_GUIDE_NOTE", { "[TIME]": "09:00" }) }
            Divider { width: parent.width }
            BodyText { centred: true; text: Texts.get("QUOR_STR_GUD_OZLEPLAY_DIGDIG_GUIDE") }
            BodyText { centred: true; text: Texts.get("QUOR_STR_GUD_OZLEPLAY_DIGDIG_OPERATION") }
            BodyText { centred: true; text: Texts.get("QUOR_STR_GUD_OZLEPLAY_DIGDIG_OPERATION_02") }
            NoteText { centred: true; text: Texts.get("QUOR_STR_GUD_OZLEPLAY_DIGDIG_GUIDE_NOTE_02") }
        }
    }
}
