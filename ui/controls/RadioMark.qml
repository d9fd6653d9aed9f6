import QtQuick
import Mivo.Ui

Rectangle {
    id: mark

    property bool on: false

    implicitWidth: 52
    implicitHeight: 52
    radius: 26
    color: Theme.surface
    border { width: 4; color: on ? Theme.accent : Theme.outline }

    Rectangle {
        anchors.centerIn: parent
        width: 28
        height: 28
        radius: 14
        color: Theme.accent
        scale: mark.on ? 1 : 0

        Behavior on scale { NumberAnimation { duration: Theme.quick } }
    }
}
