import QtQuick
import Mivo.Ui
import Mivo.Playroom

// The treasure hunt with its three popups.
Item {
    readonly property alias controller: hunt

    anchors.fill: parent
    z: Layer.Popup

    GameTreasureHuntController {
        id: hunt
        firstTimeFirstMessagePopup: introduction.manager
        confirmTreasureSearchPopup: question.manager
        foundTreasureInfoPopup: found.manager
        isDoNotShowInTheFuture: neverAgain.checked
    }
    Dialog {
        id: introduction
        picture: "play_treasure_spot"
        title: Texts.get("QUOR_STR_LBL_OZLEPLAY_DIGDIG_GUIDE")
        message: Texts.get("QUOR_STR_GUD_OZLEPLAY_ANNOUNCE_03")
        hasNo: false
    }
    Dialog {
        id: question
        picture: "play_treasure_spot"
        message: Texts.get("QUOR_STR_GUD_OZLEPLAY_DIGDIG_INTRO_01")
        yesText: Texts.get("QUOR_STR_BTN_OZLEPLAY_DIG")

        NoteText { centred: true; text: Texts.get("QUOR_STR_GUD_OZLEPLAY_DIGDIG_INTRO_01_NOTE") }
        CheckBox {
            id: neverAgain
            objectName: "DoNotShowAgain"
            anchors.horizontalCenter: parent.horizontalCenter
            text: Texts.get("QUOR_STR_GUD_ACT_GET_HIDE_MSG")
        }
    }
    Dialog {
        id: found
        picture: "play_treasure_found"
        title: Texts.get("QUOR_STR_GUD_OZLEPLAY_DIGDIG_INTRO_02")
        message: hunt.foundText
        note: Texts.get("QUOR_STR_GUD_OZLEPLAY_DIGDIG_INTRO_02_NOTE")
        yesText: Texts.get("QUOR_STR_BTN_OZLEPLAY_GIFT")
        noText: Texts.get("QUOR_STR_BTN_OZLEPLAY_PLAY_GUIDE_CLOSE")
        onYes: hunt.OnGotoFeedAndDisplayPresentList()
    }
}
