#pragma once

#include "engine/animation/animator.h"
#include "robot3d/camera/camera_manager.h"
#include "robot3d/camera/ozle_gesture.h"

// The small pictures over the room that answer the fingers. Each has a view of its name in this folder.
namespace quor_06_play {

// Shown during a pinch and for three seconds after it.
class ZoomIndicator : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Animator, animator)

public:
    // The screen calls it once its room is there.
    Q_INVOKABLE void OnSceneLoaded();

protected:
    void update() override;

private:
    static constexpr double ALIVE_TIME = 3;

    QPointer<BackgroundGestureHandler> m_cameraGesture;
    double m_aliveTimer = 0;
};

// Follows the finger that turns the view round the robot.
class TranslatingImage : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(quor_06_play::CameraManager, cameraManager)
    VIEW_STATE(bool, shown, false)
    VIEW_STATE(QPointF, position, {})

public:
    // The screen calls it once its room is there.
    Q_INVOKABLE void OnSceneLoaded();

protected:
    void update() override;

private:
    QPointer<BackgroundGestureHandler> m_cameraGesture;
};

// The hand that strokes the robot, drawn above the finger so that it isn't covered.
class StrokingImage : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(quor_06_play::OZLEGesture, ozleGesture)
    SCENE_REF(ScreenTransformGesture, screenTransformGesture)
    VIEW_STATE(bool, shown, false)
    VIEW_STATE(QPointF, position, {})

protected:
    void lateUpdate() override;
};

} // namespace quor_06_play
