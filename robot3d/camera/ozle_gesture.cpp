/*
 * Turns taps and drags on the robot into a cached tap or a stroking flag, and puts the camera into
 * Focus mode for both. Other code polls these fields and clears the tap when it has used it.
 */
#include "robot3d/camera/ozle_gesture.h"

#include "engine/scene/world.h"
#include "robot3d/camera/background_gesture_handler.h"

namespace quor_06_play {

void OZLEGesture::awake()
{
    m_tapGesture = SceneTree::get<TapGesture>(object());
    m_screenTransformGesture = SceneTree::get<ScreenTransformGesture>(object());
    connect(m_tapGesture, &TapGesture::tapped, this, &OZLEGesture::onTapped);
    connect(m_screenTransformGesture, &ScreenTransformGesture::started, this, &OZLEGesture::onDragStarted);
    connect(m_screenTransformGesture, &ScreenTransformGesture::completed, this, [this] { IsStroking = false; });
}

void OZLEGesture::switched(bool)
{
    IsStroking = false;
}

void OZLEGesture::start()
{
    // The background must see a stroke too, or a second finger couldn't turn it into a pinch.
    if (const auto *background = world().findByType<BackgroundGestureHandler>())
        m_screenTransformGesture->addFriend(background->screenTransformGesture());
}

bool OZLEGesture::isTouchable() const
{
    // Focus mode hides the robot when a wall leaves the camera too little room, and touches on it
    // then don't count.
    return isEnabled() && IsGesturesReady() && SceneObject::isShownSelf(object());
}

void OZLEGesture::onTapped()
{
    if (!isTouchable())
        return;
    // A newer tap replaces one that is still waiting.
    tapEventCache = m_tapGesture->hit();
    cameraManager->SetCurrentMode(CameraMode::Focus);
    ozleEffect->PlayEffect("ef_mark_01", true);
}

void OZLEGesture::onDragStarted()
{
    // The flag holds back strokes only; taps still count while it is off.
    if (!isTouchable() || !IsTransformGestureEnabled)
        return;
    IsStroking = true;
    cameraManager->SetCurrentMode(CameraMode::Focus);
}

} // namespace quor_06_play

#include "moc_ozle_gesture.cpp"
