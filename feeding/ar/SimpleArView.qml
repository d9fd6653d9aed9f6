import QtQuick
import QtQuick3D
import Mivo.Engine
import Mivo.Engine3d
import Mivo.Core
import Mivo.Ui
import Mivo.Robot3d
import Mivo.Feeding

// Fills the screen while its controller is open. Its children are the controls, which stay out of photos; what the
// food brings onto the screen goes into `overlay`.
Item {
    id: view

    default property alias controls: controls.data
    readonly property alias controller: controller
    readonly property alias overlay: overlay

    anchors.fill: parent
    SceneObject.shown: controller.isOpen

    SimpleArViewController {
        id: controller

        cameraPicture: cameraPicture
        simpleARModeCamera: lens.logic
        simpleARFeedRoot: feedRoot
        backgroundGesture: background.handler
        photoLayers: [backdrop, room, overlay]
        onFlashed: flash.restart()
    }

    data: [
        Rectangle {
            id: backdrop

            anchors.fill: parent
            gradient: Gradient {
                GradientStop { position: 0; color: Theme.background }
                GradientStop { position: 1; color: "#e9cda6" }
            }

            CameraPicture { id: cameraPicture; anchors.fill: parent }
        },
        SceneView {
            id: room

            layerName: "SimpleAR"

            SceneCamera { id: lens; fieldOfView: 50; Tag.name: "" }
            RoomLights { eulerRotation.x: -30 }
            RoomBackground { id: background }
            Node { id: feedRoot; objectName: "SimpleARFeedRoot"; Transform3D.localPosition: Qt.vector3d(0, 0, 0.8) }
        },
        Item { id: overlay; anchors.fill: parent },
        TouchLayer { anchors.fill: parent; background: background },
        SafePanel {
            id: controls

            HintBubble {
                anchors.horizontalCenter: parent.horizontalCenter
                y: Theme.headerHeight + Theme.gap
                text: controller.hint

                SequentialAnimation on opacity {
                    running: controller.hint !== ""
                    loops: Animation.Infinite

                    NumberAnimation { from: 1; to: 0.8; duration: 900; easing.type: Easing.InOutSine }
                    NumberAnimation { from: 0.8; to: 1; duration: 900; easing.type: Easing.InOutSine }
                }
            }
        },
        Rectangle {
            id: glare

            anchors.fill: parent
            opacity: 0

            NumberAnimation { id: flash; target: glare; property: "opacity"; from: 0.9; to: 0; duration: 400 }
        }
    ]
}
