/*
 * Turns the body's movement into steps. Speed and turn rate are smoothed first, and they set the
 * rhythm and the blend from trot to gallop. One shared phase then tells each leg whether it swings
 * to its next landing place or stays put on the ground while the body passes over it. The results
 * are added to the pose, so walking mixes with whatever the pose already holds, and the bounce and
 * the lean into curves come last.
 */
#include "robot3d/body/puppy_gait.h"

#include "robot3d/body/puppy_skeleton.h"
#include "robot3d/body/smooth_step.h"

#include <QtMath>
#include <algorithm>

namespace {

constexpr float longestOffset = 5; // what a leg can reach; beyond it the paw slips
constexpr float fullTurn = 2 * M_PI;

// When each leg has its turn, in the order of `Leg`.
constexpr std::array trot{0.f, 0.5f, 0.56f, 0.06f};
constexpr std::array gallop{0.f, 0.18f, 0.56f, 0.68f};

// The body's bounce, by the angle that the steps have come round to.
void sway(PuppyPose &pose, float angle, float trotting, float galloping)
{
    // Twice the angle gives two bounces a round, one for each pair of legs; the gallop below has
    // one.
    pose[PuppyPose::Body + 1] += trotting * (0.22f * std::sin(2 * angle - 1.2f) - 0.75f);
    pose[PuppyPose::Tilt + 2] += trotting * 2.5f * std::sin(angle);
    pose[PuppyPose::Hips + 1] += trotting * 5 * std::cos(angle);
    pose[PuppyPose::Head] += trotting * 1.5f * std::sin(2 * angle);
    pose[PuppyPose::Body + 1] += galloping * (0.45f * std::sin(angle + 0.9f) - 1.1f);
    pose[PuppyPose::Tilt] -= galloping * 7 * std::sin(angle - 0.7f);
    pose[PuppyPose::Head] -= galloping * 3 * std::sin(angle - 1.5f);
}

// Head first.
void bendIntoCurve(PuppyPose &pose, float turnRate)
{
    // A turn of 120 degrees a second gives a curve of 1, and from 180 on it stays at 1.5, which
    // turns the head by 27.
    const float curve = std::clamp(turnRate / 120, -1.5f, 1.5f);
    pose[PuppyPose::Head + 1] += 18 * curve;
    pose[PuppyPose::Tilt + 1] += 5 * curve;
    pose[PuppyPose::Hips + 1] -= 12 * curve;
}

} // namespace

// Tells where a point that stays on the ground lies for the body after this stride. With a turn of
// 90 and no shift, (0, 0, 1) is found at (-1, 0, 0). The shift is taken off after the turn because
// it is measured in the new heading.
QVector3D Stride::leaves(QVector3D point) const
{
    const float sine = std::sin(qDegreesToRadians(turn));
    const float cosine = std::cos(qDegreesToRadians(turn));
    return QVector3D(point.x() * cosine - point.z() * sine, point.y(), point.x() * sine + point.z() * cosine) - shift;
}

QVector3D PuppyGait::speedAt(Leg leg) const
{
    const QVector3D ankle = PuppySkeleton::standingAnkle(leg);
    // Turning adds a speed that grows with the distance from the middle, so the outer legs take
    // longer steps in a curve.
    return m_velocity + QVector3D(ankle.z(), 0, -ankle.x()) * qDegreesToRadians(m_turnRate);
}

void PuppyGait::walk(PuppyPose &pose, const Stride &stride, float seconds)
{
    if (seconds > 0) {
        // The exponential makes the smoothing independent of the frame rate: about 18 percent of
        // the gap closes in a sixtieth of a second.
        const float catchUp = 1 - std::exp(-12 * seconds);
        m_velocity += (stride.shift / seconds - m_velocity) * catchUp;
        m_turnRate += (stride.turn / seconds - m_turnRate) * catchUp;
    }
    // Turning on the spot counts as speed too, so the legs step there as well.
    const float speed = m_velocity.length() + 0.1f * std::abs(m_turnRate);
    const float galloping = smoothStep(speed, 55, 78);
    const float stepsASecond = 2.2f + 2.0f * smoothStep(speed, -10, 85);
    const float swingShare = 0.42f + 0.22f * smoothStep(speed, 15, 80);
    m_phase = std::fmod(m_phase + stepsASecond * seconds, 1.f);

    for (Leg leg : allLegs) {
        Foot &foot = m_feet[leg];
        const int paw = PuppyPose::paw(leg);
        // Below 1 the leg is in the air. At phase 0.6, a leg whose turn starts at 0.5 with a swing
        // share of 0.42 is at 0.24, about a quarter of its swing. Adding 1 keeps the remainder
        // from going negative.
        const float swing = std::fmod(m_phase + 1 - std::lerp(trot[leg], gallop[leg], galloping), 1.f) / swingShare;
        const bool wasSwinging = std::exchange(foot.isSwinging, swing < 1);
        // Lands ahead by half the way covered while on the ground: at a speed of 20 and 0.2
        // seconds of contact it lands 2 ahead and lifts off about 2 behind.
        const QVector3D landing = speedAt(leg) * (1 - swingShare) / stepsASecond / 2;
        if (foot.isSwinging) {
            // Noted once at the start of the swing, as the offset itself changes from then on.
            if (!wasSwinging)
                foot.takeOff = foot.offset;
            foot.offset = foot.takeOff + (landing - foot.takeOff) * smoothStep(swing);
            // Steps shorter than 3 are lifted less, and a standing robot, whose paws have nowhere
            // to go, doesn't lift them at all.
            const float size = std::min((landing - foot.takeOff).length() / 3, 1.f);
            const float arc = std::sin(swing * float(M_PI)) * size;
            pose[paw + 1] += arc * (1.3f + speed * 0.016f);
            pose[paw + 3] += arc * (1 - swing) * (isHind(leg) ? 45 : 70);
        } else {
            const QVector3D ankle = PuppySkeleton::standingAnkle(leg);
            // Moves the paw back by the body's own stride, so that it stays fixed on the ground
            // instead of sliding.
            foot.offset = stride.leaves(ankle + foot.offset) - ankle;
        }
        if (foot.offset.length() > longestOffset)
            foot.offset = foot.offset.normalized() * longestOffset;
        // The pose counts sideways as outward, so the sign depends on the leg's side.
        pose[paw] += foot.offset.x() * outward(sideOf(leg));
        pose[paw + 2] += foot.offset.z();
    }

    // The trot's bounce fades in from standstill and gives way as the gallop takes over, so the
    // two are never both at full strength.
    sway(pose, m_phase * fullTurn, smoothStep(speed, 0, 25) * (1 - galloping), galloping);
    bendIntoCurve(pose, m_turnRate);
}
