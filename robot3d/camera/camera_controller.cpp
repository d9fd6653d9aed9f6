/*
 * Holds what the camera modes share: access to the robot and camera, gesture connections, and the
 * height that keeps the camera off the robot. Setup and Init must come before a controller is
 * enabled, since the per-frame code uses the helper unchecked.
 */
#include "robot3d/camera/camera_controller.h"

#include "engine/scene/world.h"

namespace quor_06_play {

void CameraControllerHelper::Setup(QObject *ozleNode, Camera3D *camera)
{
    ozle = Transform3D::of(ozleNode);
    targetCamera = camera;
}

float CameraControllerHelper::GetMinHeightForOzleAvoidance() const
{
    if (!ozle)
        return 0;
    const float sqrDistance = Space::flat(ozle->position() - targetCamera->transform()->position()).lengthSquared();
    // Height of a sphere centred at y = 0: with radius 0.4 and a distance of 0.24 it is 0.32, and
    // beyond the radius it is 0.
    return std::sqrt(std::max(ozleSphereRadius * ozleSphereRadius - sqrDistance, 0.0f));
}

void CameraController::Init(CameraControllerHelper *sharedHelper)
{
    helper = sharedHelper;
    m_cameraGesture = world().findByType<BackgroundGestureHandler>();
}

void CameraController::listenToGestures(bool on)
{
    if (!m_cameraGesture)
        return;
    // Dropping old connections first keeps repeated calls from delivering a gesture twice.
    m_cameraGesture->disconnect(this);
    if (on) {
        connect(m_cameraGesture, &BackgroundGestureHandler::OnTranslate, this, &CameraController::OnTranslate);
        connect(m_cameraGesture, &BackgroundGestureHandler::OnScale, this, &CameraController::OnScale);
    }
}

void FixedModeCameraGestureController::lateUpdate()
{
    const QVector3D position = camera()->position();
    if (const float lowest = helper->GetMinHeightForOzleAvoidance(); position.y() < lowest)
        camera()->setPosition({position.x(), lowest, position.z()});
}

} // namespace quor_06_play

#include "moc_camera_controller.cpp"
