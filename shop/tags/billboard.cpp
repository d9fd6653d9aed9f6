#include "shop/tags/billboard.h"

#include "engine/scene/world.h"

void Billboard::start()
{
    if (!targetCamera && autoDetectCamera && !autoDetectCameraName.isEmpty())
        targetCamera = world().find(autoDetectCameraName);
}

void Billboard::lateUpdate()
{
    if (const Transform3D *camera = Transform3D::of(targetCamera))
        transform()->setRotation(Space::lookRotation(camera->forward() * (reverseFace ? 1 : -1), camera->up()));
}

void BoundingSphere::UpdateMeshRenderersInChildren()
{
    m_renderers.clear();
    for (Renderer *renderer : Renderer::allIn(object()))
        m_renderers.append(renderer);
}

void BoundingSphere::update()
{
    if (!m_camera)
        return;
    const float distance = m_camera->transform()->position().distanceToPoint(transform()->position() + m_offset);
    const bool isNear = distance < m_radius * transform()->worldScale().x();
    if (std::exchange(m_isNear, isNear) == isNear)
        return;
    for (Renderer *renderer : std::as_const(m_renderers)) {
        if (renderer)
            renderer->setEnabled(!isNear);
    }
}

#include "moc_billboard.cpp"
