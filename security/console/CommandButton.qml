import QtQuick
import Mivo.Ui
import Mivo.Security

// Sends one order. An arrow points `angle` degrees clockwise from the right.
IconButton {
    required property ConsoleCommands commands
    required property int command
    property real angle: 0

    objectName: "Command" + command
    width: 128
    height: width
    raised: true
    iconName: "forward"
    tint: Theme.accent
    rotation: angle
    sound: SE.Yes
    onClicked: commands.HontaiRequest(command)
}
