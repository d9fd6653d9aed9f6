import Mivo.Ui

// A screen's own question or notice: a SimplePopup with a MessageCard, whose buttons answer `manager`.
//
//     Dialog { id: question; emblem: "delete"; message: Texts.get("..."); destructive: true }
//     if (co_await m_Question->Ask()) ...
SimplePopup {
    id: popup

    default property alias extras: card.extras
    property alias emblem: card.emblem
    property alias picture: card.picture
    property alias title: card.title
    property alias message: card.message
    property alias note: card.note
    property alias centred: card.centred
    property alias markup: card.markup
    property alias destructive: card.destructive
    property alias hasYes: card.hasYes
    property alias hasNo: card.hasNo
    property alias yesText: card.yesText
    property alias noText: card.noText
    property alias yesEnabled: card.yesEnabled

    // For logic that has operations of its own in place of the manager's callbacks.
    signal yes
    signal no

    readonly property MessageCard card: MessageCard {
        id: card

        parent: popup
        onYes: { popup.yes(); popup.manager.OnClickYesButton() }
        onNo: { popup.no(); popup.manager.OnClickNoButton() }
    }
}
