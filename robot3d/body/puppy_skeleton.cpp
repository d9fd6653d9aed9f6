/*
 * Works out where each bone is and how it is turned from the channels of a pose. Positions pass
 * from parent to child: a bone's rest point is moved by its parent's joint, while rotations are
 * stored relative to the model, not the parent. So a parent has to be placed first, and poseBody
 * has to run before poseEar and poseTail, which read the head and the hips. Legs go the other way:
 * the ankle is chosen first and the joints above it are solved to reach it.
 */
#include "robot3d/body/puppy_skeleton.h"

#include <QtMath>
#include <algorithm>

namespace {

using Bone = PuppySkeleton::Bone;

// Lengths run from joint to joint, and `ankle` is where the paw joint stands, which differs from
// the straight-legged rest pose.
struct LegBuild {
    QVector3D root; // of the right leg
    float upper;
    float lower;
    float pastern;
    QVector3D ankle;
};

constexpr float ankleHeight = 2.2f;
// With no pastern length, the front leg's Pastern and Paw joints fall on the same point.
constexpr LegBuild frontLeg{{3.7f, 11, 4}, 4.6f, 4.45f, 0, {3.7f, ankleHeight, 4.2f}};
constexpr LegBuild hindLeg{{3.7f, 11.4f, -5.8f}, 4.4f, 3.5f, 2.4f, {4.1f, ankleHeight, -6.6f}};
constexpr QVector3D down(0, -1, 0);

constexpr const LegBuild &buildOf(Leg leg)
{
    return isHind(leg) ? hindLeg : frontLeg;
}

constexpr QVector3D onSide(Side side, QVector3D point)
{
    return {point.x() * outward(side), point.y(), point.z()};
}

// Each leg joint is measured from the one above, so the order matters: the hind leg goes down from
// 11.4 to 7, 3.5 and 1.1.
constexpr auto restPositions = [] {
    using S = PuppySkeleton;
    std::array<QVector3D, S::BoneCount> rest;
    rest[S::Chest] = rest[S::Hips] = {0, 12, -0.5f};
    rest[S::Neck] = {0, 14, 4.6f};
    rest[S::Head] = {0, 18.6f, 7};
    rest[S::Jaw] = rest[S::Tongue] = {0, 19, 10.5f};
    rest[S::Tail] = {0, 14.2f, -8.6f};
    rest[S::TailTip] = {0, 17.4f, -11};
    for (Side side : bothSides) {
        rest[S::ear(side)] = onSide(side, {5.6f, 27, 7.8f});
        rest[S::earTip(side)] = onSide(side, {8.4f, 23.8f, 7.8f});
    }
    for (Leg leg : allLegs) {
        const LegBuild &build = buildOf(leg);
        rest[S::leg(leg, S::Upper)] = onSide(sideOf(leg), build.root);
        rest[S::leg(leg, S::Lower)] = rest[S::leg(leg, S::Upper)] + down * build.upper;
        rest[S::leg(leg, S::Pastern)] = rest[S::leg(leg, S::Lower)] + down * build.lower;
        rest[S::leg(leg, S::Paw)] = rest[S::leg(leg, S::Pastern)] + down * build.pastern;
    }
    return rest;
}();

QQuaternion turned(float pitch, float yaw = 0, float roll = 0)
{
    return QQuaternion::fromEulerAngles(pitch, yaw, roll);
}

// Turns a bone that hangs straight down so that it points along `direction`, without twisting it.
QQuaternion pointing(QVector3D direction, QVector3D right)
{
    // The bone's own y axis points back up it, hence the minus. A direction that is zero or
    // parallel to `right` leaves no plane to build axes in, and gives no rotation.
    const QVector3D y = -direction.normalized();
    const QVector3D z = QVector3D::crossProduct(right, y).normalized();
    return z.isNull() ? QQuaternion() : QQuaternion::fromAxes(QVector3D::crossProduct(y, z), y, z);
}

} // namespace

QVector3D PuppySkeleton::restPosition(Bone bone)
{
    return restPositions[bone];
}

QVector3D PuppySkeleton::standingAnkle(Leg leg)
{
    return onSide(sideOf(leg), buildOf(leg).ankle);
}

QVector3D PuppySkeleton::carried(Bone bone, QVector3D restPoint) const
{
    return m_joints[bone].position + m_joints[bone].rotation * (restPoint - restPositions[bone]);
}

void PuppySkeleton::hang(Bone bone, Bone from, const QQuaternion &rotation)
{
    // The rotation replaces the old one and is not combined with the parent's, so callers multiply
    // that in themselves.
    m_joints[bone] = {carried(from, restPositions[bone]), rotation};
}

void PuppySkeleton::poseBody(const PuppyPose &pose)
{
    using P = PuppyPose;
    const QQuaternion chest = QQuaternion::fromEulerAngles(pose.vector(P::Tilt));
    // The head's angles are not multiplied by the chest's, so it keeps its bearing while the body
    // tilts.
    const QQuaternion head = QQuaternion::fromEulerAngles(pose.vector(P::Head));
    m_joints[Chest] = {restPositions[Chest] + pose.vector(P::Body), chest};
    hang(Hips, Chest, chest * QQuaternion::fromEulerAngles(pose.vector(P::Hips)));

    // A sitting dog's neck stays upright: it follows the chest's pitch only a little.
    const float neckPitch = pose[P::Neck] - 0.7f * pose[P::Tilt];
    // With a chest pitch of -40 and no neck angle, the neck gets +28 and ends at -12.
    hang(Neck, Chest, chest * turned(neckPitch, pose[P::Neck + 1] + 0.25f * (pose[P::Head + 1] - pose[P::Tilt + 1])));
    // On its hind legs it stretches the neck, or the chest would cover the front of its collar.
    const float stretch = 0.05f * std::max(0.f, -pose[P::Tilt] - 40);
    // This has to precede hanging the head, which takes its place from the neck. A tilt of -60
    // stretches it by 1 cm.
    m_joints[Neck].position +=
        m_joints[Neck].rotation * (restPositions[Head] - restPositions[Neck]).normalized() * stretch;
    hang(Head, Neck, head);

    const float tongue = std::clamp(pose[P::Mouth + 1], 0.f, 1.f);
    // A tongue that is fully out holds the jaw at least 0.35 open, about 9.5 degrees. The tongue
    // is clamped first so that this lower limit can't pass the upper one.
    const float open = std::clamp(pose[P::Mouth], 0.35f * tongue, 1.f);
    hang(Jaw, Head, head * turned(27 * open));
    hang(Tongue, Jaw, m_joints[Jaw].rotation * turned(-3 * tongue));
    m_joints[Tongue].position += m_joints[Jaw].rotation * QVector3D(0, 0.35f * tongue, 2.1f * tongue);

    // The legs come last because their roots ride on the chest and hips.
    for (Leg leg : allLegs)
        poseLeg(leg, pose);
}

void PuppySkeleton::poseLeg(Leg which, const PuppyPose &pose)
{
    const LegBuild &build = buildOf(which);
    const Bone trunk = isHind(which) ? Hips : Chest;
    const int channel = PuppyPose::paw(which);
    // At 0 the paw keeps its place on the floor whatever the trunk does; at 1 it moves and turns
    // with the trunk.
    const float carry = std::clamp(pose[channel + 4], 0.f, 1.f);
    const QVector3D root = carried(trunk, restPositions[leg(which, Upper)]);
    const QVector3D right = m_joints[trunk].rotation * QVector3D(1, 0, 0);
    const QQuaternion footing = QQuaternion::nlerp({}, m_joints[trunk].rotation, carry);

    QVector3D ankle = standingAnkle(which) + onSide(sideOf(which), pose.vector(channel));
    ankle += (carried(trunk, ankle) - ankle) * carry;
    // This comes after the blend, so a tilted trunk can't pull the target below standing height.
    ankle.setY(std::max(ankle.y(), ankleHeight));

    // The lower the hips, the flatter the hock lies, as when a dog sits down.
    const QVector3D fromAnkle = footing.conjugated() * (root - ankle);
    // It is 0 from a distance of 8.8 up and 1 from 4.8 down. A standing hind leg measures about
    // 9.2, so its pastern gets only the lean of 5 degrees less 20, which is -15.
    const float crouch = std::clamp((8.8f - fromAnkle.length()) / 4, 0.f, 1.f);
    const float lean = qRadiansToDegrees(std::atan2(fromAnkle.z(), std::max(fromAnkle.y(), 3.f)));
    const QQuaternion pastern = footing * turned(std::max(lean - 20 - 50 * crouch, -88.f));
    // The pastern is taken off the target, so that the two upper bones end where it begins and the
    // paw lands on the ankle.
    const QVector3D wanted = ankle - pastern * down * build.pastern - root;

    // Knees bend forward and elbows back.
    const float reach = std::clamp(wanted.length(), 1.5f, build.upper + build.lower - 0.01f);
    const QVector3D along = wanted.normalized();
    // The law of cosines gives the joint's place along the line from root to end. A front leg
    // standing at rest reaches 8.8, which puts the elbow 4.48 along and 1.05 aside.
    const float toJoint = (reach * reach + build.upper * build.upper - build.lower * build.lower) / (2 * reach);
    const float aside = std::sqrt(std::max(0.f, build.upper * build.upper - toJoint * toJoint));
    const QVector3D bend = QVector3D::crossProduct(along, right).normalized() * (isHind(which) ? 1 : -1);
    const QVector3D joint = root + along * toJoint + bend * aside;
    const QVector3D end = root + along * reach;

    m_joints[leg(which, Upper)] = {root, pointing(joint - root, right)};
    m_joints[leg(which, Lower)] = {joint, pointing(end - joint, right)};
    m_joints[leg(which, Pastern)] = {end, pastern};
    // The paw turns from the footing and not from the pastern, so the sole doesn't tip when the
    // hock folds.
    hang(leg(which, Paw), leg(which, Pastern), footing * turned(pose[channel + 3]));
}

void PuppySkeleton::poseEar(Side side, QVector2D root, QVector2D tip)
{
    const auto swung = [side](QVector2D by) { return turned(-by.y(), 0, by.x() * outward(side)); };
    // The ear is hung before its tip, whose rotation builds on the ear's new one. Only the roll is
    // mirrored, so equal values move both ears symmetrically.
    hang(ear(side), Head, m_joints[Head].rotation * swung(root));
    hang(earTip(side), ear(side), m_joints[ear(side)].rotation * swung(tip));
}

void PuppySkeleton::poseTail(QVector2D root, QVector2D tip)
{
    // It swings about an axis that leans forward, so that a raised tail wags as widely as a level one.
    const auto swung = [](QVector2D by) {
        return turned(by.x()) * QQuaternion::fromAxisAndAngle({0, 0.6f, 0.8f}, -by.y());
    };
    hang(Tail, Hips, m_joints[Hips].rotation * swung(root));
    hang(TailTip, Tail, m_joints[Tail].rotation * swung(tip));
}
