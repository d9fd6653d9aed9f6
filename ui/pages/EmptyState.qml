import QtQuick
import Mivo.Ui

// Stands in the middle of its parent while there is nothing to show, and says so. Its children follow the words.
Column {
    property alias text: words.text
    property alias note: note.text
    // A built-in picture, or else one of the icons.
    property alias picture: illustration.name
    property alias iconName: emblem.name

    anchors.centerIn: parent
    anchors.verticalCenterOffset: -Theme.gap
    width: Math.min(parent.width, 810) - 2 * Theme.margin
    spacing: Theme.gap

    Illustration { id: illustration; height: 320 }
    PopupEmblem { id: emblem; visible: name !== "" && !illustration.visible; size: 176; tint: Theme.inkSoft }
    BodyText { id: words; centred: true }
    NoteText { id: note; centred: true }
}
