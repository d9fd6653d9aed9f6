/*
 * Walks the robot along a path over the floor, one frame per call. Setting a destination asks the
 * NavAgent for corners; DeltaMoveToDestination() then turns towards the next corner, steps forward
 * when that can lead there, and renews the path as it goes. The speeds given to the animation are
 * measured from a short history of poses, not taken from the move mode, so they follow what the
 * robot really did. The same history tells the footsteps whether it is moving, and ResetSpeed()
 * empties it.
 */
#include "robot3d/robot/ozle_movement.h"

#include "engine/scene/world.h"
#include "engine/support/chance.h"
#include "engine3d/ways/nav_agent.h"
#include "robot3d/robot/ozle_animation.h"

#include <QtMath>

namespace quor_06_play {
namespace {

constexpr double repathTimerInterval = 0.2;
constexpr int FOOT_STEP_HISTORY_REF_NUM = 4;
constexpr double FOOT_STEP_HISTORY_UPDATE_TIME_FOR_STOP = 0.5;

float frameTime()
{
    return float(world().clock().delta());
}

} // namespace

float MovementParam::turningRadius() const
{
    // Walking at 0.3 m/s and 120 degrees (2.094 rad) a second gives a radius of about 0.14 m;
    // running at 0.8 m/s gives 0.38 m.
    return angularSpeed == 0 ? 0 : speed / qDegreesToRadians(angularSpeed);
}

bool MovementParam::CanReach(QVector3D from, QVector3D to, QVector3D right) const
{
    // The circles' centres lie one radius to the right and left of the robot, and the nearer one
    // decides. A point inside a circle could not be met by moving and turning at full rate
    // together.
    const QVector3D toCentre = right * turningRadius();
    const float nearest = std::min((to - from - toCentre).lengthSquared(), (to - from + toCentre).lengthSquared());
    return nearest >= sqrTurningRadius() + SQR_TURNING_RADIUS_MARGIN;
}

void OZLEMovement::SetStartPositionAndRotation(OZLEStartMode startMode)
{
    QList<QVector3D> points;
    if (locatorManager)
        points = startMode == OZLEStartMode::PhotoStand ? locatorManager->PhotoStandStartPoints()
                                                        : locatorManager->StartPoints();
    // A missing manager and one without fitting points both end here, and the robot keeps its
    // pose.
    if (points.isEmpty())
        return Log::error("The room has no start point");

    const QVector3D point = points[Chance::range(0, int(points.size()))];
    const float heading = float(Chance::range(0.0, 360.0));
    transform()->setPose({point, Space::euler(0, heading, 0)});
    Log::debug(QString("Start Position: (%1, %2, %3)").arg(point.x()).arg(point.y()).arg(point.z()));
    Log::debug(QString("Start Rotation: %1").arg(heading));
}

void OZLEMovement::SetDestination(QVector3D point)
{
    m_destination = point;
    m_destinationTransform = nullptr;
    Repath();
}

void OZLEMovement::SetDestinationTransform(QObject *node)
{
    m_destination = {};
    m_destinationTransform = Transform3D::of(node);
    Repath();
}

QVector3D OZLEMovement::Destination() const
{
    // The node's position is read anew on each call, so a renewed path leads to where it is by
    // then.
    return m_destinationTransform ? m_destinationTransform->position() : m_destination;
}

void OZLEMovement::Repath()
{
    // Following starts at the second corner; with fewer than two there is nothing to head for and
    // DeltaMoveToDestination() returns.
    m_pathIndex = 1;
    m_corners = SceneTree::get<NavAgent>(object())->pathTo(Destination());
    m_lastRepathTime = world().clock().now();
}

void OZLEMovement::DeltaMoveToDestination()
{
    // Within 3 cm (0.03 squared is 0.0009) no pose is recorded either, and the animation keeps its
    // last speeds until they are reset.
    if (IsArrivedDestination(SQR_DESTINATION_DISTANCE_THRESHOLD))
        return;
    if (world().clock().now() > m_lastRepathTime + repathTimerInterval)
        Repath();
    while (m_pathIndex < m_corners.size() && IsArrived(m_corners[m_pathIndex], SQR_DESTINATION_DISTANCE_THRESHOLD))
        ++m_pathIndex;
    if (m_pathIndex >= m_corners.size())
        return;

    const QVector3D corner = m_corners[m_pathIndex];
    _DeltaRotateTo(corner);
    // The turn comes first, so the new heading is judged. A corner beside or behind the robot, or
    // inside a turning circle, is only turned to, on the spot.
    if (GetTargetAngle(corner) < 90 && CanReachTo(corner))
        SceneTree::get<NavAgent>(object())->move(transform()->forward() * CurrentMove.speed * frameTime());
    ApplyAnimationParams();
}

void OZLEMovement::DeltaRotateTo(QVector3D target)
{
    _DeltaRotateTo(target);
    ApplyAnimationParams();
}

void OZLEMovement::_DeltaRotateTo(QVector3D target)
{
    const QVector3D direction = Space::normalized(towards(target));
    if (!direction.isNull()) {
        transform()->setRotation(Space::rotateTowards(transform()->rotation(), Space::lookRotation(direction),
                                                      CurrentMove.angularSpeed * frameTime()));
    }
}

void OZLEMovement::ApplyAnimationParams()
{
    if (m_poseHistory.Count() >= 2) {
        const PoseSnapshot newest = m_poseHistory.GetNthLatest(0);
        const PoseSnapshot oldest = m_poseHistory.GetNthLatest(m_poseHistory.Count() - 1);
        // Poses of one frame tell no speed.
        if (const float seconds = float(newest.time - oldest.time); seconds > 0) {
            // From 350 to 10 degrees the plain difference is -340, which wraps to 20, the short
            // way round.
            const float turned = Space::wrap180(Space::yaw(newest.rotation) - Space::yaw(oldest.rotation));
            auto *animation = SceneTree::get<OZLEAnimation>(object());
            animation->SetSpeed(QVector3D::dotProduct(newest.position - oldest.position, transform()->forward())
                                / seconds);
            animation->SetAngularSpeed(qDegreesToRadians(turned) / seconds);
        }
    }
    // Added last, so a pose counts towards the speeds only from the next call on.
    m_poseHistory.Add({world().clock().now(), transform()->position(), transform()->rotation()});
}

void OZLEMovement::ResetSpeed()
{
    auto *animation = SceneTree::get<OZLEAnimation>(object());
    animation->SetSpeed(0);
    animation->SetAngularSpeed(0);
    // Otherwise poses from before the reset would count in the next speeds.
    m_poseHistory.Clear();
}

float OZLEMovement::GetTargetAngle(QVector3D target) const
{
    return Space::angle(transform()->forward(), towards(target));
}

bool OZLEMovement::CanReachTo(QVector3D target) const
{
    return CurrentMove.CanReach(transform()->position(), target, transform()->right());
}

float OZLEMovement::GetFixSqrDestinationDistanceThreshold(float distance)
{
    // A distance of 0.01 gives 0.0001 and is raised to 0.0009, since walking ends within 3 cm and
    // may come no closer.
    return std::max(distance * distance, SQR_DESTINATION_DISTANCE_THRESHOLD);
}

float OZLEMovement::GetSpeedForFootStep() const
{
    if (!QList{walk, skip, run}.contains(CurrentMove) || m_poseHistory.Count() < FOOT_STEP_HISTORY_REF_NUM)
        return 0;
    const PoseSnapshot newest = m_poseHistory.GetNthLatest(0);
    // No poses are recorded after arrival, so a newest one that is half a second old means the
    // robot has stopped.
    if (world().clock().now() - newest.time >= FOOT_STEP_HISTORY_UPDATE_TIME_FOR_STOP)
        return 0;
    // One differing floor position among the three poses before the newest is enough. Turning on
    // the spot changes none and gives 0.
    for (int n = 1; n < FOOT_STEP_HISTORY_REF_NUM; ++n) {
        if (!Space::flat(m_poseHistory.GetNthLatest(n).position - newest.position).isNull())
            return CurrentMove.speed;
    }
    return 0;
}

} // namespace quor_06_play

#include "moc_ozle_movement.cpp"
