import QtQuick
import Mivo.Ui

// One of the choices that share a parent.
Checkable {
    id: radio

    autoExclusive: true
    indicator: Rectangle {
        anchors.verticalCenter: parent.verticalCenter
        implicitWidth: 52
        implicitHeight: 52
        radius: 26
        color: radio.down ? Theme.surfaceMuted : Theme.surface
        border.width: 4
        border.color: radio.checked ? Theme.accent : Theme.inkDisabled

        Rectangle {
            anchors.centerIn: parent
            width: 28
            height: 28
            radius: 14
            color: Theme.accent
            scale: radio.checked ? 1 : 0

            Behavior on scale { NumberAnimation { duration: Theme.quick } }
        }
    }
    Accessible.role: Accessible.RadioButton
}
