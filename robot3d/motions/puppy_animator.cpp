/*
 * Plays pose files on a puppy's body. Each animate first carries the body toward a matched target,
 * if there is one, and then lets the base class animate; show adds up the weighted poses of all
 * layers.
 */
#include "robot3d/motions/puppy_animator.h"

#include "engine/scene/world.h"
#include "robot3d/motions/motion.h"

AnimationClipPtr PuppyAnimator::findClip(const QString &name) const
{
    return Motion::named(name);
}

void PuppyAnimator::matchTarget(const Pose &target, double startNormalizedTime, double targetNormalizedTime)
{
    m_match = {target, state().name, startNormalizedTime, targetNormalizedTime};
}

void PuppyAnimator::animate()
{
    m_unshownSeconds = world().clock().delta();
    if (m_match)
        approachTarget(m_unshownSeconds);
    Animator::animate();
}

void PuppyAnimator::approachTarget(double seconds)
{
    const AnimatorStateInfo now = state();
    // The match ends by itself when another state plays or its stretch is over. A length of 0 must
    // not get to the division below.
    if (now.name != m_match->state || now.normalizedTime >= m_match->end || now.length <= 0) {
        m_match.reset();
        return;
    }
    const double from = std::max(now.normalizedTime, m_match->start);
    const double to = now.normalizedTime + seconds / now.length;
    if (to <= from)
        return;
    // This is a share of the way that is left, so a moving target is still met: from 0.25 to 0.5,
    // a step of 0.05 covers 0.2 of it, the next 0.25, and the last one all.
    const float share = to >= m_match->end ? 1 : (to - from) / (m_match->end - from);

    Transform3D *root = body->transform();
    QVector3D way = m_match->target.position - root->position();
    way.setY(0);
    root->setPose(
        {root->position() + way * share, QQuaternion::slerp(root->rotation(), m_match->target.rotation, share)});
}

void PuppyAnimator::show()
{
    PuppyPose pose;
    for (int layer = 0; layer < int(machine().graph().layers.size()); ++layer) {
        for (const ClipSample &sample : machine().samples(layer)) {
            if (const auto *motion = dynamic_cast<const Motion *>(sample.clip.get()))
                pose.add(motion->poseAt(sample.time), float(sample.weight));
        }
    }
    // Taking the seconds out leaves 0, so a second show before the next animate doesn't count them
    // twice.
    body->show(pose, std::exchange(m_unshownSeconds, 0));
}

#include "moc_puppy_animator.cpp"
