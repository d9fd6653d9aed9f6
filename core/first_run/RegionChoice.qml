import QtQuick
import Mivo.Engine
import Mivo.Ui

Pressable {
    id: choice

    property string flag
    property bool selected

    width: parent.width
    implicitHeight: 124
    leftPadding: 144
    rightPadding: 112
    radius: Theme.radius
    sound: SE.Yes
    Accessible.role: Accessible.RadioButton
    Accessible.checked: selected

    contentItem: Label {
        text: choice.text
        size: Theme.textHeading
        bold: choice.selected
        verticalAlignment: Text.AlignVCenter
        Accessible.ignored: true
    }
    background: Card {
        color: choice.down ? Theme.surfaceMuted : Theme.surface
        border { width: choice.selected ? 5 : 0; color: Theme.accent }
    }

    Picture { x: Theme.gap; anchors.verticalCenter: parent.verticalCenter; width: 84; height: 58; name: choice.flag }
    Rectangle {
        anchors { right: parent.right; rightMargin: Theme.gap; verticalCenter: parent.verticalCenter }
        width: 56
        height: 56
        radius: 28
        color: choice.selected ? Theme.accent : "transparent"
        border { width: choice.selected ? 0 : 4; color: Theme.inkDisabled }

        Icon { anchors.centerIn: parent; visible: choice.selected; name: "check"; size: 40; tint: Theme.inkOnAccent }
    }
}
