import QtQuick
import Mivo.Ui

// An icon on a soft disc, at the head of a PopupCard.
Rectangle {
    property alias name: icon.name
    property alias tint: icon.tint

    anchors.horizontalCenter: parent.horizontalCenter
    width: 128
    height: 128
    radius: 64
    color: Qt.rgba(tint.r, tint.g, tint.b, 0.13)

    Icon { id: icon; anchors.centerIn: parent; size: 72; tint: Theme.calm }
}
