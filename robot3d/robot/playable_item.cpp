/*
 * Carries a toy through its life: stamped and tagged on waking, held by the robot or left to
 * physics, and destroyed with its guide animation. Holding and releasing are opposite switches of
 * the parent node and the kinematic flag. An end is only reserved from outside; update() carries
 * it out once the lock is off.
 */
#include "robot3d/robot/playable_item.h"

#include "engine/scene/world.h"
#include "engine3d/space/tag.h"
#include "ui/sound/sound_manager.h"

namespace quor_06_play::Item {
namespace {

// A toy that was just thrown may be slow for a moment, at the top of its arc.
constexpr double alwaysMovingFor = 1;
// The square of 0.3, compared with a squared length to spare the root.
constexpr float restingSqrSpeed = 0.09f;

} // namespace

RigidBody *PlayableItem::PhysicsBody() const
{
    return SceneTree::get<RigidBody>(object());
}

QObject *PlayableItem::GuideAnimation()
{
    if (!m_guideAnimation && !GuideAnimationTemplate.isEmpty())
        m_guideAnimation = world().spawn(GuideAnimationTemplate, ItemRoot());
    return m_guideAnimation;
}

QObject *PlayableItem::ItemRoot()
{
    if (!m_itemRoot)
        m_itemRoot = world().find("ItemRoot");
    // The fallback is not remembered, so an "ItemRoot" that appears later is still found.
    return m_itemRoot ? m_itemRoot.data() : SceneTree::above<QQuickItem>(object());
}

double PlayableItem::elapsedTime() const
{
    return world().clock().now() - createdTime;
}

bool PlayableItem::IsMoving() const
{
    return elapsedTime() < alwaysMovingFor || PhysicsBody()->velocity().lengthSquared() > restingSqrSpeed;
}

void PlayableItem::SetAnimationType_Attached(QObject *parent, QObject *ozle)
{
    // Physics lets go before the toy changes parents, so the simulation does not pull it away from
    // the pose it is given below.
    PhysicsBody()->setKinematic(true);
    SceneTree::reparent(object(), parent, SceneTree::Keep::WorldPose);
    CorrectItemTransformOnAttach(parent, ozle);
}

void PlayableItem::SetAnimationType_Physics()
{
    SceneTree::reparent(object(), ItemRoot(), SceneTree::Keep::WorldPose);
    PhysicsBody()->setKinematic(false);
}

void PlayableItem::PlaySE(SEEventType type)
{
    AudioSource *source = type == SEEventType::Attach ? attachSound : releaseSound;
    if (!source || !source->clip())
        return;
    source->setVolume(soundManager::GetVoiceVolume());
    source->playOneShot(source->clip());
}

void PlayableItem::CorrectItemTransformOnAttach(QObject *parent, QObject *)
{
    transform()->setPose(Transform3D::of(parent)->pose());
}

void PlayableItem::awake()
{
    createdTime = world().clock().now();
    if (Tag::of(object()) != "FixedItem")
        Tag::set(object(), "Item"); // Or the camera would take it for a wall.
}

void PlayableItem::update()
{
    // This runs before the check, so a lock that a subclass lifts here takes effect in the same
    // frame.
    OnUpdate();
    if (isDestroying && !IsLocked) {
        // The member is used because GuideAnimation() could spawn one just to destroy it.
        world().destroy(m_guideAnimation);
        world().destroy(object());
    }
}

} // namespace quor_06_play::Item

#include "moc_playable_item.cpp"
