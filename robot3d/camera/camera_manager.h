#pragma once

#include "robot3d/camera/camera_controller.h"
#include "robot3d/camera/feed_mode_camera.h"
#include "robot3d/camera/focus_mode_camera.h"

namespace quor_06_play {

enum class CameraMode { Undefined, Feed, Focus, Fixed, RandomAnimation, MoveToRegularPosition, ItemShoot };

struct CameraModeInfo {
    CameraMode mode = CameraMode::Undefined;
    QPointer<CameraController> controller;
};

// Keeps one of the camera's controllers switched on. It stands beside a CameraControllerHelper, and a screen brings
// the controllers of the modes it uses.
class CameraManager : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_OPTIONAL_REF(QObject, ozle)
    SCENE_OPTIONAL_REF(quor_06_play::FeedModeCameraGestureController, feedModeCameraGestureController)
    SCENE_OPTIONAL_REF(quor_06_play::FocusModeCameraGestureController, focusModeCameraGestureController)
    SCENE_OPTIONAL_REF(quor_06_play::FixedModeCameraGestureController, fixedModeCameraGestureController)
    SCENE_OPTIONAL_REF(quor_06_play::CameraController, randomAnimationModeCameraController)
    SCENE_OPTIONAL_REF(quor_06_play::TravellingCameraController, moveToRegularPositionCameraController)
    SCENE_OPTIONAL_REF(quor_06_play::CameraController, itemShootCameraGestureController)

public:
    static constexpr auto targetCamera_Name = "Camera_3D_default";

    // Before anything else.
    void Init();

    CameraMode CurrentMode() const { return m_currentMode; }
    // A mode without a controller is an error: the camera comes to rest, and CurrentMode stays as it was.
    void SetCurrentMode(CameraMode mode);
    CameraModeInfo GetCameraModeInfo(CameraMode mode) const;

    void SetCameraTransform(QObject *node);
    void SetMoveToRegularPositionReferenceTransform(QObject *reference);
    // Whether the camera is on its way back to its regular position.
    bool IsMoving() const;

private:
    CameraControllerHelper *helper() const;

    QList<CameraModeInfo> m_cameraModeInfos;
    CameraMode m_currentMode = CameraMode::Undefined;
};

} // namespace quor_06_play
