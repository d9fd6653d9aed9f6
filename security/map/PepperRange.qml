import QtQuick
import Mivo.Ui

// The circle that the robot keeps out of, about its parent's origin.
Rectangle {
    x: -radius
    y: -radius
    width: 2 * radius
    height: width
    visible: radius > 0
    color: Qt.alpha(Theme.danger, 0.16)
    border { width: Theme.edge; color: Qt.alpha(Theme.danger, 0.55) }
}
