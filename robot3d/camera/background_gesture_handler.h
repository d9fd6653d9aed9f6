#pragma once

#include "engine3d/touch/gesture.h"

namespace quor_06_play {

class OZLEGesture;

enum class GestureState { None, Translation, Rotation, Scaling };

// Tells what the fingers do on the room's background. It stands beside a TapGesture and a ScreenTransformGesture, on
// the object that a TouchLayer has as its `background`.
class BackgroundGestureHandler : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    static constexpr float screenBaseHeight = 1440;

    // Until then, drags carry no movement.
    void Init();

    ScreenTransformGesture *screenTransformGesture() const;
    GestureState State() const { return m_state; }
    int TouchCount() const { return screenTransformGesture()->touchCount(); }
    QPointF ScreenPosition() const { return screenTransformGesture()->screenPosition(); }
    bool IsTranslating() const { return m_state == GestureState::Translation && !m_isMaskedTranslation; }

signals:
    void OnTapped(float screenX, float screenY);
    // One finger, in pixels of a screen 1440 high. Not while the robot is being stroked.
    void OnTranslate(float dx, float dy);
    // Two fingers do the one of these that they began with, of those that somebody listens to.
    void OnScale(float scaleDelta);
    void OnRotate(float degrees);

protected:
    void awake() override;
    void switched(bool on) override;

private:
    void onTransformed();
    void onOneFingerMoved();
    void onTwoFingersMoved();
    void onCompleted();

    QPointer<OZLEGesture> m_ozleGesture;
    GestureState m_state = GestureState::None;
    bool m_isInitialized = false;
    bool m_isMaskedTranslation = false;
};

} // namespace quor_06_play
