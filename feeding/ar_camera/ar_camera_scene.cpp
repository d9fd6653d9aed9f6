/*
 * Lets fingers move or turn one object before the camera, and freezes the screen into an image on
 * request. The placement manager enables one of two gesture controllers and disables the other,
 * and each listens to the shared gesture handler only while enabled.
 */
#include "feeding/ar_camera/ar_camera_scene.h"

#include "core/permissions/permission_utility.h"
#include "engine/scene/stage.h"
#include "engine/scene/world.h"
#include "engine3d/effects/snapshot.h"
#include "engine3d/space/transform_3d.h"

using Gestures = quor_06_play::BackgroundGestureHandler;

void OZLEGestureController::switched(bool on)
{
    if (on)
        listen();
    else if (gestureHandler)
        gestureHandler->disconnect(this);
}

void OZLETranslateGestureController::listen()
{
    connect(gestureHandler, &Gestures::OnTranslate, this, [this](float dh, float dv) {
        // Swipes are measured for a screen of the base height. On one twice as high, a swipe of 10
        // moves the object by 20 pixels.
        const float factor = float(world().stage().screenSize().height()) / Gestures::screenBaseHeight;
        // The screen point carries the depth along, and adding 0 to it keeps the object as far
        // from the camera as it was.
        const QVector3D onScreen = targetCamera->worldToScreenPoint(transform()->position());
        transform()->setPosition(targetCamera->screenToWorldPoint(onScreen + factor * QVector3D(dh, dv, 0)));
    });
    connect(gestureHandler, &Gestures::OnScale, this,
            [this](float factor) { transform()->setLocalScale(transform()->localScale() * factor); });
}

void OZLERotationGestureController::listen()
{
    connect(gestureHandler, &Gestures::OnTranslate, this, [this](float dh, float dv) {
        // The axis lies at right angles to the swipe in the camera's plane. A swipe of 50 to the
        // right gives (0, -50, 0), so a turn of 10 degrees.
        const QVector3D axis = targetCamera->transform()->transformDirection({dv, -dh, 0});
        turn(0.2f * axis.length(), axis);
    });
    connect(gestureHandler, &Gestures::OnRotate, this,
            [this](float degrees) { turn(degrees, targetCamera->transform()->forward()); });
}

void OZLERotationGestureController::turn(float degrees, QVector3D axis)
{
    transform()->setRotation(Space::angleAxis(degrees, axis) * transform()->rotation());
}

void OZLEPlacementManager::choose(bool translates)
{
    translation->setEnabled(translates);
    rotation->setEnabled(!translates);
}

void ScreenCaptureView::OnCapture()
{
    run([this]() -> Task<> {
        captured = co_await Snapshot::take({layers.begin(), layers.end()});
        isShown = true;
    });
}

void ScreenCaptureView::OnCancelCaptured()
{
    isShown = false;
    captured = {};
}

void WebCamRenderer::start()
{
    run([this]() -> Task<> {
        if (co_await Util::PermissionUtility::CheckCameraPermission())
            co_await surface->open();
    });
}

#include "moc_ar_camera_scene.cpp"
