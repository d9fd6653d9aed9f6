import QtQuick
import Mivo.Ui

// A titled card of the gallery.
Column {
    id: section

    property string title
    default property alias content: column.data
    property alias inset: column.padding
    property alias gap: column.spacing
    readonly property real innerWidth: width - 2 * inset

    width: parent.width
    spacing: Theme.gapTiny
    children: [
        Label { text: section.title; size: Theme.textCaption; bold: true; color: Theme.inkSoft; x: Theme.gapSmall },
        Card {
            width: section.width
            height: column.height

            Column { id: column; padding: Theme.gap; spacing: Theme.gapSmall }
        }
    ]
}
