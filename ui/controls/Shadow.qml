pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Ui

// A soft shadow below its parent, made of a few faint rings: a real blur is too dear without a graphics card.
Item {
    id: shadow

    property real radius: Theme.radius
    property real spread: 16

    anchors.fill: parent
    z: -1

    Repeater {
        model: shadow.visible ? 4 : 0 // Most shadows of a screen belong to its closed popups.

        Rectangle {
            required property int index
            readonly property real reach: shadow.spread * (index + 1) / 4

            x: -reach
            y: -reach + shadow.spread / 3
            width: shadow.width + 2 * reach
            height: shadow.height + 2 * reach
            radius: shadow.radius + reach
            color: Theme.shadow
            opacity: 0.02
        }
    }
}
