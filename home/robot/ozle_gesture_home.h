#pragma once

#include "home/robot/ozle_controller_home.h"
#include "robot3d/camera/camera_manager.h"

// Turns a tap on the robot into its reaction, after bringing a roaming camera home. It stands beside a TapGesture.
class OZLEGesture_home : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(OZLEGestureHome)
    SCENE_REF(quor_06_play::CameraManager, cameraManager)
    SCENE_REF(ozleController_home, ozleController)
    SCENE_REF(QObject, centerCameraTransform)

public:
    void SetEnabled(bool value) { m_takesTaps = value; }

protected:
    void awake() override;

private:
    Task<> FocusAndPlayAnimation();

    TaskHandle m_answering;
    bool m_takesTaps = true;
};
