import Mivo.Ui

// The texts are given by name.
PopupCard {
    id: card

    required property GuidancePopup guidance
    property alias emblem: emblem.name
    property string title
    property string note
    property string goTo

    buttons: PopupButtons {
        yesText: Texts.get(card.goTo)
        noText: Texts.get("QUOR_STR_BTN_GENERAL_UPD_LATER")
        onYes: card.guidance.OnClickGoToButton()
        onNo: card.guidance.OnClickLaterButton()
    }

    PopupEmblem { id: emblem }
    PopupTitle { text: card.title && Texts.get(card.title) }
    PopupText { text: Texts.get(card.note) }
}
