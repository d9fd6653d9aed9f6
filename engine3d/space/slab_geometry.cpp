/*
 * Lays the softened edge out as six rings from the back to the front, each drawn in and moved
 * along z by its tilt, and has setRings() stretch one skin over them.
 */
#include "engine3d/space/slab_geometry.h"

#include <QtMath>

void SlabGeometry::build()
{
    if (m_edge.size() < 6 || m_thickness <= 0)
        return;
    const QPolygonF line = softLine(m_edge + m_edge.first(2));
    const QRectF box = line.boundingRect();
    const float half = m_thickness / 2;
    const float rounding = std::min(0.7f * half, float(std::min(box.width(), box.height())) / 4);

    // From the middle of the back over the rim to the middle of the face.
    const int tilts[] = {-90, -90, -35, 35, 90, 90};
    QList<Vertex> vertices;
    for (const int &tilt : tilts) {
        // Told by address, since -90 and 90 each stand twice: the first and last rings shrink to
        // the origin and so close the back and the face.
        const bool isMiddle = &tilt == std::begin(tilts) || &tilt == std::end(tilts) - 1;
        const float out = std::cos(qDegreesToRadians(float(tilt))), ahead = std::sin(qDegreesToRadians(float(tilt)));
        // With half 1 and rounding 0.7, a tilt of 35 gives 0.3 + 0.7 * 0.57 = 0.7, and 90 gives 1.
        const float z = std::copysign(half - rounding, ahead) + rounding * ahead;
        for (qsizetype i = 0; i < line.size(); ++i) {
            const QVector2D outward = outwardAt(line, i);
            const QVector2D place = isMiddle ? QVector2D() : QVector2D(line[i]) - outward * rounding * (1 - out);
            vertices.append({{place, z},
                             {outward * out, ahead},
                             (place - QVector2D(box.topLeft())) / QVector2D(float(box.width()), float(box.height()))});
        }
    }
    setRings(vertices, line.size());
}

#include "moc_slab_geometry.cpp"
