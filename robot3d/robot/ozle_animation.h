#pragma once

#include "engine/animation/animator.h"
#include "robot3d/robot/ozle_animation_mode.h"

#include <map>

namespace quor_06_play {

struct AnimationStatus {
    OZLEAnimationMode mode = OZLEAnimationMode::None;
    // One name; or two, for a male and a female robot.
    QStringList trigger;
    bool isLocked = false;

    QString GetTrigger() const;
};

// Pairs of a placeholder's name and the clip that takes its place.
using AnimationClipOverrides = QList<std::pair<QString, AnimationClipPtr>>;

// The way to the robot's body animation. It stands beside the Animator.
class OZLEAnimation : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    OZLEAnimation();

    bool ShouldPlaySpecialAnimation = false;

    // Whether locked or not.
    void SetTrigger(OZLEAnimationMode mode);
    // Those that exist and aren't locked. Every visit starts with the same ones locked.
    QList<OZLEAnimationMode> FilterAvailableAnimations(QList<OZLEAnimationMode> modes) const;
    void LockAnimation(OZLEAnimationMode mode) { setLocked(mode, true); }
    void UnlockAnimation(OZLEAnimationMode mode) { setLocked(mode, false); }

    // Metres and radians a second.
    void SetSpeed(float value);
    void SetAngularSpeed(float value);

    // An event's clips, of which the first ten are played one after another.
    AnimationClipOverrides CreateSpecialAnimationOverrides(const QList<AnimationClipPtr> &clips) const;
    void ApplySpecialAnimationOverrides(const AnimationClipOverrides &overrides);
    void SetTrigger_SpecialAnimations();

    void SetTrigger_DigdigResult(bool success);
    QString GetCurrentAnimationName(int layerIndex) const;

private:
    Animator *animator() const;
    AnimationStatus *statusOf(OZLEAnimationMode mode);
    void setLocked(OZLEAnimationMode mode, bool locked);

    std::map<OZLEAnimationMode, AnimationStatus> m_animationStatusMap;
    QString m_lastTrigger;
    int m_currentSpecialAnimationsCount = 0;
};

} // namespace quor_06_play
