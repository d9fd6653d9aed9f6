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
    containmentMask: caption.touchArea

    FloatingCaption { id: caption; text: button.hasCaption ? button.text : "" }
}
