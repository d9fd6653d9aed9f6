/*
 * Builds the mesh of a rounded box as six patches of vertices, one per face. The constructor
 * declares the vertex layout and ties build to shapeChanged, so there is no mesh until size or
 * radius first changes, and a later change rebuilds it whole. build works from the faces and lines
 * tables, whose order decides both the places in the picture and the winding of the triangles.
 */
#include "robot3d/room/block_geometry.h"

#include <QVector2D>

namespace {

struct Vertex {
    QVector3D position;
    QVector3D normal;
    QVector2D uv;
};

// Each as it is seen from outside.
constexpr struct {
    QVector3D right, up;
} faces[] = {{{-1, 0, 0}, {0, 1, 0}}, {{0, 0, 1}, {0, 1, 0}},  {{1, 0, 0}, {0, 0, 1}},
             {{1, 0, 0}, {0, 0, -1}}, {{0, 0, -1}, {0, 1, 0}}, {{1, 0, 0}, {0, 1, 0}}};

// The lines across a face: at which end of its flat middle, and how far round the edge there.
constexpr struct {
    // A bend of 1 lies 45 degrees round, where the neighbouring face takes over; 0.4 gives about
    // 22 degrees, roughly halfway.
    float end, bend;
} lines[] = {{-1, -1}, {-1, -0.4f}, {-1, 0}, {1, 0}, {1, 0.4f}, {1, 1}};

} // namespace

BlockGeometry::BlockGeometry()
{
    setStride(sizeof(Vertex));
    addAttribute(Attribute::PositionSemantic, offsetof(Vertex, position), Attribute::F32Type);
    addAttribute(Attribute::NormalSemantic, offsetof(Vertex, normal), Attribute::F32Type);
    addAttribute(Attribute::TexCoordSemantic, offsetof(Vertex, uv), Attribute::F32Type);
    addAttribute(Attribute::IndexSemantic, 0, Attribute::U16Type);
    connect(this, &BlockGeometry::shapeChanged, this, &BlockGeometry::build);
}

void BlockGeometry::build()
{
    constexpr int perRow = std::size(lines);
    const QVector3D half = m_size / 2;
    // A radius above half the shortest side would turn the core inside out: size (10, 2, 4) with
    // radius 3 gives radius 1 and core (4, 0, 1).
    const float radius = std::min({m_radius, half.x(), half.y(), half.z()});
    const QVector3D core = half - QVector3D(radius, radius, radius);

    QByteArray vertices, triangles;
    const auto add = [](QByteArray &bytes, const auto &value) {
        bytes.append(reinterpret_cast<const char *>(&value), sizeof value);
    };
    for (int face = 0, here = 0; face < int(std::size(faces)); ++face) {
        const auto [right, up] = faces[face];
        const QVector3D out = QVector3D::crossProduct(right, up);
        for (int i = 0; i < perRow * perRow; ++i, ++here) {
            const auto column = lines[i % perRow], row = lines[i / perRow];
            const QVector3D onCore = (out + right * column.end + up * row.end) * core;
            const QVector3D bend = out + right * column.bend + up * row.bend;
            // The bend isn't normalised here: it reaches 1 at the rim, so share runs from -0.5 to
            // 0.5 and the face fills its whole sixth of the picture.
            const QVector3D share = (onCore + bend * radius) / m_size;
            const QVector2D uv((float(face) + 0.5f + QVector3D::dotProduct(share, right)) / std::size(faces),
                               0.5f + QVector3D::dotProduct(share, up));
            add(vertices, Vertex{onCore + bend.normalized() * radius, bend.normalized(), uv});
            // The first row and column have nothing before them to join. Corners run anticlockwise
            // as seen from outside, and 6 * 36 = 216 vertices fit in quint16.
            if (const int below = here - perRow; i >= perRow && i % perRow > 0) {
                for (const int corner : {below - 1, below, here, below - 1, here, here - 1})
                    add(triangles, quint16(corner));
            }
        }
    }
    setVertexData(vertices);
    setIndexData(triangles);
    setBounds(-half, half);
    update();
}

#include "moc_block_geometry.cpp"
