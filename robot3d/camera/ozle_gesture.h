#pragma once

#include "engine3d/touch/gesture.h"
#include "robot3d/camera/camera_manager.h"
#include "robot3d/robot/ozle_effect.h"

namespace quor_06_play {

// Taps and strokes on the robot. It stands beside a TapGesture and a ScreenTransformGesture.
class OZLEGesture : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(quor_06_play::CameraManager, cameraManager)
    SCENE_REF(quor_06_play::OZLEEffect, ozleEffect)
    SCENE_FIELD(bool, isGesturesReadyDefault, false)
    Q_PROPERTY(bool isTransformGestureEnabled MEMBER IsTransformGestureEnabled)

public:
    // The last tap that no state has taken yet.
    std::optional<RaycastHit> tapEventCache;
    bool IsStroking = false;
    bool IsTransformGestureEnabled = true;

    // Touches count from the end of the robot's greeting on.
    bool IsGesturesReady() const { return isGesturesReadyDefault || m_isGesturesReady; }
    void SetGesturesReady() { m_isGesturesReady = true; }
    bool IsTappedCache() const { return tapEventCache.has_value(); }
    void ClearTapEventCache() { tapEventCache.reset(); }
    void DisableStrokingGesture() { IsStroking = IsTransformGestureEnabled = false; }
    void EnableStrokingGesture() { IsTransformGestureEnabled = true; }

protected:
    void awake() override;
    void switched(bool on) override;
    void start() override;

private:
    bool isTouchable() const;
    void onTapped();
    void onDragStarted();

    QPointer<TapGesture> m_tapGesture;
    QPointer<ScreenTransformGesture> m_screenTransformGesture;
    bool m_isGesturesReady = false;
};

} // namespace quor_06_play
