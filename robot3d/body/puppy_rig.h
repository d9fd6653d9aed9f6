#pragma once

#include "robot3d/body/puppy_gait.h"
#include "robot3d/body/puppy_skeleton.h"

// Makes a living body of a pose: it breathes, steps when it is moved, and its ears and tail swing after it.
class PuppyRig {
public:
    // `moved` is how far something else has carried the puppy since the last call.
    void follow(PuppyPose pose, const Stride &moved, float seconds);

    // Where the pose has led the puppy, away from the place at which it was put. The skeleton starts from there.
    const PuppySkeleton::Joint &travel() const { return m_travel; }
    const PuppySkeleton &skeleton() const { return m_skeleton; }
    const PuppyPose &pose() const { return m_pose; }

private:
    struct Spring {
        QVector3D position;
        QVector3D velocity;

        // Returns how far it lags behind.
        QVector3D chase(QVector3D target, float seconds);
    };

    Stride travelTowards(const PuppyPose &pose, const Stride &moved, float seconds);
    void liftSlidingPaws(PuppyPose &pose, float seconds);
    void swingEar(Side side, const Stride &stride, float seconds);
    void swingTail(float seconds);

    PuppyPose m_pose;
    PuppySkeleton m_skeleton;
    PuppyGait m_gait;
    PuppySkeleton::Joint m_travel;
    float m_heading = 0;
    float m_breath = 0;
    std::array<QVector3D, 4> m_paws;
    std::array<float, 4> m_pawLifts{};
    std::array<Spring, 2> m_ears;
    Spring m_tail;
    bool m_hasBegun = false;
};
