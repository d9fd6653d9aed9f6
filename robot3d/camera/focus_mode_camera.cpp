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
    if (on)
        ApplyCameraPos(false, 0);
    else
        SceneObject::setShown(ozleObject, true); // No other mode would bring it back.
    listenToGestures(on);
}

void FocusModeCameraGestureController::lateUpdate()
{
    ApplyCameraPos(DEBUG_isSmoothMove, float(world().clock().delta()));
}

void FocusModeCameraGestureController::OnTranslate(float h, float v)
{
    setBaseAngle(baseAngle.x() + verticalRotationFactor * v, baseAngle.y() + horizontalRotationFactor * h);
}

void FocusModeCameraGestureController::OnScale(float s)
{
    baseDistance = std::clamp(baseDistance - (s - 1) * forwardMoveFactor, distanceUserMin, distanceMax);
}

void FocusModeCameraGestureController::ApplyCameraPos(bool smooth, float dt)
{
    setBaseAngle(baseAngle.x(), baseAngle.y());
    baseDistance = std::clamp(baseDistance, distanceMin, distanceMax);

    const Ray ray{CameraTargetPos(), Space::euler(baseAngle.x(), baseAngle.y(), 0) * Space::forward};
    const float distance = freeDistance(ray);
    SceneObject::setShown(ozleObject, distance >= distanceTavlinMin);

    QVector3D goal = ray.at(distance);
    goal.setY(std::clamp(goal.y(), cameraPosYMin, cameraPosYMax));
    camera()->setPosition(smooth ? Space::moveTowards(camera()->position(), goal, smoothMoveSpeed * dt) : goal);
    camera()->lookAt(ray.origin);
}

void FocusModeCameraGestureController::setBaseAngle(float pitch, float yaw)
{
    baseAngle = {std::clamp(pitch, angleMin, angleMax), Space::wrap360(yaw)};
}

float FocusModeCameraGestureController::freeDistance(const Ray &ray)
{
    const auto hits =
        PhysicsSpace::around(camera()->object())->raycastAll(ray, baseDistance, PhysicsSpace::IgnoreTriggers);
    const auto obstacle = std::ranges::find_if(hits, isObstacle);
    isBlockedObstacle = obstacle != hits.end();
    blockedObstacleName = isBlockedObstacle ? obstacle->object()->objectName() : QString();
    return isBlockedObstacle ? std::clamp(obstacle->distance - nearDistanceFix, distanceMin, distanceMax)
                             : baseDistance;
}

} // namespace quor_06_play

#include "moc_focus_mode_camera.cpp"
