import QtQuick
import Mivo.Ui

// What every dialog is made of, from top to bottom. A part without content takes no room; children stand above the note.
PopupCard {
    id: card

    default property alias extras: extras.data
    // One of the icons, or a built-in picture.
    property alias emblem: emblem.name
    property alias picture: illustration.name
    property alias title: title.text
    property alias message: message.text
    property alias note: note.text
    // Off for a long explanation.
    property bool centred: true
    property bool markup: false
    // Yes deletes or resets.
    property alias destructive: answers.destructive
    property alias hasYes: answers.hasYes
    property alias hasNo: answers.hasNo
    property alias yesText: answers.yesText
    property alias noText: answers.noText
    property alias yesEnabled: answers.yesEnabled
    property color emblemTint: destructive ? Theme.danger : Theme.calm

    signal yes
    signal no

    buttons: PopupButtons { id: answers; onYes: card.yes(); onNo: card.no() }
    content: [
        PopupEmblem { id: emblem; visible: name !== ""; tint: card.emblemTint },
        Illustration { id: illustration; height: 240 },
        HeadingText { id: title; centred: true; markup: card.markup },
        BodyText { id: message; centred: card.centred; markup: card.markup },
        Column { id: extras; width: parent.width; spacing: card.spacing },
        NoteText { id: note; centred: card.centred; markup: card.markup }
    ]
}
