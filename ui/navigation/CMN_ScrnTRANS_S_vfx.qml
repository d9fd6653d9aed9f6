import QtQuick
import Mivo.Engine
import Mivo.Ui

// A disc that grows from the middle until it covers the screen.
Rectangle {
    objectName: "CMN_ScrnTRANS_S_vfx"
    anchors.centerIn: parent
    width: Math.hypot(Stage.width, Stage.height)
    height: width
    radius: width / 2
    z: Layer.Transition
    color: Theme.surface

    Animator {
        Clip {
            name: "CMN_ScrnTRANS_S_out"; length: 0.3
            Track { property: "scale"; from: 0; to: 1; easing: Easing.InQuad }
        }
    }
}
