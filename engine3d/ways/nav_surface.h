#pragma once

#include "engine3d/space/component_3d.h"
#include "engine3d/ways/nav_mesh.h"

// Makes its object's collider the floor to walk on. Every solid collider without a body that rises from it into the
// walker's way is walked round. The mesh is made when it is first asked for.
class NavSurface : public Component3D {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(float walkerRadius MEMBER m_walkerRadius)
    Q_PROPERTY(float walkerHeight MEMBER m_walkerHeight)
    Q_PROPERTY(float stepHeight MEMBER m_stepHeight)
public:
    using Component3D::Component3D;

    // That of the scene, or none.
    static NavSurface *find();

    const NavMesh &mesh();
    // After furniture has come, gone or moved.
    void invalidate() { m_mesh.reset(); }

private:
    FloorPlan plan() const;

    float m_walkerRadius = 0.14f;
    float m_walkerHeight = 0.3f;
    float m_stepHeight = 0.02f;
    std::optional<NavMesh> m_mesh;
};
