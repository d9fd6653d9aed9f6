pragma ComponentBehavior: Bound

import QtQuick
import Mivo.Ui

// A screen's own question or notice: a SimplePopup with a MessageCard, whose buttons answer `manager`. Children stand
// above the note.
//
//     Dialog { id: question; emblem: "delete"; message: Texts.get("..."); destructive: true }
//     if (co_await m_Question->Ask()) ...
SimplePopup {
    id: popup

    default property alias extras: ownParts.data
    property string emblem
    property string picture
    property string title
    property string message
    property string note
    property bool centred: true
    property bool markup: false
    property bool destructive: false
    property bool hasYes: true
    property bool hasNo: true
    property string yesText: Texts.get("QUOR_STR_BTN_GENERAL_OK")
    property string noText: Texts.get("QUOR_STR_BTN_GENERAL_CANSEL")
    property bool yesEnabled: true

    // For logic that has operations of its own in place of the manager's callbacks.
    signal yes
    signal no

    Column { id: ownParts; width: parent.width; spacing: Theme.gapSmall + Theme.gapTiny }
    Lazy {
        place: popup
        wanted: popup.raised

        MessageCard {
            emblem: popup.emblem
            picture: popup.picture
            title: popup.title
            message: popup.message
            note: popup.note
            centred: popup.centred
            markup: popup.markup
            destructive: popup.destructive
            hasYes: popup.hasYes
            hasNo: popup.hasNo
            yesText: popup.yesText
            noText: popup.noText
            yesEnabled: popup.yesEnabled
            extras: [ownParts]
            onYes: { popup.yes(); popup.manager.OnClickYesButton() }
            onNo: { popup.no(); popup.manager.OnClickNoButton() }
        }
    }
}
