/*
 * While a clip plays, works out a place just short of the toy and facing it, and passes it to the
 * animator with the stretch of the clip in which to get there. It starts afresh at each update, so
 * a toy that moves is followed.
 */
#include "robot3d/behaviour/match_target_to_item.h"

#include "robot3d/behaviour/ozle_controller.h"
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
    // During a transition, or once the target time is reached, the robot is left where it is.
    if (animator.isInTransition(state.layer) || state.normalizedTime >= targetNormalizedTime)
        return;
    const Item::PlayableItem *toy = controller->Item->TargetItemNow();
    if (!toy)
        return Log::warning("No TargetItem to match");

    const QVector3D toyAt = toy->transform()->position();
    // Flattened, so a toy above or below doesn't tilt the robot.
    const QVector3D direction = Space::normalized(Space::flat(toyAt - controller->transform()->position()));
    // With the robot at the origin, the toy at (0, 0, 1) and a distance of 0.01, the place is (0,
    // 0, 0.99). The cast requires that this behaviour runs on a PuppyAnimator.
    static_cast<PuppyAnimator &>(animator).matchTarget(
        {toyAt - direction * distance, Space::angleAxis(angle, Space::up) * Space::lookRotation(direction)},
        startNormalizedTime, targetNormalizedTime);
}

} // namespace quor_06_play
