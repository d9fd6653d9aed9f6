import QtQuick
import Mivo.Ui

// A card of rows, with a caption above and a footnote below if it has them.
Column {
    id: section

    default property alias content: rows.data
    property alias caption: caption.text
    property alias footnote: footnote.text
    // For texts and controls, which unlike rows bring no margins of their own.
    property bool padded: false

    width: parent.width
    spacing: Theme.gapTiny + 4
    children: [
        NoteText { id: caption; x: Theme.gap; width: section.width - 2 * x; bold: true; Accessible.role: Accessible.Heading },
        Card {
            width: section.width
            height: rows.height + 2 * rows.y

            Column {
                id: rows

                x: section.padded ? Theme.gap : 0
                y: x
                width: parent.width - 2 * x
                spacing: section.padded ? Theme.gapSmall : 0
            }
        },
        NoteText { id: footnote; x: Theme.gap; width: section.width - 2 * x }
    ]
}
