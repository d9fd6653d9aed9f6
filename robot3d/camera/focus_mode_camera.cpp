/*
 * Places the camera on a ray that starts just above the robot. Gestures set the owner's angle and
 * distance. Each frame FreeSide adds a turn away from walls, a raycast shortens the distance, and
 * ApplyCameraPos moves the camera and hides the robot when it would be too close. FreeSide
 * measures its sides through roomAround, which uses the same raycast.
 */
#include "robot3d/camera/focus_mode_camera.h"

#include "engine/scene/world.h"
#include "engine3d/physics/physics_space.h"
#include "engine3d/space/tag.h"

namespace quor_06_play {
namespace {

bool isObstacle(const RaycastHit &hit)
{
    const QString tag = Tag::of(hit.object());
    return tag != "Mivo" && tag != "MainCamera" && tag != "TreasurePoint" && tag != "Item";
}

} // namespace

void FocusModeCameraGestureController::switched(bool on)
{
    if (on) {
        // Comes first, since ApplyCameraPos reads the turn chosen here.
        m_freeSide.cut(roomAround());
        ApplyCameraPos(false, 0);
    } else {
        SceneObject::setShown(ozleObject, true); // No other mode would bring it back.
    }
    listenToGestures(on);
}

void FocusModeCameraGestureController::lateUpdate()
{
    const auto frameTime = float(world().clock().delta());
    m_freeSide.follow(roomAround(), frameTime);
    ApplyCameraPos(DEBUG_isSmoothMove, frameTime);
}

void FocusModeCameraGestureController::OnTranslate(float h, float v)
{
    // Fingers turn what the owner sees, and it stays there.
    const float seenYaw = baseAngle.y() + std::exchange(m_freeSide, {}).turn();
    // A yaw of 180 with a turn of 30 goes on from 210, and the emptied FreeSide starts again at 0.
    setBaseAngle(baseAngle.x() + verticalRotationFactor * v, seenYaw + horizontalRotationFactor * h);
}

void FocusModeCameraGestureController::OnScale(float s)
{
    baseDistance = std::clamp(baseDistance - (s - 1) * forwardMoveFactor, distanceUserMin, distanceMax);
}

void FocusModeCameraGestureController::ApplyCameraPos(bool smooth, float dt)
{
    setBaseAngle(baseAngle.x(), baseAngle.y());
    baseDistance = std::clamp(baseDistance, distanceMin, distanceMax);

    const Ray ray = sightAt(m_freeSide.turn());
    const float distance = freeDistance(ray, baseDistance);
    SceneObject::setShown(ozleObject, distance >= distanceTavlinMin);

    QVector3D goal = ray.at(distance);
    // This can take the camera off the ray, so lookAt below aims from wherever it really stands.
    goal.setY(std::clamp(goal.y(), cameraPosYMin, cameraPosYMax));
    camera()->setPosition(smooth ? Space::moveTowards(camera()->position(), goal, smoothMoveSpeed * dt) : goal);
    camera()->lookAt(ray.origin);
}

void FocusModeCameraGestureController::setBaseAngle(float pitch, float yaw)
{
    baseAngle = {std::clamp(pitch, angleMin, angleMax), Space::wrap360(yaw)};
}

FreeSide::Room FocusModeCameraGestureController::roomAround()
{
    constexpr float besideHead = 0.1f; // A corner there would soon cover it.
    return [this](float turn) {
        // A clear side scores 1 + 0.01. A wall 0.5 away leaves 0.35, raised to 0.4 like anything
        // worse, so among such sides the middle ray's hundredth decides.
        const auto room = [&](float aside) { return freeDistance(sightAt(turn, aside), 1); };
        // What hides mivo counts alike, and then the clearest view decides.
        return std::max(std::min({room(-besideHead), room(0), room(besideHead)}), distanceTavlinMin) + 0.01f * room(0);
    };
}

Ray FocusModeCameraGestureController::sightAt(float turn, float aside) const
{
    const QQuaternion way = Space::euler(baseAngle.x(), baseAngle.y() + turn, 0);
    return {CameraTargetPos() + way * Space::right * aside, way * Space::forward};
}

float FocusModeCameraGestureController::freeDistance(const Ray &ray, float wanted)
{
    const auto hits = PhysicsSpace::around(camera()->object())->raycastAll(ray, wanted, PhysicsSpace::IgnoreTriggers);
    // Takes the first match, so it relies on the hits coming nearest first.
    const auto obstacle = std::ranges::find_if(hits, isObstacle);
    // The probes of roomAround overwrite these two as well. They end up describing the camera's
    // real ray because ApplyCameraPos calls last.
    isBlockedObstacle = obstacle != hits.end();
    blockedObstacleName = isBlockedObstacle ? obstacle->object()->objectName() : QString();
    // A wall at 0.8 gives 0.65; one at 0.3 gives 0.15, raised to distanceMin 0.32.
    return isBlockedObstacle ? std::clamp(obstacle->distance - nearDistanceFix, distanceMin, distanceMax) : wanted;
}

} // namespace quor_06_play

#include "moc_focus_mode_camera.cpp"
