pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Ui
import Mivo.Security

// Six fields that are buttons, with a mark where the finger was.
Rectangle {
    id: pad

    required property ConsoleCommands commands
    property bool showsGuide: true

    color: Theme.warningSoft

    Grid {
        columns: 3

        Repeater {
            model: [
                { command: ConsoleCommands.TurnLeft, name: "TURN_LEFT" },
                { command: ConsoleCommands.GoFront, name: "FORWARD" },
                { command: ConsoleCommands.TurnRight, name: "TURN_RIGHT" },
                { command: ConsoleCommands.GoLeft, name: "MOVE_LEFT" },
                { command: ConsoleCommands.GoBack, name: "BACK" },
                { command: ConsoleCommands.GoRight, name: "MOVE_RIGHT" }
            ]

            Pressable {
                id: field

                required property var modelData

                width: pad.width / 3
                height: pad.height / 2
                text: Texts.get("QUOR_STR_BTN_STREAMING_SEC_" + modelData.name)
                onClicked: pad.commands.HontaiRequest(modelData.command)
                onPressed: {
                    mark.x = x + pressX - mark.width / 2
                    mark.y = y + pressY - mark.height / 2
                    fading.Show()
                }

                Label { anchors.centerIn: parent; visible: pad.showsGuide; text: field.text }
            }
        }
    }
    Rectangle { id: mark; width: 80; height: 80; radius: 40; color: Theme.sunny }
    ImageTimer { id: fading; targetImage: mark; timerSec: 0.3; fadeTimerSec: 0.3 }
    IconButton { iconName: "help"; text: Texts.get("QUOR_STR_BTN_PHOTO_VIEW_HELP"); onClicked: pad.showsGuide = !pad.showsGuide }
}
