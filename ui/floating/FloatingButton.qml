import QtQuick
import Mivo.Ui

// A round button over a 3D room or a camera's picture, with its `text` beneath it.
IconButton {
    id: button

    // The screen's main action, or a mode that is on.
    property bool primary: false
    property bool hasCaption: true

    implicitWidth: 120
    implicitHeight: 120
    raised: true
    color: primary && enabled ? Theme.accent : Theme.surface
    tint: primary ? Theme.inkOnAccent : Theme.ink

    Rectangle {
        anchors { top: parent.bottom; topMargin: Theme.gapTiny; horizontalCenter: parent.horizontalCenter }
        width: caption.width + 2 * Theme.gapSmall
        height: caption.height + 4
        visible: button.hasCaption && button.text !== ""
        radius: height / 2
        color: Theme.dark

        Label {
            id: caption

            anchors.centerIn: parent
            text: button.text
            size: Theme.textCaption - 2
            bold: true
            color: Theme.inkOnDark
            Accessible.ignored: true
        }
    }
}
