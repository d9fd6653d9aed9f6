import QtQuick
import Mivo.Engine

// The puppy beside one of the "vignette_" pictures, fitted into the item. It wags when its picture comes or changes.
Item {
    id: vignette

    property string name
    // Of the pictures, which are 340 by 260.
    readonly property real unit: Math.min(width / 340, height / 260)

    onNameChanged: wag.restart()

    Picture {
        anchors.centerIn: parent
        width: 340 * vignette.unit
        height: 260 * vignette.unit
        visible: vignette.name !== ""
        name: vignette.name

        Picture {
            x: 20 * vignette.unit
            y: 150 * vignette.unit
            width: 47 * vignette.unit
            height: 60 * vignette.unit
            name: "puppy_tail"
            transformOrigin: Item.BottomRight

            SequentialAnimation on rotation {
                id: wag

                loops: 4

                NumberAnimation { to: -16; duration: 170; easing.type: Easing.InOutSine }
                NumberAnimation { to: 0; duration: 170; easing.type: Easing.InOutSine }
            }
        }
        Picture {
            x: 28 * vignette.unit
            y: 36 * vignette.unit
            width: 160 * vignette.unit
            height: 207 * vignette.unit
            name: "puppy_sitting"
        }
    }
}
