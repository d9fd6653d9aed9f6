/*
 * Lets one tap at a time through to the robot's controller and counts it as answered only when the
 * robot has stopped animating; taps in between are dropped, not queued.
 */
#include "home/robot/ozle_gesture_home.h"

#include "engine/scene/scene_tree.h"
#include "engine3d/touch/gesture.h"

using quor_06_play::CameraMode;

void OZLEGesture_home::awake()
{
    connect(SceneTree::get<TapGesture>(object()), &TapGesture::tapped, this, [this] {
        if (isEnabled() && m_takesTaps && !m_answering.isRunning())
            m_answering = run(FocusAndPlayAnimation());
    });
}

Task<> OZLEGesture_home::FocusAndPlayAnimation()
{
    if (cameraManager->CurrentMode() == CameraMode::RandomAnimation) {
        cameraManager->SetMoveToRegularPositionReferenceTransform(centerCameraTransform);
        cameraManager->SetCurrentMode(CameraMode::MoveToRegularPosition);
        // Focus would replace the move at once without this wait, so here the reaction starts
        // about a second after the tap.
        co_await seconds(1);
        cameraManager->SetCurrentMode(CameraMode::Focus);
    }
    ozleController->OnTapped();
    co_await until([this] { return !ozleController->IsAnimating(); });
}

#include "moc_ozle_gesture_home.cpp"
