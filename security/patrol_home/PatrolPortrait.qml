import QtQuick
import Mivo.Engine
import Mivo.Ui

// The robot off duty or in its cap, with a sign of what it is about.
Item {
    id: portrait

    property bool isOnDuty: true
    property bool isWalking: false
    property alias iconName: icon.name

    width: 220
    height: 220

    Picture {
        anchors.fill: parent
        name: "mivo_face"
        antialiasing: true

        Picture { anchors.fill: parent; visible: portrait.isOnDuty; name: "patrol_cap"; antialiasing: true }
        SequentialAnimation on rotation {
            running: portrait.isWalking && portrait.visible
            loops: Animation.Infinite
            alwaysRunToEnd: true

            NumberAnimation { to: 6; duration: 300; easing.type: Easing.OutSine }
            NumberAnimation { to: -6; duration: 600; easing.type: Easing.InOutSine }
            NumberAnimation { to: 0; duration: 300; easing.type: Easing.InSine }
        }
    }
    Rectangle {
        anchors { right: parent.right; bottom: parent.bottom }
        width: 72
        height: 72
        visible: icon.name !== ""
        radius: 36
        color: portrait.isWalking ? Theme.accent : portrait.isOnDuty ? Theme.calm : Theme.inkSoft
        border { width: 5; color: Theme.surface }

        Icon { id: icon; anchors.centerIn: parent; size: 40; tint: Theme.inkOnAccent }
    }
}
