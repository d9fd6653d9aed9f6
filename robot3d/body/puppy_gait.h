#pragma once

#include "robot3d/body/puppy_pose.h"

// How far the puppy has moved in one frame, as it sees it: centimetres, and degrees to the right.
struct Stride {
    QVector3D shift;
    float turn = 0;

    // Where a point that stayed behind on the floor is now.
    QVector3D leaves(QVector3D point) const;
};

// Finds the steps for any movement: a paw on the floor stays where it is while the body moves over it, and swings
// ahead in its turn. The walk becomes a trot and then a gallop with speed.
class PuppyGait {
public:
    // Adds the steps, and the body's bounce, to the pose.
    void walk(PuppyPose &pose, const Stride &stride, float seconds);

private:
    struct Foot {
        QVector3D offset; // from where the pose wants it
        QVector3D takeOff;
        bool isSwinging = false;
    };

    QVector3D speedAt(Leg leg) const;

    std::array<Foot, 4> m_feet;
    QVector3D m_velocity;
    float m_turnRate = 0;
    float m_phase = 0;
};
