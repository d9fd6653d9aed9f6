/*
 * Describes solid shapes by signed distance and turns them into closed meshes. The distance
 * functions are combined into a Shape, and wrap shoots rays from a line inside it, with
 * surfacePoint finding where each one leaves. The resulting Net holds rings that shrink to a
 * single point at both ends, and triangles and normals depend on those poles.
 */
#include "robot3d/body/sculpting.h"

#include "robot3d/body/smooth_step.h"

#include <QtMath>
#include <algorithm>
#include <array>
#include <numeric>

namespace Sculpting {

// An estimate that divides by the slope, since scaling the space distorts lengths. For radii 2, 1,
// 1 and a point 4 along x from the centre it gives 2, which is exact there. At the centre the
// slope vanishes, so the smallest radius is used.
float ellipsoid(QVector3D point, QVector3D centre, QVector3D radii)
{
    const QVector3D scaled = (point - centre) / radii;
    const float size = scaled.length();
    const float slope = (scaled / radii).length();
    return slope > 1e-6f ? size * (size - 1) / slope : -std::min({radii.x(), radii.y(), radii.z()});
}

// The centres must lie farther apart than the radii differ, or the square root fails. On a
// tapering limb the nearest axis point shifts towards the thicker end; clamping it to the axis
// forms the round ends.
float limb(QVector3D point, QVector3D from, float fromRadius, QVector3D to, float toRadius)
{
    const float length = (to - from).length();
    const QVector3D axis = (to - from) / length;
    const float along = QVector3D::dotProduct(point - from, axis);
    const float across = (point - from - axis * along).length();
    const float taper = (fromRadius - toRadius) / length;
    const float nearest = std::clamp(along - across * taper / std::sqrt(1 - taper * taper), 0.f, length);
    return std::hypot(across, along - nearest) - (fromRadius - taper * nearest);
}

// `width` must be above zero. Equal distances are lowered by a sixth of it, 0.5 for a width of 3;
// distances that differ by the width or more give the plain minimum.
float melt(float a, float b, float width)
{
    const float overlap = std::max(width - std::abs(a - b), 0.f) / width;
    return std::min(a, b) - overlap * overlap * overlap * width / 6;
}

// Halving 16 fourteen times leaves an error of about 0.001. The start must be inside, the
// direction of unit length, and the surface crossed once within 16.
QVector3D surfacePoint(const Shape &shape, QVector3D inside, QVector3D direction)
{
    float near = 0;
    float far = 16;
    for (int i = 0; i < 14; ++i) {
        const float middle = (near + far) / 2;
        (shape(inside + direction * middle) < 0 ? near : far) = middle;
    }
    return inside + direction * near;
}

QVector3D surfaceNormal(const Shape &shape, QVector3D point)
{
    const auto slope = [&](QVector3D step) { return shape(point + step) - shape(point - step); };
    return QVector3D(slope({0.1f, 0, 0}), slope({0, 0.1f, 0}), slope({0, 0, 0.1f})).normalized();
}

std::vector<int> Net::triangles() const
{
    std::vector<int> corners;
    for (int ring = 0; ring + 1 < rings; ++ring) {
        for (int segment = 0; segment < segments; ++segment) {
            const int a = ring * segments + segment;
            const int b = ring * segments + (segment + 1) % segments;
            for (const auto &[x, y, z] : {std::array{a, b, b + segments}, std::array{a, b + segments, a + segments}}) {
                // At a pole one triangle of each pair collapses and is dropped. The comparison is
                // exact, so pole points must be identical.
                const bool isFlat = points[x] == points[y] || points[y] == points[z];
                if (!isFlat)
                    corners.insert(corners.end(), {x, y, z});
            }
        }
    }
    return corners;
}

std::vector<QVector3D> Net::normals() const
{
    std::vector<QVector3D> sums(points.size());
    const std::vector<int> corners = triangles();
    for (size_t i = 0; i < corners.size(); i += 3) {
        // This normal has unit length, so small triangles count as much as large ones.
        const QVector3D normal = QVector3D::normal(points[corners[i]], points[corners[i + 1]], points[corners[i + 2]]);
        for (size_t corner = i; corner < i + 3; ++corner)
            sums[corners[corner]] += normal;
    }
    // All points of a pole are one.
    for (const auto pole : {sums.begin(), sums.end() - segments})
        std::fill_n(pole, segments, std::accumulate(pole, pole + segments, QVector3D()));
    for (QVector3D &sum : sums)
        sum.normalize();
    return sums;
}

// Needs at least two rings, and a line that isn't parallel to the x axis, or `up` would vanish.
Net wrap(const Shape &shape, QVector3D from, QVector3D to, int rings, int segments, QVector3D squeeze)
{
    const QVector3D axis = (to - from).normalized();
    const QVector3D up = QVector3D::crossProduct(axis, {1, 0, 0}).normalized();
    const QVector3D right = QVector3D::crossProduct(up, axis);

    Net net{rings, segments, {}};
    for (int ring = 0; ring < rings; ++ring) {
        const float t = float(ring) / (rings - 1);
        const float latitude = t * float(M_PI);
        // The sine of a rounded pi isn't quite zero, which would keep the last ring from closing
        // to one point.
        const float width = ring == rings - 1 ? 0 : std::sin(latitude);
        // Ray origins linger near the ends: a quarter of the way through the rings, the origin has
        // moved only 0.16 of the line.
        const QVector3D centre = from + (to - from) * smoothStep(t);
        for (int segment = 0; segment < segments; ++segment) {
            const float longitude = 2 * float(M_PI) * segment / segments;
            const QVector3D around = right * std::cos(longitude) + up * std::sin(longitude);
            const QVector3D direction = (around * width - axis * std::cos(latitude)) * squeeze;
            net.points.push_back(surfacePoint(shape, centre, direction.normalized()));
        }
    }
    return net;
}

} // namespace Sculpting
