#pragma once

#include "engine3d/ways/nav_surface.h"

// Keeps its node on the scene's NavSurface. It does no steering. In a scene without a surface it finds no way and
// doesn't move.
class NavAgent : public Component3D {
    Q_OBJECT
    QML_ELEMENT
public:
    using Component3D::Component3D;

    QList<QVector3D> pathTo(QVector3D destination);
    void move(QVector3D offset);

private:
    const NavMesh *mesh();

    QPointer<NavSurface> m_surface;
};
