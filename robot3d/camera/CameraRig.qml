import QtQuick
import QtQuick3D
import Mivo.Engine3d
import Mivo.Robot3d

// A room's camera with its Feed, Focus and Fixed modes. A screen gives `manager` the controllers of further modes.
Node {
    id: rig

    required property Node ozle
    readonly property alias camera: camera
    readonly property alias manager: manager
    readonly property alias helper: helper
    readonly property alias feedMode: feedMode
    readonly property alias focusMode: focusMode

    SceneCamera { id: camera; objectName: "Camera_3D_default" }

    CameraControllerHelper { id: helper }
    FeedModeCameraGestureController { id: feedMode }
    FocusModeCameraGestureController { id: focusMode; ozleObject: rig.ozle }
    FixedModeCameraGestureController { id: fixedMode }
    CameraManager {
        id: manager
        ozle: rig.ozle
        feedModeCameraGestureController: feedMode
        focusModeCameraGestureController: focusMode
        fixedModeCameraGestureController: fixedMode
    }
}
