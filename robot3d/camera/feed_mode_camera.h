/*
 * Declares a controller that keeps its own camera position: gestures move m_position, and
 * lateUpdate writes it to the camera together with a rotation towards the target.
 */
#pragma once

#include "robot3d/camera/camera_controller.h"

namespace quor_06_play {

// Looks at the robot from wherever the fingers put the camera, always from somewhat above.
class FeedModeCameraGestureController : public quor_06_play::CameraController {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(QVector3D, focusOffset, {})
    SCENE_FIELD(float, horizontalRotationFactor, 0.1f)
    SCENE_FIELD(float, verticalRotationFactor, 0.1f)
    SCENE_FIELD(float, forwardMoveFactor, 0.5f)
    SCENE_FIELD(float, focusAngularVelocityMax, 15)
    SCENE_FIELD(float, forwardMoveActiveMinDistance, 0.5f)
    SCENE_FIELD(float, forwardMoveActiveMaxDistance, 1.5f)

public:
    // Has to come after the mode is switched on, since switched(true) overwrites m_position with
    // the camera's place.
    void SetPositionByOffsetFromTarget(float x, float y, float z) { m_position = ozlePosition() + QVector3D(x, y, z); }

protected:
    void switched(bool on) override;
    void lateUpdate() override;
    void OnTranslate(float h, float v) override;
    void OnScale(float s) override;

private:
    QVector3D target() const { return ozlePosition() + focusOffset; }

    // In the world, not relative to the robot: when the robot walks, the camera only turns after
    // it.
    QVector3D m_position;
};

} // namespace quor_06_play
