/*
 * Turns raw tap and drag events into the camera's translate, scale and rotate signals. A small
 * state decides what a drag means: it is set when the fingers go down, may change once to scaling
 * or rotation, and is cleared on completion. Stroking the robot takes precedence over a one-finger
 * drag, and a second finger takes precedence over stroking.
 */
#include "robot3d/camera/background_gesture_handler.h"

#include "engine/scene/stage.h"
#include "engine/scene/world.h"
#include "robot3d/camera/ozle_gesture.h"

#include <QMetaMethod>

namespace quor_06_play {

void BackgroundGestureHandler::Init()
{
    m_isInitialized = true;
    m_ozleGesture = world().findByType<OZLEGesture>();
}

ScreenTransformGesture *BackgroundGestureHandler::screenTransformGesture() const
{
    return SceneTree::get<ScreenTransformGesture>(object());
}

void BackgroundGestureHandler::awake()
{
    const auto *tap = SceneTree::get<TapGesture>(object());
    connect(tap, &TapGesture::tapped, this, [this, tap] {
        if (isEnabled())
            emit OnTapped(float(tap->screenPosition().x()), float(tap->screenPosition().y()));
    });
    const ScreenTransformGesture *drag = screenTransformGesture();
    // A drag that begins with several fingers, or while this is off, starts without a meaning, so
    // one finger alone can't translate later in it.
    connect(drag, &ScreenTransformGesture::started, this,
            [this] { m_state = isEnabled() && TouchCount() == 1 ? GestureState::Translation : GestureState::None; });
    connect(drag, &ScreenTransformGesture::transformed, this, &BackgroundGestureHandler::onTransformed);
    connect(drag, &ScreenTransformGesture::completed, this, &BackgroundGestureHandler::onCompleted);
}

// Switching off ends the gesture as lifting the fingers would, so stroking isn't left disabled.
void BackgroundGestureHandler::switched(bool on)
{
    if (!on)
        onCompleted();
}

void BackgroundGestureHandler::onTransformed()
{
    if (!isEnabled())
        return;
    // The finger count is tested before the state. A finger left over after a pinch doesn't
    // translate, because the state is then still Scaling.
    if (TouchCount() >= 2)
        onTwoFingersMoved();
    else if (m_state == GestureState::Translation)
        onOneFingerMoved();
}

void BackgroundGestureHandler::onOneFingerMoved()
{
    if (m_ozleGesture && m_ozleGesture->IsStroking) {
        // The drag remains Translation but IsTranslating denies it, even if the stroking stops
        // before the fingers lift.
        m_isMaskedTranslation = true;
        return;
    }
    // On a screen 720 high, 10 pixels count as 20. Before Init the factor is 0, so the signal
    // still goes out, with no movement.
    const double screenSizeFactor = m_isInitialized ? screenBaseHeight / world().stage().screenSize().height() : 0;
    const QPointF delta = screenTransformGesture()->deltaPosition() * screenSizeFactor;
    emit OnTranslate(float(delta.x()), float(delta.y()));
}

void BackgroundGestureHandler::onTwoFingersMoved()
{
    if (m_ozleGesture) {
        m_ozleGesture->DisableStrokingGesture();
        m_isMaskedTranslation = false;
    }

    const float scale = screenTransformGesture()->deltaScale();
    const float rotation = screenTransformGesture()->deltaRotation();
    // Once scaling or rotation is chosen, it holds until completion. Scale is tested first and
    // wins if both pass: 1.02 is enough, 1.005 is not.
    if (m_state == GestureState::None || m_state == GestureState::Translation) {
        const auto isHeard = [this](auto signal) { return isSignalConnected(QMetaMethod::fromSignal(signal)); };
        if (isHeard(&BackgroundGestureHandler::OnScale) && (scale < 0.99f || scale > 1.01f))
            m_state = GestureState::Scaling;
        else if (isHeard(&BackgroundGestureHandler::OnRotate) && std::abs(rotation) > 1)
            m_state = GestureState::Rotation;
    }
    // The movement that settles the choice is reported as well.
    if (m_state == GestureState::Scaling)
        emit OnScale(scale);
    else if (m_state == GestureState::Rotation)
        emit OnRotate(rotation);
}

void BackgroundGestureHandler::onCompleted()
{
    if (m_ozleGesture)
        m_ozleGesture->EnableStrokingGesture();
    m_isMaskedTranslation = false;
    m_state = GestureState::None;
}

} // namespace quor_06_play

#include "moc_background_gesture_handler.cpp"
