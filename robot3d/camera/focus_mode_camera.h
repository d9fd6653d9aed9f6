#pragma once

#include "robot3d/camera/camera_controller.h"
#include "robot3d/camera/free_side.h"

namespace quor_06_play {

// Follows the robot at the angle and distance that the fingers choose, and stops short of walls.
class FocusModeCameraGestureController : public quor_06_play::CameraController {
    Q_OBJECT
    QML_ELEMENT
    // Hidden while a wall pushes the camera into it.
    SCENE_OPTIONAL_REF(QObject, ozleObject)
    SCENE_FIELD(QVector3D, focusOffset, Space::up * 0.15f)
    SCENE_FIELD(float, horizontalRotationFactor, 0.2f)
    SCENE_FIELD(float, verticalRotationFactor, 0.1f)
    SCENE_FIELD(float, forwardMoveFactor, 1.5f)
    SCENE_FIELD(float, smoothMoveSpeed, 10)
    Q_PROPERTY(bool isSmoothMove MEMBER DEBUG_isSmoothMove)
    SCENE_FIELD(float, baseDistance, 1)
    SCENE_FIELD(float, distanceMin, 0.32f)
    SCENE_FIELD(float, distanceTavlinMin, 0.4f)
    SCENE_FIELD(float, distanceUserMin, 0.5f)
    SCENE_FIELD(float, distanceMax, 2)
    // Pitch and yaw of the way from the robot to the camera.
    SCENE_FIELD(QVector2D, baseAngle, QVector2D(-20, 180))
    SCENE_FIELD(float, angleMin, -70)
    SCENE_FIELD(float, angleMax, 5)
    SCENE_FIELD(float, nearDistanceFix, 0.15f)
    SCENE_FIELD(float, cameraPosYMin, 0.1f)
    SCENE_FIELD(float, cameraPosYMax, 2)

public:
    bool DEBUG_isSmoothMove = true;
    bool isBlockedObstacle = false;
    QString blockedObstacleName;

    QVector3D CameraTargetPos() const { return ozlePosition() + focusOffset; }

protected:
    void switched(bool on) override;
    void lateUpdate() override;
    void OnTranslate(float h, float v) override;
    void OnScale(float s) override;

private:
    void ApplyCameraPos(bool smooth, float dt);
    void setBaseAngle(float pitch, float yaw);
    FreeSide::Room roomAround();
    // From the robot to the camera, after that turn from the owner's own angle.
    Ray sightAt(float turn, float aside = 0) const;
    float freeDistance(const Ray &ray, float wanted);

    FreeSide m_freeSide;
};

} // namespace quor_06_play
