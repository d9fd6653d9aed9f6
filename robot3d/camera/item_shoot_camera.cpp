/*
 * Turns a camera that stays in place, and keeps a node fixed on the screen through zooms. Gestures
 * change only m_aim; lateUpdate combines it with m_diffRotation, which shrinks to nothing, so the
 * view glides to the aim after switching on.
 */
#include "robot3d/camera/item_shoot_camera.h"

#include "engine/scene/world.h"
#include "robot3d/camera/camera_manager.h"

namespace quor_06_play {

float ItemShootCameraGestureController::GetDownLimitAngle(float positionY)
{
    // At a height of 0.2 or less the limit is 15 degrees, at 0.35 it is 30, and from 0.5 on 45.
    return 15 + 30 * std::clamp((positionY - 0.2f) / 0.3f, 0.0f, 1.0f);
}

void ItemShootCameraGestureController::switched(bool on)
{
    listenToGestures(on);
    if (!on)
        return;
    m_downLimitAngle = GetDownLimitAngle(camera()->position().y());
    m_aim = camera()->rotation();
    // Moves nothing but clamps the aim, so the limit must be set before. The next line keeps the
    // difference: a pitch of 60 with a limit of 45 leaves 15 degrees to glide.
    OnTranslate(0, 0);
    m_diffRotation = camera()->rotation() * m_aim.conjugated();
}

void ItemShootCameraGestureController::OnTranslate(float horizontalGesture, float verticalGesture)
{
    const QVector3D angles = Space::eulerAngles(m_aim);
    const float pitch = Space::wrap180(angles.x()) + verticalRotationFactor * verticalGesture;
    m_aim = Space::euler(std::clamp(pitch, minVerticalRotation, m_downLimitAngle),
                         angles.y() - horizontalRotationFactor * horizontalGesture, angles.z());
}

void ItemShootCameraGestureController::lateUpdate()
{
    QVector3D position = camera()->position();
    position.setY(std::max(position.y(), helper->GetMinHeightForOzleAvoidance()));
    m_diffRotation = Space::rotateTowards(m_diffRotation, {}, focusAngularVelocity * float(world().clock().delta()));
    camera()->setPose({position, m_diffRotation * m_aim});
}

void ItemShootLocator::start()
{
    m_camera = world().find<Camera3D>(CameraManager::targetCamera_Name);
    m_initialViewportPosition = m_camera->worldToViewportPoint(transform()->position());
    m_initialFoV = m_camera->fieldOfView();
}

void ItemShootLocator::update()
{
    const QVector3D zoom(1, 1, m_initialFoV / m_camera->fieldOfView());
    // Scales only the depth: from a field of view of 60 to 30 the node moves twice as far away.
    transform()->setPosition(m_camera->viewportToWorldPoint(m_initialViewportPosition * zoom));
}

} // namespace quor_06_play

#include "moc_item_shoot_camera.cpp"
