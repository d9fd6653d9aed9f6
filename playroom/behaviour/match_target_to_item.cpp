/*
 * Aligns the robot with a toy or a digging spot while a clip plays. For each animator update it
 * asks target() for the goal, computes a place just short of it and a rotation towards it, and
 * hands both to the animator with the span of clip time to use. Without a goal the clip plays
 * unaligned.
 */
#include "playroom/behaviour/match_target_to_item.h"

#include "playroom/behaviour/ozle_controller.h"
#include "robot3d/motions/puppy_animator.h"

namespace quor_06_play {

MatchTargetToItem::MatchTargetToItem(const QJsonObject &fields, OZLEController *controller)
    : controller(controller),
      distance(float(fields["distance"].toDouble(0.01))),
      angle(float(fields["angle"].toDouble())),
      startNormalizedTime(fields["startNormalizedTime"].toDouble()),
      targetNormalizedTime(fields["targetNormalizedTime"].toDouble(1))
{}

void MatchTargetToItem::OnStateUpdate(Animator &animator, const AnimatorStateInfo &state)
{
    if (animator.isInTransition(state.layer) || state.normalizedTime >= targetNormalizedTime)
        return;
    const auto goal = target();
    if (!goal)
        return;
    const QVector3D direction = Space::normalized(Space::flat(*goal - controller->transform()->position()));
    // Stops short of the goal along the line of approach: from (0, 0, 0) to a toy at (0, 0, 1),
    // the default 0.01 gives (0, 0, 0.99). The flattened direction keeps a height difference from
    // tilting the robot.
    const QVector3D beside = *goal - direction * distance;
    static_cast<PuppyAnimator &>(animator).matchTarget(
        {TargetMoveManager::FindNearestMovablePoint(beside).value_or(beside), // A toy may lie right at a wall.
         Space::angleAxis(angle, Space::up) * Space::lookRotation(direction)},
        startNormalizedTime, targetNormalizedTime);
}

std::optional<QVector3D> MatchTargetToItem::target() const
{
    if (const Item::PlayableItem *toy = controller->Item->TargetItemNow())
        return toy->transform()->position();
    Log::warning("No TargetItem to match");
    return std::nullopt;
}

std::optional<QVector3D> MatchTargetToDigSpot::target() const
{
    constexpr float sqrOneStep = 0.4f * 0.4f; // One that didn't get there digs where it stands.
    const OZLEDigdig &dig = *controller->Digdig;
    // Without an approach TargetPoint is not used, so the robot is not pulled towards it.
    const bool isThere = dig.ApproachDiggingPoint && controller->Movement->IsArrived(dig.TargetPoint, sqrOneStep);
    return isThere ? std::optional(dig.TargetPoint) : std::nullopt;
}

} // namespace quor_06_play
