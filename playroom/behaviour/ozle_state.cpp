/*
 * Gives the robot's states their common tools: moving, turning, triggering clips and noticing that
 * a walk is over. Task states start their body on entry and stop it on exit, and their walking and
 * turning helpers do one step per frame between waits.
 */
#include "playroom/behaviour/ozle_state.h"

#include "engine/scene/world.h"
#include "playroom/behaviour/ozle_controller.h"
#include "robot3d/robot/random_lot_box.h"

namespace quor_06_play {

bool Way::isOver(const OZLEMovement &movement, float sqrThreshold)
{
    constexpr float sqrSpotRadius = 0.02f * 0.02f;
    const double now = world().clock().now();
    // The spot moves only when the robot has left its radius of 0.02, so trembling in place does
    // not count as progress, while a slow walk does. Standing still from second 10 ends the walk
    // at second 15.
    if (!m_spot || !movement.IsArrived(*m_spot, sqrSpotRadius)) {
        m_spot = movement.transform()->position();
        m_onSpotSince = now;
    }
    return movement.IsArrivedDestination(sqrThreshold) || now - m_onSpotSince >= patience;
}

OZLEMovement &OZLEState::movement() const
{
    return *Controller().Movement;
}

void OZLEState::trigger(Mode mode) const
{
    Controller().Animation->SetTrigger(mode);
}

// Locked modes are removed before the draw, so the lot falls among those that can play.
std::optional<OZLEAnimationMode> OZLEState::drawAvailable(const QList<Mode> &modes) const
{
    return RandomUtility::anyOf(Controller().Animation->FilterAvailableAnimations(modes));
}

bool OZLEState::turnToFace(QVector3D point, float tolerance) const
{
    if (movement().GetTargetAngle(point) <= tolerance)
        return true;
    movement().DeltaRotateTo(point);
    return false;
}

void OZLEState::showHeart() const
{
    Controller().Effect->PlayEffect("ef_heart_01", true);
}

double OZLEState::frameTime()
{
    return world().clock().delta();
}

void OZLECoroutineState::OnEnter()
{
    m_coroutine = Controller().run(Coroutine());
}

Task<> OZLECoroutineState::walkToDestination(float sqrThreshold) const
{
    for (Way way; !way.isOver(movement(), sqrThreshold); co_await nextFrame())
        movement().DeltaMoveToDestination();
}

Task<> OZLECoroutineState::turnToCamera() const
{
    // Read once: the robot turns to where the camera was at the start, even if it moves meanwhile.
    const QVector3D camera = Controller().MainCamera->transform()->position();
    while (!turnToFace(camera))
        co_await nextFrame();
}

} // namespace quor_06_play
