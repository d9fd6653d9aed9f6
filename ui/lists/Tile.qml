import QtQuick
import Mivo.Ui

// A cell of a TileGrid: a built-in `picture` or an `image`, over its caption. Children lie on top, for badges.
Pressable {
    id: tile

    property alias picture: art.name
    property var image
    property string detail
    property bool selected: false
    // Something about it is new.
    property bool marked: false
    readonly property alias art: art

    implicitWidth: 240
    implicitHeight: 296
    radius: Theme.radius
    ringInside: true
    scale: down ? 0.97 : 1
    Accessible.description: detail
    Accessible.selected: selected

    background: Rectangle {
        anchors { fill: parent; margins: Theme.gapTiny }
        radius: tile.radius - Theme.gapTiny
        color: tile.selected ? Theme.selected : Theme.surface
        border { width: tile.selected ? 5 : Theme.hairline; color: tile.selected ? Theme.accent : Theme.line }
    }

    Avatar {
        id: art

        anchors { fill: parent; margins: Theme.gapSmall + Theme.gapTiny; bottomMargin: tile.height - words.y + 4 }
        radius: Theme.radiusSmall
        color: "transparent"
        image: tile.image
        crop: false
        opacity: tile.enabled ? 1 : Theme.disabledOpacity
    }
    Column {
        id: words

        x: Theme.gapSmall + 4
        y: tile.height - height - x - Theme.gapTiny
        width: tile.width - 2 * x

        NoteText { centred: true; text: tile.text; color: Theme.ink; truncateLineCnt: 2; lineHeight: 0.85; Accessible.ignored: true }
        NoteText { centred: true; text: tile.detail; truncateLineCnt: 1; Accessible.ignored: true }
    }
    Badge { x: tile.width - width - 22; y: 22; visible: tile.marked }
}
