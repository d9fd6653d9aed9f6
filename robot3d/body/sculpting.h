#pragma once

#include <QVector3D>
#include <functional>
#include <vector>

// Soft shapes, described by the distance of any point from their surface (negative inside), and meshes of them.
namespace Sculpting {

using Shape = std::function<float(QVector3D)>;

float ellipsoid(QVector3D point, QVector3D centre, QVector3D radii);
// Two balls and the skin stretched between them.
float limb(QVector3D point, QVector3D from, float fromRadius, QVector3D to, float toRadius);
// Both shapes, with the crease between them filled over about `width`.
float melt(float a, float b, float width);

// Where a ray from inside the shape leaves it.
QVector3D surfacePoint(const Shape &shape, QVector3D inside, QVector3D direction);
QVector3D surfaceNormal(const Shape &shape, QVector3D point);

// Rings of points, each joined to the next.
struct Net {
    int rings = 0;
    int segments = 0;
    std::vector<QVector3D> points;

    // Clockwise from outside.
    std::vector<int> triangles() const;
    std::vector<QVector3D> normals() const;
};

// A ball of rings shrunk onto a shape, all of whose surface can be seen from the line between the two points.
// For a flat shape, `squeeze` gives the proportions in which to spread the points.
Net wrap(const Shape &shape, QVector3D from, QVector3D to, int rings, int segments, QVector3D squeeze = {1, 1, 1});

} // namespace Sculpting
