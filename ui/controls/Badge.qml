import QtQuick
import Mivo.Ui

// Says that something is new: a dot, or a pill with a count or a word.
Rectangle {
    id: badge

    property string text

    implicitWidth: text ? Math.max(implicitHeight, label.implicitWidth + 24) : implicitHeight
    implicitHeight: text ? 44 : 22
    radius: height / 2
    color: Theme.danger

    Label {
        id: label

        anchors.centerIn: parent
        text: badge.text
        size: Theme.textCaption - 2
        bold: true
        color: Theme.inkOnAccent
    }
}
