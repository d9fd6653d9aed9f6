/*
 * Turns a pose into a moving skeleton, one frame at a time. follow() first leads the puppy towards
 * the pose's travel at a limited speed, then gives the resulting stride to the gait, adds breath
 * and poses the body. Ears and tail come last, because they read the stored pose and the ears also
 * need the head's new place. Springs, paw lifts and heading carry over between calls, so each call
 * continues from the one before.
 */
#include "robot3d/body/puppy_rig.h"

#include <QtMath>
#include <algorithm>

namespace {

// A motion that is cut short far from home doesn't snap back: the puppy runs there.
constexpr float topSpeed = 85;
// Degrees per second: at 60 frames a second, at most 9 in a frame.
constexpr float topTurnRate = 540;
constexpr float breathSeconds = 3.2f;

} // namespace

// The velocity is updated before the position, in short steps, to keep this stiff spring from
// blowing up.
QVector3D PuppyRig::Spring::chase(QVector3D target, float seconds)
{
    constexpr float stiffness = 330;
    constexpr float damping = 13;
    constexpr float longestStep = 0.02f;
    constexpr float longestLag = 4;

    // A frame of 0.05 s becomes three steps of 0.0167 s. Beyond 0.08 s the spring stops gaining
    // time, and at zero seconds it takes one step that moves nothing.
    const int steps = std::clamp(int(std::ceil(seconds / longestStep)), 1, 4);
    const float step = std::min(seconds / steps, longestStep);
    for (int i = 0; i < steps; ++i) {
        velocity += ((target - position) * stiffness - velocity * damping) * step;
        position += velocity * step;
    }
    if (const QVector3D lag = position - target; lag.length() > longestLag)
        position = target + lag.normalized() * longestLag;
    return position - target;
}

void PuppyRig::follow(PuppyPose pose, const Stride &moved, float seconds)
{
    const Stride stride = travelTowards(pose, moved, seconds);
    liftSlidingPaws(pose, seconds);
    m_gait.walk(pose, stride, seconds);

    m_breath = std::fmod(m_breath + seconds / breathSeconds, 1.f);
    const float breath = std::sin(m_breath * 2 * float(M_PI));
    // Breath swings between -1 and 1, so the body sinks by up to 0.16 cm and doesn't rise above
    // the pose.
    pose[PuppyPose::Body + 1] += 0.08f * (breath - 1);
    pose[PuppyPose::Neck] -= 1.2f * breath;

    m_pose = pose;
    m_skeleton.poseBody(pose);
    for (Side side : bothSides)
        swingEar(side, stride, seconds);
    swingTail(seconds);
    m_hasBegun = true;
}

// Returns the whole of this frame's movement: what was done to the puppy and what it did itself.
Stride PuppyRig::travelTowards(const PuppyPose &pose, const Stride &moved, float seconds)
{
    // The old place as seen after the outside movement, so that the difference at the end holds
    // both movements.
    const QVector3D before = moved.leaves(m_travel.position);
    const QVector3D way = QVector3D(pose[PuppyPose::Travel], 0, pose[PuppyPose::Travel + 1]) - m_travel.position;
    const float furthest = topSpeed * seconds;
    m_travel.position += way.length() > furthest ? way.normalized() * furthest : way;

    // Takes the shorter way round: from 170 to -170 is a turn of 20, not of -340.
    const float wanted = std::remainder(pose[PuppyPose::Travel + 2] - m_heading, 360.f);
    const float turn = std::clamp(wanted, -topTurnRate * seconds, topTurnRate * seconds);
    m_heading = std::remainder(m_heading + turn, 360.f);
    m_travel.rotation = QQuaternion::fromEulerAngles(0, m_heading, 0);
    return {m_travel.rotation.conjugated() * (m_travel.position - before), moved.turn + turn};
}

// A paw that changes its place between two poses steps there.
void PuppyRig::liftSlidingPaws(PuppyPose &pose, float seconds)
{
    for (Leg leg : allLegs) {
        const int paw = PuppyPose::paw(leg);
        // Without time there is no speed to divide out, so the lifts stay as they were.
        if (seconds > 0) {
            const QVector3D place(pose[paw], 0, pose[paw + 2]);
            // The first pose has no predecessor, and a paw's distance from zero must not count as
            // a slide.
            const float speed = m_hasBegun ? (place - m_paws[leg]).length() / seconds : 0;
            // The lift grows to 0.7 cm, reached at 10 cm/s, and eases in and out instead of
            // jumping.
            m_pawLifts[leg] += (std::min(0.07f * speed, 0.7f) - m_pawLifts[leg]) * std::min(25 * seconds, 1.f);
            m_paws[leg] = place;
        }
        // A paw that the pose already holds higher isn't lifted further.
        pose[paw + 1] = std::max(pose[paw + 1], m_pawLifts[leg]);
    }
}

void PuppyRig::swingEar(Side side, const Stride &stride, float seconds)
{
    const QQuaternion toHead = m_skeleton[PuppySkeleton::Head].rotation.conjugated();
    const QVector3D tip = m_skeleton.carried(PuppySkeleton::Head, {9 * outward(side), 20, 8});
    Spring &spring = m_ears[side];
    // The tip stays behind in the world while the puppy moves, which is what makes the ear trail.
    // At first it starts at rest, without lag.
    spring.position = m_hasBegun ? stride.leaves(spring.position) : tip;
    const QVector3D lag = toHead * spring.chase(tip, seconds);
    // Straight down as the head sees it, so a tilted head lets its ears sag.
    const QVector3D hanging = toHead * QVector3D(0, -1, 0);

    const QVector2D swing(9 * lag.x() * outward(side) + 16 * lag.y() + 2 * std::abs(lag.z()), 8 * lag.z());
    const QVector2D sag(42 * hanging.x() * outward(side), 38 * hanging.z());
    const int ear = PuppyPose::ear(side);
    const QVector2D held(m_pose[ear], m_pose[ear + 1]);
    QVector2D root = 0.75f * held + sag + 0.6f * swing;
    QVector2D end = 0.25f * held + 0.7f * swing;
    // The cheek is in the way.
    root.setX(std::max(root.x(), -4.f));
    // The further the root stands out, the further the end may fold back: with the root at 10 the
    // end may reach -16.
    end.setX(std::max(end.x(), -6 - std::max(root.x(), 0.f)));
    m_skeleton.poseEar(side, root, end);
}

void PuppyRig::swingTail(float seconds)
{
    // The spring limits its lag to 4 units, which this makes 48 degrees.
    constexpr float degreesPerUnit = 12;
    const QVector2D held(m_pose[PuppyPose::Tail], m_pose[PuppyPose::Tail + 1]);
    const QVector3D lag = m_tail.chase(QVector3D(held) / degreesPerUnit, seconds) * degreesPerUnit;
    m_skeleton.poseTail(0.8f * held, 0.3f * held + 0.45f * lag.toVector2D());
}
