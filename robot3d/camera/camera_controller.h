#pragma once

#include "engine3d/space/camera_3d.h"
#include "robot3d/camera/background_gesture_handler.h"

namespace quor_06_play {

// What the controllers of one camera share. The manager sets it up.
class CameraControllerHelper : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(float, ozleSphereRadius, 0.4f)

public:
    void Setup(QObject *ozleNode, Camera3D *camera);
    QPointer<Transform3D> ozle;
    QPointer<Camera3D> targetCamera;

    // How high the camera must be, where it is, to stay out of a dome over the robot.
    float GetMinHeightForOzleAvoidance() const;
};

// Moves the camera in one of its modes. It is off until the manager chooses that mode.
class CameraController : public Component {
    Q_OBJECT
    QML_ANONYMOUS

public:
    CameraController() { setEnabled(false); }

    // Also finds the scene's background gestures.
    void Init(CameraControllerHelper *sharedHelper);

protected:
    QPointer<CameraControllerHelper> helper;

    // For one that the fingers steer: it gets OnTranslate and OnScale while it listens.
    void listenToGestures(bool on);
    virtual void OnTranslate(float, float) {}
    virtual void OnScale(float) {}

    Transform3D *camera() const { return helper->targetCamera->transform(); }
    // The origin on a screen without a robot.
    QVector3D ozlePosition() const { return helper->ozle ? helper->ozle->position() : QVector3D(); }

private:
    QPointer<BackgroundGestureHandler> m_cameraGesture;
};

// One that carries the camera to the pose of a node.
class TravellingCameraController : public quor_06_play::CameraController {
    Q_OBJECT
    QML_ANONYMOUS

public:
    QPointer<QObject> ReferenceTransform;
    virtual bool IsMoving() const = 0;
};

// Leaves the camera where it is, but lifts it over the robot.
class FixedModeCameraGestureController : public quor_06_play::CameraController {
    Q_OBJECT
    QML_ELEMENT

protected:
    void lateUpdate() override;
};

} // namespace quor_06_play
