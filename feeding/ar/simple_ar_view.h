#pragma once

#include "core/camera/camera_picture.h"
#include "core/texts/string_id.h"
#include "engine/scene/scene_list.h"
#include "engine3d/space/camera_3d.h"
#include "robot3d/camera/background_gesture_handler.h"

// Food in the owner's room, without any tracking: a tap puts it before the camera's picture, a swipe turns it and a
// pinch sizes it. See SimpleArView.qml.
class SimpleArViewController : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(CameraPicture, cameraPicture)
    SCENE_REF(Camera3D, simpleARModeCamera)
    SCENE_REF(QObject, simpleARFeedRoot)
    SCENE_REF(quor_06_play::BackgroundGestureHandler, backgroundGesture)
    // What a photo holds, from back to front.
    SCENE_LIST(QQuickItem, photoLayers)
    VIEW_STATE(bool, isOpen, false)
    VIEW_STATE(QString, hint, {})
    VIEW_STATE(bool, maySavePhotos, true)

public:
    static constexpr float simpleARFeedScaleMin = 0.1f;
    static constexpr float simpleARFeedScaleMax = 2;
    static constexpr float simpleARFeedRotateCoe = 0.2f;
    static constexpr double hintSeconds = 10;

    struct Food {
        // Called at the first tap. It fills the node that is placed, turned and sized. Without it taps do
        // nothing, for a food that follows a marker.
        std::function<void(QObject *node)> make;
        // About its own up axis, from showing its front (the side toward -z) to the owner.
        float turn = 0;
        float distance = 0.7f; // From the camera.
        eStringID hintToPlace, hintToHandle;
    };

    // False when the owner refuses, and has been told that it can't work without.
    static Task<bool> askForCamera();
    // With the caution about the surroundings.
    void open(Food food);
    void close();
    // None until the first tap.
    QObject *placedFood() const { return m_placed; }

    // False while the last one is being saved.
    Q_INVOKABLE bool TakeScreenshot();

    void OnTappedSimpleAR(float screenX, float screenY);
    void onTransformGestureSimpleAR(float horizontal, float vertical);
    void onScaleGestureSimpleAR(float deltaScale);
    // So that the side that faces the owner follows a finger, in degrees.
    static void turnByFinger(QObject *node, QPointF degrees);

signals:
    // After every tap.
    void placed();
    void flashed();

protected:
    void start() override;
    void removed() override;

private:
    Task<> showCameraPicture();
    Task<> explainHandling();
    Task<> savePhoto();

    Food m_food;
    QPointer<QObject> m_placed;
    TaskHandle m_cameraWait, m_hint, m_shot;
};
