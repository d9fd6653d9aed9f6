#pragma once

#include <QList>
#include <QPolygonF>
#include <QVector3D>

#include <memory>
#include <optional>

// A level floor seen from above: convex outlines in x and z, metres.
struct FloorPlan {
    QList<QPolygonF> floors;
    QList<QPolygonF> obstacles;
    float height = 0;
};

// Where a walker of some width can stand, and its ways between such places. Corners that can't be reached from the
// main part of the floor are left out, so there is a way to every point it gives.
class NavMesh {
public:
    NavMesh(const FloorPlan &plan, float walkerRadius);
    ~NavMesh();

    std::optional<QVector3D> nearestPoint(QVector3D point, float maxDistance) const;
    // The corners of a short way, the start first. Ends that lie off the mesh are brought onto it. Empty for no way.
    QList<QVector3D> findPath(QVector3D from, QVector3D to) const;
    // Where a step ends that slides along the mesh's edge instead of crossing it.
    QVector3D move(QVector3D from, QVector3D offset) const;

private:
    struct Detour;
    struct Place;
    std::optional<Place> locate(QVector3D point, float reach) const;

    std::unique_ptr<Detour> m_detour;
    float m_height = 0;
};
