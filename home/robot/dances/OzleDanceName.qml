import QtQuick
import Mivo.Home
import Mivo.Ui

// The name of the dance, low in the middle of its parent.
Rectangle {
    objectName: "DanceName"
    anchors.horizontalCenter: parent?.horizontalCenter
    y: parent ? 0.92 * (parent.height - height) : 0
    width: label.width + 2 * Theme.gap
    height: label.height + 2 * Theme.gapSmall
    radius: Theme.radius
    color: Theme.surface
    visible: caption.isShown
    opacity: caption.isShown ? 0.94 : 0

    Behavior on opacity { NumberAnimation { duration: Theme.gentle } }

    OzleDanceNameManager { nameItem: caption }
    OzleDanceNameItemController { id: caption }

    Label {
        id: label

        anchors.centerIn: parent
        width: Math.min(implicitWidth, 620)
        text: caption.nameText
        bold: true
        horizontalAlignment: Text.AlignHCenter
    }
}
