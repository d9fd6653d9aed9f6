import QtQuick
import Mivo.Ui

Rectangle {
    id: mark

    property bool on: false

    implicitWidth: 108
    implicitHeight: 64
    radius: 32
    color: on ? Theme.accent : Theme.outline

    Rectangle {
        x: mark.on ? 50 : 6
        y: 6
        width: 52
        height: 52
        radius: 26
        color: Theme.surface

        Behavior on x { NumberAnimation { duration: Theme.quick } }
    }
    Behavior on color { ColorAnimation { duration: Theme.quick } }
}
