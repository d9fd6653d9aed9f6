#pragma once

#include "engine3d/space/soft_geometry.h"

// A box with round edges, about its middle, in the drawn nodes' centimetres. A picture holds its six faces side by
// side: back, left, bottom, top, right, front.
class BlockGeometry : public SoftGeometry {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVector3D size MEMBER m_size NOTIFY reshaped)
    Q_PROPERTY(float radius MEMBER m_radius NOTIFY reshaped)

public:
    BlockGeometry() { connect(this, &BlockGeometry::reshaped, this, &BlockGeometry::build); }

signals:
    void reshaped();

private:
    void build();

    QVector3D m_size;
    float m_radius = 1;
};
