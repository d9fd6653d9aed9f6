/*
 * Carries a pose to the screen. It measures how far the model was moved since the last frame, lets
 * the rig step along with that movement, and then copies the rig's bones to the pose texture and
 * the scene nodes.
 */
#include "robot3d/body/puppy_body.h"

#include "robot3d/body/puppy_sculpture.h"

namespace {

constexpr float centimetres = 100;

void place(QObject *node, QVector3D position, const QQuaternion &rotation)
{
    Transform3D *transform = Transform3D::of(node);
    transform->setLocalPosition(position / centimetres);
    transform->setLocalRotation(rotation);
}

} // namespace

Stride PuppyBody::takeMovement(double seconds)
{
    const Pose now{transform()->localPosition(), transform()->localRotation()};
    // The first call compares the place with itself and so yields no movement.
    const Pose before = std::exchange(m_lastPlace, now).value_or(now);
    // Seen from the model's present heading, which is the frame that Stride::leaves expects.
    const QVector3D way = now.rotation.conjugated() * (now.position - before.position);
    const QVector3D ahead = before.rotation.conjugated() * now.rotation * Space::forward;
    // Divided by the scale, so a model at half size takes twice the stride for the same way.
    const Stride stride{QVector3D(way.x(), 0, way.z()) * centimetres / std::max(transform()->localScale().x(), 1e-3f),
                        qRadiansToDegrees(std::atan2(ahead.x(), ahead.z()))};

    // Too far for walking means a jump, for which the legs shouldn't run. In a frame of 0.02
    // seconds the limits are 6 centimetres and 22 degrees.
    const bool wasPutThere = stride.shift.length() > 2 + 200 * seconds || std::abs(stride.turn) > 10 + 600 * seconds;
    return wasPutThere ? Stride() : stride;
}

void PuppyBody::show(const PuppyPose &pose, double seconds)
{
    // Without time passing the last place is kept, so the movement counts in the next frame that
    // has a duration.
    m_rig.follow(pose, seconds > 0 ? takeMovement(seconds) : Stride(), float(seconds));
    poseTexture->show(m_rig);

    using S = PuppySkeleton;
    const S &bones = m_rig.skeleton();
    place(figure, m_rig.travel().position, m_rig.travel().rotation);
    place(head, bones.carried(S::Head, PuppySculpture::skullCentre), bones[S::Head].rotation);
    place(neck, bones[S::Neck].position, bones[S::Neck].rotation);
    place(chest, bones[S::Chest].position, bones[S::Chest].rotation);
    place(hips, bones[S::Hips].position, bones[S::Hips].rotation);
}

#include "moc_puppy_body.cpp"
