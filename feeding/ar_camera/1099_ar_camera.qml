import QtQuick
import QtQuick3D
import Mivo.Engine3d
import Mivo.Core
import Mivo.Ui
import Mivo.Robot3d
import Mivo.Feeding

// For developers, and so in their words.
AppScene {
    color: Theme.backgroundDeep

    Quor1099ArCameraSceneManager { backgroundGesture: background.handler }
    WebCamRenderer { surface: cameraPicture }
    ScreenCaptureView { id: capture; layers: [cameraPicture, view] }

    CameraPicture { id: cameraPicture; anchors.fill: parent }
    SceneView {
        id: view

        SceneCamera { id: lens; fieldOfView: 50 }
        RoomLights {}
        RoomBackground { id: background }
        Node {
            objectName: "Placed"
            Transform3D.localPosition: Qt.vector3d(0, -0.15, 1.2)
            Transform3D.localEulerAngles: Qt.vector3d(15, 160, 0)

            OZLEPlacementManager { id: placement; translation: moving; rotation: turning }
            OZLETranslateGestureController { id: moving; gestureHandler: background.handler; targetCamera: lens.logic }
            OZLERotationGestureController { id: turning; enabled: false; gestureHandler: background.handler; targetCamera: lens.logic }
            OzleRobot {}
        }
    }
    TouchLayer { anchors.fill: parent; background: background }
    SafePanel {
        Row {
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: Theme.margin }
            spacing: Theme.gapSmall

            Button { text: "Move"; primary: moving.enabled; onClicked: placement.SetControlMode_Translation() }
            Button { text: "Turn"; primary: turning.enabled; onClicked: placement.SetControlMode_Rotation() }
            Button { text: "Capture"; primary: false; onClicked: capture.OnCapture() }
        }
    }
    Rectangle {
        anchors.fill: parent
        visible: capture.isShown
        color: Theme.scrim

        TouchShield {}
        Bitmap { anchors { fill: parent; margins: Theme.margin } image: capture.captured }
        SafePanel {
            IconButton {
                objectName: "CloseButton"
                anchors { right: parent.right; top: parent.top; margins: Theme.gapSmall }
                raised: true
                iconName: "close"
                text: Texts.get("QUOR_STR_BTN_GENERAL_CLOSE")
                onClicked: capture.OnCancelCaptured()
            }
        }
    }
}
