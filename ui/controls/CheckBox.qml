import QtQuick
import Mivo.Ui

Checkable {
    id: box

    indicator: Rectangle {
        anchors.verticalCenter: parent.verticalCenter
        implicitWidth: 52
        implicitHeight: 52
        radius: 14
        color: box.checked ? Theme.accent : box.down ? Theme.surfaceMuted : Theme.surface
        border.width: box.checked ? 0 : 4
        border.color: Theme.outline

        Icon { anchors.centerIn: parent; visible: box.checked; name: "check"; size: 42; tint: Theme.inkOnAccent }
    }
}
