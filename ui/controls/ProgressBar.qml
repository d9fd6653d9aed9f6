import QtQuick
import Mivo.Ui

Rectangle {
    id: bar

    // From 0 to 1.
    property real value: 0
    property color tint: Theme.accent

    implicitWidth: 400
    implicitHeight: 16
    radius: height / 2
    color: Theme.line
    Accessible.role: Accessible.ProgressBar

    Rectangle {
        width: bar.width * Math.max(0, Math.min(1, bar.value))
        height: bar.height
        radius: bar.radius
        color: bar.tint
    }
}
