#pragma once

#include "robot3d/camera/camera_controller.h"

namespace quor_06_play {

// While the owner holds a toy: the camera stays where it is, and a finger aims it.
class ItemShootCameraGestureController : public quor_06_play::CameraController {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(float, horizontalRotationFactor, 0.05f)
    SCENE_FIELD(float, verticalRotationFactor, 0.04f)
    SCENE_FIELD(float, focusAngularVelocity, 90)
    SCENE_FIELD(float, minVerticalRotation, -15)

public:
    // The higher the camera, the further down it may look.
    static float GetDownLimitAngle(float positionY);

protected:
    void switched(bool on) override;
    void lateUpdate() override;
    void OnTranslate(float horizontalGesture, float verticalGesture) override;

private:
    QQuaternion m_aim;
    // From the aim to where the camera still looks.
    QQuaternion m_diffRotation;
    float m_downLimitAngle = 0;
};

// Keeps its node's place and size on the screen while the camera zooms.
class ItemShootLocator : public Component3D {
    Q_OBJECT
    QML_ELEMENT

protected:
    void start() override;
    void update() override;

private:
    QPointer<Camera3D> m_camera;
    QVector3D m_initialViewportPosition;
    float m_initialFoV = 0;
};

} // namespace quor_06_play
