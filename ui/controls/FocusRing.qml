import QtQuick
import Mivo.Ui

// Marks its parent as the control that the keyboard works.
Rectangle {
    anchors.fill: parent
    z: 1
    color: "transparent"
    radius: Theme.radiusSmall
    border.width: 5
    border.color: Theme.calm
}
