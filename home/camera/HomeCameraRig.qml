import QtQuick
import QtQuick3D
import Mivo.Engine
import Mivo.Home
import Mivo.Robot3d

// Home's camera: a room's usual modes, roaming, the way back from that, and five viewpoints for when no mode is on.
CameraRig {
    id: rig

    // How the Focus mode begins: centimetres from the point looked at, that point's height, and degrees above it.
    property real distance: 75
    property real lookHeight: 21
    property real above: 12
    // That place, to which a tap brings a roaming camera.
    readonly property alias center: center

    // On a sphere round the robot, looking at it as the Focus mode does.
    component Viewpoint: Node {
        required property real lookHeight
        property real around: 0
        property real above: 12
        property real distance: 75
        property real aside: 0

        eulerRotation: Qt.vector3d(-above, around, 0)
        position: {
            const pitch = above * Math.PI / 180, yaw = around * Math.PI / 180, out = distance * Math.cos(pitch)
            return Qt.vector3d(out * Math.sin(yaw) + aside, lookHeight + distance * Math.sin(pitch),
                               out * Math.cos(yaw))
        }
    }

    focusMode.baseDistance: distance / 100
    focusMode.baseAngle: Qt.vector2d(-above, 180)
    focusMode.focusOffset: Qt.vector3d(0, lookHeight / 100, 0)
    manager.randomAnimationModeCameraController: roamingMode
    manager.moveToRegularPositionCameraController: wayBack

    Viewpoint {
        id: center
        objectName: "CenterCamera"
        lookHeight: rig.lookHeight
        above: rig.above
        distance: rig.distance
    }
    MoveToRegularPositionCameraController { id: wayBack }

    Quor04HomeCameraManager { cameraManager: rig.manager }
    Viewpoint { objectName: "camera_3D_spot00"; lookHeight: rig.lookHeight }
    Viewpoint { objectName: "camera_3D_spot01"; lookHeight: rig.lookHeight; around: 40; distance: 85 }
    Viewpoint { objectName: "camera_3D_spot02"; lookHeight: rig.lookHeight; around: -15; above: 0; distance: 65 }
    Viewpoint { objectName: "camera_3D_spot03"; lookHeight: rig.lookHeight; around: -55; above: 20; distance: 90 }
    Viewpoint { objectName: "camera_3D_spot04"; lookHeight: rig.lookHeight; around: 10; above: 35; distance: 95 }

    RandomAnimationCameraController { id: roamingMode; cameraAnimator: animator }
    Viewpoint {
        id: rover
        lookHeight: rig.lookHeight
        distance: 90
        onPositionChanged: {
            if (!animator.enabled)
                return
            rig.camera.position = position
            rig.camera.eulerRotation = Qt.vector3d(-above, around, 0)
        }
    }
    Animator {
        id: animator
        enabled: false

        Clip {
            name: "Rotate1"; length: 40; loop: true
            Track { target: rover; property: "aside"; to: 0 }
            Track { target: rover; property: "around"; from: 0; to: 360 }
        }
        Clip {
            name: "Rotate2"; loop: true
            Track { target: rover; property: "aside"; to: 0 }
            Track { target: rover; property: "around"; keys: [[0, 50], [12, -50], [24, 50]]; easing: Easing.InOutSine }
        }
        Clip {
            name: "Slide"; loop: true
            Track { target: rover; property: "around"; to: 0 }
            Track { target: rover; property: "aside"; keys: [[0, -14], [8, 14], [16, -14]]; easing: Easing.InOutSine }
        }
    }
}
