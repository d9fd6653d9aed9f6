pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Ui
import Mivo.Security

// The orders for the robot's head and voice, which no pad has a direction for.
Flow {
    id: buttons

    signal ordered(int command)

    width: parent.width
    spacing: Theme.gapSmall

    Repeater {
        model: [
            { command: ConsoleCommands.LookLeft, name: "LOOK_LEFT" },
            { command: ConsoleCommands.LookUp, name: "LOOK_UP" },
            { command: ConsoleCommands.LookRight, name: "LOOK_RIGHT" },
            { command: ConsoleCommands.BehaviourBark, name: "BARK" },
            { command: ConsoleCommands.BehaviourHowling, name: "HOWLING" },
            { command: ConsoleCommands.BehaviourSaluteSit, name: "SALUTE" },
            { command: ConsoleCommands.BehaviourWhistle, name: "ALERT" }
        ]

        Button {
            required property var modelData

            small: true
            primary: false
            text: Texts.get("QUOR_STR_BTN_STREAMING_SEC_" + modelData.name)
            onClicked: buttons.ordered(modelData.command)
        }
    }
}
