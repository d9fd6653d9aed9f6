/*
 * Turns rings of points into the vertex and index buffers that Qt Quick 3D draws. The constructor
 * fixes the layout once, and setRings() then replaces the data under it as often as a shape
 * changes. softLine() and outwardAt() prepare the points and normals of such rings.
 */
#include "engine3d/space/soft_geometry.h"

#include "engine3d/space/space.h"

#include <QLineF>

namespace {

// Copies the raw memory, so T must be plain data without pointers.
template <class T> QByteArray bytesOf(const QList<T> &values)
{
    return {reinterpret_cast<const char *>(values.constData()), values.size() * qsizetype(sizeof(T))};
}

} // namespace

SoftGeometry::SoftGeometry()
{
    // These offsets and types have to match Vertex and the quint32 indices of setRings().
    setStride(sizeof(Vertex));
    addAttribute(Attribute::PositionSemantic, offsetof(Vertex, position), Attribute::F32Type);
    addAttribute(Attribute::NormalSemantic, offsetof(Vertex, normal), Attribute::F32Type);
    addAttribute(Attribute::TexCoordSemantic, offsetof(Vertex, uv), Attribute::F32Type);
    addAttribute(Attribute::IndexSemantic, 0, Attribute::U32Type);
}

// Each round cuts every corner off at a quarter of its sides.
QPolygonF SoftGeometry::softLine(const QList<qreal> &pairs)
{
    // An odd number at the end has no partner and is dropped.
    QPolygonF line;
    for (qsizetype i = 1; i < pairs.size(); i += 2)
        line << QPointF(pairs[i - 1], pairs[i]);
    for (int round = 0; round < 2 && line.size() >= 2; ++round) {
        QPolygonF cut;
        for (qsizetype i = 1; i < line.size(); ++i)
            cut << QLineF(line[i - 1], line[i]).pointAt(0.25) << QLineF(line[i - 1], line[i]).pointAt(0.75);
        // A side from 0 to 8 became 2 and 6, so the old ends are gone: a closed line is closed
        // again, an open one gets its ends back.
        if (line.isClosed()) {
            cut << cut.constFirst();
        } else {
            cut.first() = line.first();
            cut.last() = line.last();
        }
        line = cut;
    }
    return line;
}

QVector2D SoftGeometry::outwardAt(const QPolygonF &line, qsizetype i)
{
    const qsizetype last = line.size() - 1;
    // The last point of a closed line repeats the first, so the neighbour across the seam is one
    // further in. Both then get the same normal and no crease shows.
    const QPointF before = line[i > 0 ? i - 1 : line.isClosed() ? last - 1 : 0];
    const QPointF after = line[i < last ? i + 1 : line.isClosed() ? 1 : last];
    return QVector2D(float(after.y() - before.y()), float(before.x() - after.x())).normalized();
}

void SoftGeometry::setRings(const QList<Vertex> &vertices, qsizetype ringSize, qsizetype patches)
{
    QList<quint32> triangles;
    Bounds bounds;
    for (quint32 here = 0; here < vertices.size(); ++here) {
        bounds.add(vertices[here].position);
        // The first ring of a patch and the first point of a ring have nothing behind them to
        // join. With rings of 5, point 7 gives the triangles 1 2 7 and 1 7 6.
        if (const auto below = quint32(here - ringSize);
            here % (vertices.size() / patches) >= ringSize && here % ringSize > 0)
            triangles << below - 1 << below << here << below - 1 << here << here - 1;
    }
    setVertexData(bytesOf(vertices));
    setIndexData(bytesOf(triangles));
    setBounds(bounds.min(), bounds.max());
    update();
}

#include "moc_soft_geometry.cpp"
