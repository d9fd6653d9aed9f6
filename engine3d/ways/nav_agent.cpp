/*
 * Answers an agent's questions from the mesh of the scene's surface, starting from where its node
 * stands now.
 */
#include "engine3d/ways/nav_agent.h"

QList<QVector3D> NavAgent::pathTo(QVector3D destination)
{
    return mesh() ? mesh()->findPath(transform()->position(), destination) : QList<QVector3D>();
}

void NavAgent::move(QVector3D offset)
{
    if (mesh())
        transform()->setPosition(mesh()->move(transform()->position(), offset));
}

const NavMesh *NavAgent::mesh()
{
    // Looked up again while none is known, so a surface may come later.
    if (!m_surface)
        m_surface = NavSurface::find();
    return m_surface ? &m_surface->mesh() : nullptr;
}

#include "moc_nav_agent.cpp"
