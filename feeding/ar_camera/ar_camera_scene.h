#pragma once

#include "core/camera/camera_picture.h"
#include "engine/scene/scene_list.h"
#include "engine3d/space/camera_3d.h"
#include "robot3d/camera/background_gesture_handler.h"

// The parts of "1099_ar_camera", a scene to try the camera and gestures in. No screen leads there.

class quor_1099_ar_camera_SceneManager : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1099ArCameraSceneManager)
    SCENE_REF(quor_06_play::BackgroundGestureHandler, backgroundGesture)

protected:
    void start() override { backgroundGesture->Init(); }
};

// Moves the object that it stands in by the fingers, while it is enabled.
class OZLEGestureController : public Component3D {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Use that for translation or that for rotation")
    SCENE_REF(quor_06_play::BackgroundGestureHandler, gestureHandler)
    SCENE_REF(Camera3D, targetCamera)

protected:
    void switched(bool on) override;
    virtual void listen() = 0;
};

class OZLETranslateGestureController : public OZLEGestureController {
    Q_OBJECT
    QML_ELEMENT

    void listen() override;
};

class OZLERotationGestureController : public OZLEGestureController {
    Q_OBJECT
    QML_ELEMENT

    void listen() override;
    void turn(float degrees, QVector3D axis);
};

class OZLEPlacementManager : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(OZLETranslateGestureController, translation)
    SCENE_REF(OZLERotationGestureController, rotation)

public:
    Q_INVOKABLE void SetControlMode_Translation() { choose(true); }
    Q_INVOKABLE void SetControlMode_Rotation() { choose(false); }

private:
    void choose(bool translates);
};

// Freezes the screen into an image, which is shown and never saved.
class ScreenCaptureView : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_LIST(QQuickItem, layers)
    VIEW_STATE(QImage, captured, {})
    VIEW_STATE(bool, isShown, false)

public:
    Q_INVOKABLE void OnCapture();
    Q_INVOKABLE void OnCancelCaptured();
};

// Opens the camera when the scene starts, if the owner allows that.
class WebCamRenderer : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(CameraPicture, surface)

protected:
    void start() override;
};
