#pragma once

#include "engine/animation/animator.h"
#include "robot3d/body/puppy_body.h"

// The animator of a PuppyModel: its clips are pose files, and its layers add up.
class PuppyAnimator : public Animator {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(PuppyBody, body)

public:
    using Animator::Animator;

    // Carries the puppy over the floor to a place and heading in the world, during that stretch of the state that
    // now plays. It may be called every frame with a target that moves.
    void matchTarget(const Pose &target, double startNormalizedTime, double targetNormalizedTime);

protected:
    void animate() override;
    AnimationClipPtr findClip(const QString &name) const override;
    void show() override;

private:
    struct Match {
        Pose target;
        QString state;
        double start;
        double end;
    };

    void approachTarget(double seconds);

    std::optional<Match> m_match;
    double m_unshownSeconds = 0;
};
