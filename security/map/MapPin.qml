import QtQuick
import Mivo.Engine
import Mivo.Ui
import Mivo.Security

// A marker at its place on the map. A patrol destination stands on it and carries its name.
Item {
    id: pin

    required property MapMarker marker
    property real cellSize
    property real viewWidth
    readonly property bool isPinned: marker.category === "pinned"

    x: marker.place.x
    y: marker.place.y
    z: marker.order
    opacity: marker.isDimmed ? 0.5 : 1
    Component.onCompleted: marker.tapTarget = isPinned ? grip : symbol

    PepperRange { radius: pin.marker.rangeRadius * pin.cellSize }
    Picture {
        anchors.centerIn: parent
        width: 120
        height: 120
        visible: pin.marker.category === "self_position"
        name: visible ? "map_heading" : ""
        rotation: pin.marker.heading
        antialiasing: true
    }
    MapSymbol {
        id: symbol

        x: -width / 2
        y: pin.isPinned ? -height : -height / 2
        scale: pin.marker.rangeRadius === 1 ? 0.8 : 1
        category: pin.marker.category
    }
    Item {
        id: grip

        readonly property real reach: width / 2 + Theme.gapTiny
        readonly property real middle: Math.max(reach, Math.min(pin.x, pin.viewWidth - reach)) // Where the view cuts nothing.
        readonly property bool hangs: pin.y < height

        x: Math.max(-width, Math.min(middle - pin.x - width / 2, 0))
        y: hangs ? -symbol.height : -height
        width: Math.max(symbol.width, caption.width + (pencil.visible ? pencil.width : 0) + 2 * caption.x)
        height: plate.height + symbol.height + 4
        visible: pin.isPinned

        Card {
            id: plate

            y: grip.hangs ? grip.height - height : 0
            width: parent.width
            height: caption.height + Theme.gapSmall
            radius: Theme.radiusSmall
            border { width: pin.marker.isEditable ? Theme.edge : 0; color: Theme.accent }

            Label {
                id: caption

                x: Theme.gapSmall
                y: Theme.gapTiny
                width: Math.min(implicitWidth, 300)
                text: pin.marker.name
                size: Theme.textCaption
                bold: true
                Accessible.ignored: true // MapSpot tells it.
            }
            Icon {
                id: pencil

                anchors { left: caption.right; leftMargin: 4; verticalCenter: parent.verticalCenter }
                visible: pin.marker.isEditable
                name: "edit"
                size: 32
                tint: Theme.accent
            }
        }
    }
}
