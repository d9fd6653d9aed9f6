import QtQuick
import Mivo.Ui

// An icon on a soft disc, at the head of a PopupCard.
Rectangle {
    property alias name: icon.name
    property alias tint: icon.tint
    property int size: 128

    anchors.horizontalCenter: parent.horizontalCenter
    width: size
    height: size
    radius: size / 2
    color: Qt.rgba(tint.r, tint.g, tint.b, 0.13)

    Icon { id: icon; anchors.centerIn: parent; size: parent.width * 9 / 16; tint: Theme.calm }
}
