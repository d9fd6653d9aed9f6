import QtQuick
import Mivo.Ui

// The name beneath a control that floats over a picture. The control is its parent, and speaks the name itself.
Rectangle {
    id: plate

    property alias text: caption.text
    // The control with its name, for its `containmentMask`.
    readonly property Item touchArea: Item {
        x: Math.min(0, plate.x)
        width: plate.parent.width - 2 * x
        height: plate.text ? plate.y + plate.height : plate.parent.height
    }

    anchors { top: parent.bottom; topMargin: Theme.gapTiny; horizontalCenter: parent.horizontalCenter }
    width: caption.width + 2 * Theme.gapSmall
    height: caption.height + 4
    visible: text !== ""
    radius: height / 2
    color: Theme.dark

    Label {
        id: caption

        anchors.centerIn: parent
        size: Theme.textCaption - 2
        bold: true
        color: Theme.inkOnDark
        Accessible.ignored: true
    }
}
