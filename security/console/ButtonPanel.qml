pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Ui
import Mivo.Security

// Walking and turning, around the robot's small copy.
Item {
    id: panel

    required property ConsoleCommands commands
    readonly property real reach: 240

    component Order: CommandButton {
        property real across: 0
        property real along: 0

        commands: panel.commands
        anchors { centerIn: parent; horizontalCenterOffset: across * panel.reach; verticalCenterOffset: along * panel.reach }
    }

    PreviewStage { anchors.centerIn: parent; width: 400; height: 400; commands: panel.commands }
    Order { command: ConsoleCommands.GoFront; along: -1; angle: -90; text: Texts.get("QUOR_STR_BTN_STREAMING_SEC_FORWARD") }
    Order { command: ConsoleCommands.GoBack; along: 1; angle: 90; text: Texts.get("QUOR_STR_BTN_STREAMING_SEC_BACK") }
    Order { command: ConsoleCommands.GoLeft; across: -1.15; angle: 180; text: Texts.get("QUOR_STR_BTN_STREAMING_SEC_MOVE_LEFT") }
    Order { command: ConsoleCommands.GoRight; across: 1.15; text: Texts.get("QUOR_STR_BTN_STREAMING_SEC_MOVE_RIGHT") }
    Order {
        command: ConsoleCommands.TurnLeft
        across: -0.9
        along: -0.8
        iconName: "map_turn_left"
        text: Texts.get("QUOR_STR_BTN_STREAMING_SEC_TURN_LEFT")
    }
    Order {
        command: ConsoleCommands.TurnRight
        across: 0.9
        along: -0.8
        iconName: "map_turn_right"
        text: Texts.get("QUOR_STR_BTN_STREAMING_SEC_TURN_RIGHT")
    }
}
