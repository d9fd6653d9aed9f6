import QtQuick
import QtQuick3D
import Mivo.Engine
import Mivo.Engine3d
import Mivo.Core
import Mivo.Ui
import Mivo.Robot3d
import Mivo.Feeding

// Fills the screen while its controller is open. Its children are further controls, which stay out of photos; what the
// food brings onto the screen goes into `overlay`.
Item {
    id: view

    default property alias controls: controls.data
    readonly property alias controller: controller
    readonly property alias overlay: overlay

    signal closeAsked
    signal photoAsked

    function close() {
        SE.play(SE.No)
        closeAsked()
    }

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
        BackKeyListener { entryId: 1071021; enabled: view.visible; onPressed: view.close() },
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
            Node { id: feedRoot; objectName: "SimpleARFeedRoot" }
        },
        Item { id: overlay; anchors.fill: parent },
        TouchLayer { anchors.fill: parent; background: background },
        SafePanel {
            id: controls

            IconButton {
                objectName: "CloseARButton"
                x: Theme.gap
                y: Theme.gapSmall
                raised: true
                iconName: "close"
                text: Texts.get("QUOR_STR_BTN_GENERAL_CLOSE")
                onClicked: view.close()
            }
            FloatingButton {
                id: shutter

                objectName: "SSButton"
                anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 96 }
                width: 152
                height: width
                enabled: controller.maySavePhotos
                primary: true
                hasCaption: false
                iconName: "camera"
                text: Texts.get("QUOR_STR_BTN_FOOD_TOP_SCREENSHOT")
                onClicked: view.photoAsked()
            }
            FloatingSwitch {
                objectName: "ARModeOff"
                anchors { right: parent.right; rightMargin: 64; verticalCenter: shutter.verticalCenter }
                isOn: true
                onFlipped: view.closeAsked()
            }
            HintBubble {
                anchors.horizontalCenter: parent.horizontalCenter
                y: Theme.headerHeight + Theme.gapTiny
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
