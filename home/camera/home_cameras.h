#pragma once

#include "engine/animation/animator.h"
#include "robot3d/camera/camera_manager.h"
#include "robot3d/helpers/coordinate_helper.h"

// Cuts from one of five viewpoints to the next, as long as no camera mode is on.
class quor_04_home_cameraManager : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor04HomeCameraManager)
    SCENE_OPTIONAL_REF(quor_06_play::CameraManager, cameraManager)
    SCENE_FIELD(QString, camera_3D_name, "Camera_3D_default")
    // The viewpoints are named like this, followed by 00 to 04.
    SCENE_FIELD(QString, spotName, "camera_3D_spot")
    SCENE_FIELD(double, cameraMove_Timer, 7)

protected:
    void start() override;
    void update() override;

private:
    void cut();

    QPointer<Transform3D> m_camera;
    QList<Transform3D *> m_spots;
    double m_nextCutAt = 0;
};

// The camera mode in which it roams by one of its animator's clips.
class RandomAnimationCameraController : public quor_06_play::CameraController {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Animator, cameraAnimator)

protected:
    void switched(bool on) override;
};

// The camera mode in which it swings round to a reference pose. It arrives there exactly when the robot is at the
// origin.
class MoveToRegularPositionCameraController : public quor_06_play::TravellingCameraController {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(double, moveToRegularPositionDuration, 1)

public:
    bool IsMoving() const override { return m_isMoving; }

protected:
    void switched(bool on) override;
    void lateUpdate() override;

private:
    QVector3D pointLookedAtBy(const Transform3D *viewer) const;

    CoordinateHelper::CylindricalCoordinate m_start, m_regular;
    QVector3D m_startLookAt, m_targetLookAt;
    double m_timer = 0;
    bool m_isMoving = false;
};
