import QtQuick
import Mivo.Ui

// Marks its parent as the control that the keyboard works. It lies outside, with a gap, so that it shows on any colour:
// on a dark room by the thin light line around it.
Rectangle {
    id: ring

    // The parent's own.
    property real around: Theme.radiusSmall
    // For a row, whose list would cut the ring off.
    property bool inside: false

    anchors { fill: parent; margins: inside ? 0 : -10 }
    z: 1
    color: "transparent"
    radius: around - anchors.margins
    border { width: 5; color: Theme.calm }

    Rectangle {
        anchors { fill: parent; margins: -3 }
        visible: !ring.inside
        color: "transparent"
        radius: ring.radius + 3
        border { width: 3; color: Theme.surface }
    }
}
