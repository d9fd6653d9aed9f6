#include "shop/tags/name_tag.h"

#include "engine/scene/world.h"
#include "robot3d/camera/camera_manager.h"

void UINameController::SetLocalOffset(float x, float y, float z)
{
    Transform3D *local = Transform3D::of(rectTransLocal);
    local->setLocalPosition(local->localPosition() + QVector3D(x, y, z));
}

void UINameController::LookAt(const Transform3D &target)
{
    Transform3D *turned = Transform3D::of(rectTransWorld);
    turned->lookAt(target.position(), turned->up());
}

void UINameController::start()
{
    if (!m_camera)
        m_camera = world().find<Camera3D>(quor_06_play::CameraManager::targetCamera_Name);
    m_scaleBase = Transform3D::of(rectTransLocal)->localScale();
}

void UINameController::lateUpdate()
{
    if (!m_camera)
        return;
    const Transform3D &camera = *m_camera->transform();
    Transform3D *local = Transform3D::of(rectTransLocal);
    if (isBillboard) {
        LookAt(camera);
        local->setRotation(camera.rotation());
    }
    if (autoScale && scaleBaseDistance != 0)
        local->setLocalScale(m_scaleBase * local->position().distanceToPoint(camera.position()) / scaleBaseDistance);
}

#include "moc_name_tag.cpp"
