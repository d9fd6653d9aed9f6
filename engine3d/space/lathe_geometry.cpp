#include "engine3d/space/lathe_geometry.h"

#include "engine3d/space/space.h"

#include <QLineF>

namespace {

struct Vertex {
    QVector3D position;
    QVector3D normal;
    QVector2D uv;
};

// Each round cuts every corner off at a quarter of its sides.
QPolygonF softened(QPolygonF line)
{
    for (int round = 0; round < 2; ++round) {
        QPolygonF cut;
        for (qsizetype i = 1; i < line.size(); ++i)
            cut << QLineF(line[i - 1], line[i]).pointAt(0.25) << QLineF(line[i - 1], line[i]).pointAt(0.75);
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

QVector2D outwardAt(const QPolygonF &line, qsizetype i)
{
    const qsizetype last = line.size() - 1;
    const QPointF before = line[i > 0 ? i - 1 : line.isClosed() ? last - 1 : 0];
    const QPointF after = line[i < last ? i + 1 : line.isClosed() ? 1 : last];
    return QVector2D(float(after.y() - before.y()), float(before.x() - after.x())).normalized();
}

template <class T> QByteArray bytesOf(const QList<T> &values)
{
    return {reinterpret_cast<const char *>(values.constData()), values.size() * qsizetype(sizeof(T))};
}

} // namespace

LatheGeometry::LatheGeometry()
{
    setStride(sizeof(Vertex));
    addAttribute(Attribute::PositionSemantic, offsetof(Vertex, position), Attribute::F32Type);
    addAttribute(Attribute::NormalSemantic, offsetof(Vertex, normal), Attribute::F32Type);
    addAttribute(Attribute::TexCoordSemantic, offsetof(Vertex, uv), Attribute::F32Type);
    addAttribute(Attribute::IndexSemantic, 0, Attribute::U32Type);
}

void LatheGeometry::setOutline(const QList<qreal> &outline)
{
    m_outline = outline;
    build();
}

void LatheGeometry::setArc(float degrees)
{
    m_arc = degrees;
    build();
}

void LatheGeometry::build()
{
    QPolygonF line;
    for (qsizetype i = 1; i < m_outline.size(); i += 2)
        line << QPointF(m_outline[i - 1], m_outline[i]);
    if (line.size() < 2)
        return;
    line = softened(line);
    QList<float> along{0};
    for (qsizetype i = 1; i < line.size(); ++i)
        along << along.last() + float(QLineF(line[i - 1], line[i]).length());

    // A wide shape needs more of them to look round.
    const int slices = int(std::clamp(16 + 2 * line.boundingRect().right(), 16.0, 96.0));
    QList<Vertex> vertices;
    QList<quint32> triangles;
    Bounds bounds;
    for (qsizetype i = 0; i < line.size(); ++i) {
        const QVector2D outward = outwardAt(line, i);
        for (int slice = 0; slice <= slices; ++slice) {
            const float around = float(slice) / float(slices);
            const QVector3D radial = Space::euler(0, (around - 0.5f) * m_arc, 0) * QVector3D(0, 0, -1);
            vertices.append({radial * float(line[i].x()) + Space::up * float(line[i].y()),
                             radial * outward.x() + Space::up * outward.y(),
                             {around, along[i] / along.last()}});
            bounds.add(vertices.last().position);
            if (const auto here = quint32(vertices.size() - 1), below = here - slices - 1; i > 0 && slice > 0)
                triangles << below - 1 << below << here << below - 1 << here << here - 1;
        }
    }

    setVertexData(bytesOf(vertices));
    setIndexData(bytesOf(triangles));
    setBounds(bounds.min(), bounds.max());
    update();
}

#include "moc_lathe_geometry.cpp"
