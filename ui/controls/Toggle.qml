import QtQuick
import Mivo.Ui

// An on/off switch at the right end of its caption.
Checkable {
    id: control

    indicatorLeads: false
    indicator: Rectangle {
        anchors.right: parent.right
        anchors.verticalCenter: parent.verticalCenter
        implicitWidth: 108
        implicitHeight: 64
        radius: 32
        color: control.checked ? Theme.accent : Theme.inkDisabled

        Rectangle {
            x: control.checked ? 50 : 6
            y: 6
            width: 52
            height: 52
            radius: 26
            color: Theme.surface

            Behavior on x { NumberAnimation { duration: Theme.quick } }
        }
        Behavior on color { ColorAnimation { duration: Theme.quick } }
    }
}
