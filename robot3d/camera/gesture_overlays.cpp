/*
 * Shows and places the pictures by polling the gesture components each frame. The two that watch
 * the background handler look it up in OnSceneLoaded and stay idle without it.
 */
#include "robot3d/camera/gesture_overlays.h"

#include "engine/scene/stage.h"
#include "engine/scene/world.h"

namespace quor_06_play {

void ZoomIndicator::OnSceneLoaded()
{
    m_cameraGesture = world().findByType<BackgroundGestureHandler>();
}

void ZoomIndicator::update()
{
    if (!m_cameraGesture)
        return;
    if (m_cameraGesture->TouchCount() > 1) {
        // Restarts the countdown as long as two fingers are down, so ALIVE_TIME runs from the end
        // of the pinch.
        m_aliveTimer = 0;
        animator->setBool("Show", true);
    } else if (m_aliveTimer += world().clock().delta(); m_aliveTimer > ALIVE_TIME) {
        animator->setBool("Show", false);
    }
}

void TranslatingImage::OnSceneLoaded()
{
    m_cameraGesture = world().findByType<BackgroundGestureHandler>();
}

void TranslatingImage::update()
{
    shown = m_cameraGesture && m_cameraGesture->TouchCount() == 1 && m_cameraGesture->IsTranslating()
            && cameraManager->CurrentMode() == CameraMode::Focus;
    if (*shown)
        position = world().stage().fromScreen(item(), m_cameraGesture->ScreenPosition());
}

void StrokingImage::lateUpdate()
{
    // Meant for a screen of screenBaseHeight and scaled to the real one: at half that height, 120
    // becomes 60.
    constexpr QPointF offset(0, 120);
    shown = ozleGesture->IsStroking;
    if (*shown) {
        const Stage &stage = world().stage();
        const QPointF scaledOffset = offset * stage.screenSize().height() / BackgroundGestureHandler::screenBaseHeight;
        position = stage.fromScreen(item(), screenTransformGesture->screenPosition() + scaledOffset);
    }
}

} // namespace quor_06_play

#include "moc_gesture_overlays.cpp"
