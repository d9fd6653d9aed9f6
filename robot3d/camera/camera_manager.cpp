/*
 * Keeps a table of camera modes and their controllers, and enables the controller of the chosen
 * mode while disabling the others. Init has to run first: it finds the camera, fills the shared
 * helper and then hands that helper to each controller.
 */
#include "robot3d/camera/camera_manager.h"

#include "core/util/enum_name.h"
#include "engine/scene/world.h"
#include "engine/support/log.h"

namespace quor_06_play {

void CameraManager::Init()
{
    auto *camera = world().find<Camera3D>(targetCamera_Name);
    // Returning here leaves the table empty, so later mode changes enable nothing.
    if (!camera)
        return qWarning("The scene has no camera named %s", targetCamera_Name);
    helper()->Setup(ozle, camera);

    m_cameraModeInfos = {
        {CameraMode::Feed, feedModeCameraGestureController.data()},
        {CameraMode::Focus, focusModeCameraGestureController.data()},
        {CameraMode::Fixed, fixedModeCameraGestureController.data()},
        {CameraMode::RandomAnimation, randomAnimationModeCameraController},
        {CameraMode::MoveToRegularPosition, moveToRegularPositionCameraController.data()},
        {CameraMode::ItemShoot, itemShootCameraGestureController},
    };
    for (const CameraModeInfo &info : std::as_const(m_cameraModeInfos)) {
        // A mode may lack a controller; its entry stays in the table so that choosing it can be
        // reported.
        if (info.controller)
            info.controller->Init(helper());
    }
}

// The whole table is visited, so the previous controller goes off even if the new mode has none.
// In that case the current mode keeps its old value.
void CameraManager::SetCurrentMode(CameraMode mode)
{
    for (const CameraModeInfo &info : std::as_const(m_cameraModeInfos)) {
        if (info.controller)
            info.controller->setEnabled(info.mode == mode);
        if (info.mode == mode && info.controller)
            m_currentMode = mode;
        else if (info.mode == mode)
            Log::error("Controller not found: " + enumName(mode));
    }
}

CameraModeInfo CameraManager::GetCameraModeInfo(CameraMode mode) const
{
    const auto info = std::ranges::find(m_cameraModeInfos, mode, &CameraModeInfo::mode);
    if (info != m_cameraModeInfos.end())
        return *info;
    Log::error("No CameraModeInfo for mode: " + enumName(mode));
    // Callers get a default entry for an unknown mode, so they should check its controller before
    // use.
    return {};
}

// Needs the camera that Init found, and a node with a transform.
void CameraManager::SetCameraTransform(QObject *node)
{
    helper()->targetCamera->transform()->setPose(Transform3D::of(node)->pose());
}

void CameraManager::SetMoveToRegularPositionReferenceTransform(QObject *reference)
{
    if (moveToRegularPositionCameraController)
        moveToRegularPositionCameraController->ReferenceTransform = reference;
}

// Only the move to the regular position counts; movement by other controllers is not reported.
bool CameraManager::IsMoving() const
{
    return moveToRegularPositionCameraController && moveToRegularPositionCameraController->IsMoving();
}

CameraControllerHelper *CameraManager::helper() const
{
    return SceneTree::get<CameraControllerHelper>(object());
}

} // namespace quor_06_play

#include "moc_camera_manager.cpp"
