#pragma once

#include "engine3d/space/soft_geometry.h"

// A round shape with soft edges, such as a hat, a bowl or a ring: an outline turned about the y axis. The outline is
// pairs of radius and height in the drawn nodes' centimetres, and runs counter-clockwise round the solid, so up its
// outer side. One that ends where it began makes a ring. A picture lies once round the shape and once along it.
class LatheGeometry : public SoftGeometry {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QList<qreal> outline READ outline WRITE setOutline)
    // In degrees, centred on the front.
    Q_PROPERTY(float arc READ arc WRITE setArc)

public:
    QList<qreal> outline() const { return m_outline; }
    void setOutline(const QList<qreal> &outline);
    float arc() const { return m_arc; }
    void setArc(float degrees);

private:
    void build();

    QList<qreal> m_outline;
    float m_arc = 360;
};
