#pragma once

#include "engine3d/space/soft_geometry.h"

// A flat shape with a rounded rim, such as a biscuit or a leaf, that faces the viewer. Its edge is pairs of x and y in
// the drawn nodes' centimetres, counter-clockwise round the origin, from which all of it can be seen. A picture covers
// its face.
class SlabGeometry : public SoftGeometry {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QList<qreal> edge MEMBER m_edge NOTIFY reshaped)
    Q_PROPERTY(float thickness MEMBER m_thickness NOTIFY reshaped)

public:
    SlabGeometry() { connect(this, &SlabGeometry::reshaped, this, &SlabGeometry::build); }

signals:
    void reshaped();

private:
    void build();

    QList<qreal> m_edge;
    float m_thickness = 0;
};
