/*
 * Moves the robot and handles its toys as animator states are entered, updated and left.
 * HomeItemSpawn names the toy it creates and HomeItemDespawn looks it up by name, so both need the
 * same instanceName in the graph. The toy then grows or shrinks in its own updates.
 */
#include "home/robot/home_state_behaviours.h"

#include "engine/animation/animator.h"
#include "engine/scene/world.h"
#include "robot3d/robot/ozle_attachment.h"

using quor_06_play::Item::PlayableItem;

void HomeOZLEDeltaMove::OnStateEnter(Animator &animator, const AnimatorStateInfo &)
{
    start = Transform3D::of(animator.object())->position();
}

void HomeOZLEDeltaMove::OnStateUpdate(Animator &animator, const AnimatorStateInfo &state)
{
    // Reckoned from the stored start and not added up frame by frame, so the frame rate doesn't
    // change the path.
    Transform3D::of(animator.object())->setPosition(Space::lerp(start, start + delta, float(state.normalizedTime)));
}

void HomeOZLEDeltaMove::OnStateExit(Animator &animator, const AnimatorStateInfo &)
{
    // The last update may fall short of the end, and a state can be left early; this gives the
    // full delta either way.
    Transform3D::of(animator.object())->setPosition(start + delta);
}

HomeItemSpawn::HomeItemSpawn(const QJsonObject &fields)
    : item(fields["item"].toString()),
      instanceName(fields["instanceName"].toString()),
      positionOffset(Space::fromJson(fields["positionOffset"]))
{}

void HomeItemSpawn::OnStateEnter(Animator &animator, const AnimatorStateInfo &)
{
    QObject *robot = animator.object();
    // Made a sibling of the robot, so it doesn't move along when the robot walks.
    auto *toy = world().spawn<PlayableItem>(item, SceneTree::parent(robot));
    if (!toy)
        return;
    toy->object()->setObjectName(instanceName);
    // The offset is in the robot's own space and turns with it.
    toy->transform()->setPose(Transform3D::of(robot)->pose() * Pose{positionOffset, {}});
    toy->PhysicsBody()->setKinematic(true);
    toy->PhysicsBody()->useGravity = false;
    SceneTree::get<quor_06_play::OZLEAttachment>(robot)->Item = toy;
}

void HomeItemDespawn::OnStateExit(Animator &, const AnimatorStateInfo &)
{
    // The toy may be gone already, in which case there is nothing to do.
    if (auto *toy = world().find<PlayableItem>(instanceName))
        toy->ReserveDestroy();
}

void HomeItem::OnUpdate()
{
    constexpr float smallest = 0.01f;
    constexpr double growingSeconds = 0.25;
    const auto change = float(world().clock().delta() / growingSeconds);
    // A full change takes 0.25 seconds, so a frame of 0.1 changes the size by 0.4. The lower bound
    // keeps the scale from reaching zero.
    m_size = std::clamp(m_size + (isDestroying ? -change : change), smallest, 1.0f);
    transform()->setLocalScale(Space::one * m_size);
    // The lock opens only when the toy has shrunk down to the smallest size.
    IsLocked = m_size > smallest;
}

#include "moc_home_state_behaviours.cpp"
