/*
 * Turns an outline about the y axis: each point of the softened line becomes one row of vertices,
 * and setRings() receives the rows with their length. Both setters rebuild at once, so they may be
 * called in either order.
 */
#include "engine3d/space/lathe_geometry.h"

#include "engine3d/space/space.h"

#include <QLineF>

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
    const QPolygonF line = softLine(m_outline);
    // Too few points span no surface, and the mesh stays as it was.
    if (line.size() < 2)
        return;
    QList<float> along{0};
    for (qsizetype i = 1; i < line.size(); ++i)
        along << along.last() + float(QLineF(line[i - 1], line[i]).length());

    // A wide shape needs more of them to look round.
    const int slices = int(std::clamp(16 * std::sqrt(std::abs(line.boundingRect().right())), 16.0, 96.0));
    QList<Vertex> vertices;
    for (qsizetype i = 0; i < line.size(); ++i) {
        const QVector2D outward = outwardAt(line, i);
        // One more than there are slices: in a full circle the first and last coincide, but need
        // the picture's left and right edge.
        for (int slice = 0; slice <= slices; ++slice) {
            const float around = float(slice) / float(slices);
            // The middle of the arc has angle 0 and so lies towards -z; an arc of 180 runs from
            // -90 to 90 degrees.
            const QVector3D radial = Space::euler(0, (around - 0.5f) * m_arc, 0) * QVector3D(0, 0, -1);
            vertices.append({radial * float(line[i].x()) + Space::up * float(line[i].y()),
                             radial * outward.x() + Space::up * outward.y(),
                             {around, along[i] / along.last()}});
        }
    }
    setRings(vertices, slices + 1);
}

#include "moc_lathe_geometry.cpp"
