/*
 * Draws up the floor plan for a NavMesh from the colliders in the scene and keeps the mesh until
 * invalidate() drops it.
 */
#include "engine3d/ways/nav_surface.h"

#include "engine/scene/world.h"
#include "engine3d/physics/physics_space.h"

namespace {

// Asks for the farthest point in 24 headings, 15 degrees apart. An upright box returns each of its
// four corners for six headings in a row, hence the check for duplicates.
QPolygonF outlineFromAbove(Collider *collider)
{
    constexpr int directions = 24;
    QPolygonF outline;
    for (int i = 0; i < directions; ++i) {
        // Half a step off the axes, where a box has no single outermost corner.
        const float heading = (float(i) + 0.5f) * 360 / directions;
        const QVector3D point = collider->farthestPoint(Space::euler(0, heading, 0) * Space::forward);
        if (const QPointF corner(point.x(), point.z()); !outline.contains(corner))
            outline.append(corner);
    }
    return outline;
}

} // namespace

NavSurface *NavSurface::find()
{
    return world().findByType<NavSurface>();
}

// The reference holds only until invalidate() destroys the mesh.
const NavMesh &NavSurface::mesh()
{
    if (!m_mesh)
        m_mesh.emplace(plan(), m_walkerRadius);
    return *m_mesh;
}

FloorPlan NavSurface::plan() const
{
    FloorPlan plan;
    for (Collider *floor : object()->findChildren<Collider *>(Qt::FindDirectChildrenOnly)) {
        plan.floors.append(outlineFromAbove(floor));
        plan.height = floor->farthestPoint(Space::up).y();
    }
    const PhysicsSpace *space = PhysicsSpace::around(object());
    for (Collider *collider : space->colliders()) {
        // With the default sizes this takes what reaches into the band from 0.02 to 0.3 above the
        // floor. A floor whose top is at plan.height never reaches it and so doesn't block itself.
        if (!collider->isTrigger && !space->bodyOf(collider)
            && collider->farthestPoint(Space::up).y() > plan.height + m_stepHeight
            && collider->farthestPoint(-Space::up).y() < plan.height + m_walkerHeight)
            plan.obstacles.append(outlineFromAbove(collider));
    }
    return plan;
}

#include "moc_nav_surface.cpp"
