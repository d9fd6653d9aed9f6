pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Photos
import Mivo.Ui

// On the way into a challenge: the invitation, the terms, and the last question.
Item {
    id: popups

    required property Quor1012PhotoDetailManager photoDetailManager
    readonly property alias logic: challenge

    component Link: ListRow {
        property string address

        visible: address !== ""
        iconName: "link"
        detail: address.replace(/\/(?=[^/])/g, "/\u200b") // A long address may go on in the next line there.
        onClicked: challenge.OnClickLink(address)
    }

    anchors.fill: parent

    ChallengeEntry {
        id: challenge
        photoDetailManager: popups.photoDetailManager
        agreementPopup: invitation.manager
        termsPopup: terms.manager
        sendCheckPopup: sendCheck.manager
    }
    QuorWebView { objectName: "webView_Manager" }

    Dialog {
        id: invitation

        emblem: "trophy"
        message: Texts.get("QUOR_STR_GUD_PHOTO_VIEW_CI_TERMS_CI")
        note: challenge.agreementLink ? Texts.get("QUOR_STR_GUD_PHOTO_VIEW_CI_TERMS_CI_NOTE") : ""
        yesText: Texts.get("QUOR_STR_BTN_PHOTO_VIEW_CI_JOIN")

        Link { address: challenge.eventDetailLink; text: Texts.get("QUOR_STR_LBL_PHOTO_VIEW_CI_TO_MORE_INFO") }
        Link { address: challenge.agreementLink; text: Texts.get("QUOR_STR_LBL_PHOTO_VIEW_CI_TERMS_CI") }
    }
    WebviewPopup_Canvas {
        id: terms

        buttons: PopupButtons {
            objectName: "TermsButtons"
            yesText: Texts.get("QUOR_STR_BTN_PHOTO_VIEW_CI_AGREE_TERM")
            yesEnabled: terms.manager.isReadable // Nobody agrees to what she couldn't read.
            onYes: challenge.answerTerms(true)
            onNo: challenge.answerTerms(false)
        }
    }
    Dialog {
        id: sendCheck

        emblem: "trophy"
        message: Texts.get("QUOR_STR_GUD_PHOTO_VIEW_CI_CONFIRM_POST")
        yesText: Texts.get("QUOR_STR_BTN_PHOTO_VIEW_CI_POST_CI_02")

        Link { address: challenge.eventDetailLink; text: Texts.get("QUOR_STR_LBL_PHOTO_VIEW_CI_TO_MORE_INFO") }
    }
}
