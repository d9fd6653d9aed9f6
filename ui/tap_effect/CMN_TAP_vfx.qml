import QtQuick
import Mivo.Engine
import Mivo.Ui

// A ring that spreads from this item's position.
Item {
    objectName: "CMN_TAP_vfx"
    z: Layer.InputBlock

    Animator {
        Clip {
            name: "TAP"
            length: 0.4

            Track { target: ring; property: "scale"; from: 0.3; to: 1; easing: Easing.OutCubic }
            Track { target: ring; property: "opacity"; from: 0.8; to: 0; easing: Easing.InQuad }
        }
    }
    Rectangle {
        id: ring

        anchors.centerIn: parent
        width: 132
        height: 132
        radius: 66
        opacity: 0
        color: "transparent"
        border.width: 7
        border.color: Theme.sunny
    }
}
