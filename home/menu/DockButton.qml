import QtQuick
import QtQuick.Layouts
import Mivo.Engine
import Mivo.Ui

// A large tile with a picture over its caption. A mark for the picture's corner goes inside.
Pressable {
    id: button

    required property string picture
    property bool primary: false
    default property alias marks: corner.data

    Layout.fillWidth: true
    Layout.fillHeight: true
    Layout.preferredWidth: 1
    radius: Theme.radius
    scale: down ? 0.97 : 1
    sound: SE.Yes

    background: Rectangle {
        radius: button.radius
        color: button.primary ? (button.down ? Theme.accentPressed : Theme.accent)
                              : (button.down ? Theme.line : Theme.background)
        border { width: button.primary ? 0 : 3; color: Theme.line }
    }

    readonly property Item face: Item {
        parent: button
        anchors.fill: parent

        Picture {
            anchors.horizontalCenter: parent.horizontalCenter
            y: 18
            width: 116
            height: width
            name: button.picture

            Item { id: corner; x: parent.width; y: 24 }
        }
        Label {
            anchors { fill: parent; topMargin: 134; bottomMargin: 12; margins: 18 }
            text: button.text
            bold: true
            color: button.primary ? Theme.inkOnAccent : Theme.ink
            wrapMode: Text.NoWrap
            fontSizeMode: Text.HorizontalFit
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
            Accessible.ignored: true
        }
    }

    Behavior on scale { NumberAnimation { duration: Theme.quick } }
}
