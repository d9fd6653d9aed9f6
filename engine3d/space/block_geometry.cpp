/*
 * Builds a box with round edges from six grids of 6 by 6 vertices. Each vertex is a point on a
 * smaller inner box plus one radius along its normal, so neighbouring faces meet at the same
 * points with the same normals.
 */
#include "engine3d/space/block_geometry.h"

namespace {

// Each as it is seen from outside.
constexpr struct {
    // right × up must point out of the box, as build() takes the normals from it.
    QVector3D right, up;
} faces[] = {{{-1, 0, 0}, {0, 1, 0}}, {{0, 0, 1}, {0, 1, 0}},  {{1, 0, 0}, {0, 0, 1}},
             {{1, 0, 0}, {0, 0, -1}}, {{0, 0, -1}, {0, 1, 0}}, {{1, 0, 0}, {0, 1, 0}}};

// The lines across a face: at which end of its flat middle, and how far round the edge there.
constexpr struct {
    float end, bend;
} lines[] = {{-1, -1}, {-1, -0.4f}, {-1, 0}, {1, 0}, {1, 0.4f}, {1, 1}};

} // namespace

void BlockGeometry::build()
{
    constexpr int perRow = std::size(lines);
    const QVector3D half = m_size / 2;
    // A greater radius would turn the core inside out: size (10, 4, 6) with radius 3 gets radius 2
    // and core (3, 0, 1).
    const float radius = std::min({m_radius, half.x(), half.y(), half.z()});
    const QVector3D core = half - QVector3D(radius, radius, radius);

    QList<Vertex> vertices;
    for (int face = 0; face < int(std::size(faces)); ++face) {
        const auto [right, up] = faces[face];
        const QVector3D out = QVector3D::crossProduct(right, up);
        for (int i = 0; i < perRow * perRow; ++i) {
            const auto column = lines[i % perRow], row = lines[i / perRow];
            const QVector3D onCore = (out + right * column.end + up * row.end) * core;
            const QVector3D bend = out + right * column.bend + up * row.bend;
            // Uses the bend before it is normalized, so the outermost lines reach exactly 0.5 and
            // the face fills its sixth of the picture: face 2 runs from 2/6 to 3/6.
            const QVector3D share = (onCore + bend * radius) / m_size;
            const QVector2D uv((float(face) + 0.5f + QVector3D::dotProduct(share, right)) / std::size(faces),
                               0.5f + QVector3D::dotProduct(share, up));
            vertices.append({onCore + bend.normalized() * radius, bend.normalized(), uv});
        }
    }
    setRings(vertices, perRow, std::size(faces));
}

#include "moc_block_geometry.cpp"
