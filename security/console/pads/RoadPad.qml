import QtQuick
import Mivo.Engine
import Mivo.Ui
import Mivo.Security

Rectangle {
    id: pad

    property alias commands: logic.commands

    function order(command: int) { logic.order(command) }

    color: Theme.successSoft
    clip: true

    ConsoleRoadPad { id: logic }
    Item {
        x: pad.width / 2 + logic.roadPlace.x
        y: pad.height / 2 - logic.roadPlace.y
        rotation: logic.roadAngle

        Rectangle { anchors.centerIn: parent; width: 160; height: 2400; color: Theme.track }
        Rectangle { anchors.centerIn: parent; width: 2400; height: 160; color: Theme.track }
    }
    Picture {
        x: (pad.width - width) / 2 + logic.iconPlace.x
        y: (pad.height - height) / 2 - logic.iconPlace.y
        width: 120
        height: 120
        name: "mivo_face"
    }
    PadArea { onBegan: place => logic.press(place); onMoved: place => logic.move(place); onReleased: logic.release() }
    IconButton {
        visible: !logic.isUpdateRotTrans
        iconName: "map_turn_left"
        text: Texts.get("QUOR_STR_BTN_STREAMING_SEC_TURN_LEFT")
        onClicked: logic.order(ConsoleCommands.TurnLeft)
    }
    IconButton {
        anchors.right: parent.right
        visible: !logic.isUpdateRotTrans
        iconName: "map_turn_right"
        text: Texts.get("QUOR_STR_BTN_STREAMING_SEC_TURN_RIGHT")
        onClicked: logic.order(ConsoleCommands.TurnRight)
    }
}
