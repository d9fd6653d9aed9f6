#pragma once

#include "robot3d/body/puppy_pose.h"

#include <QQuaternion>
#include <QVector2D>

// The puppy's bones, in centimetres from the floor below its middle.
class PuppySkeleton {
public:
    enum LegPart { Upper, Lower, Pastern, Paw };
    enum Bone {
        Chest,
        Hips,
        Neck,
        Head,
        Jaw,
        Tongue,
        Tail,
        TailTip,
        FirstEar, // root and tip of each
        FirstLeg = FirstEar + 2 * 2,
        BoneCount = FirstLeg + 4 * 4,
    };

    struct Joint {
        QVector3D position;
        QQuaternion rotation;
    };

    static constexpr Bone ear(Side side) { return Bone(FirstEar + 2 * side); }
    static constexpr Bone earTip(Side side) { return Bone(ear(side) + 1); }
    static constexpr Bone leg(Leg leg, LegPart part) { return Bone(FirstLeg + 4 * leg + part); }

    // Where a bone is in the sculpted model, whose legs hang straight and in which no bone is turned.
    static QVector3D restPosition(Bone bone);
    static QVector3D standingAnkle(Leg leg);

    // Everything but ears and tail, which swing after what this puts in place.
    void poseBody(const PuppyPose &pose);
    // Angles as in the pose; the tip's come on top of the root's.
    void poseEar(Side side, QVector2D root, QVector2D tip);
    void poseTail(QVector2D root, QVector2D tip);

    const Joint &operator[](Bone bone) const { return m_joints[bone]; }
    // Where a point of the sculpted model is now, when that bone carries it.
    QVector3D carried(Bone bone, QVector3D restPoint) const;

private:
    void hang(Bone bone, Bone from, const QQuaternion &rotation);
    void poseLeg(Leg leg, const PuppyPose &pose);

    std::array<Joint, BoneCount> m_joints;
};
