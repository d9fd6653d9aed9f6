#pragma once

#include <QQuick3DGeometry>
#include <QtQml/qqmlregistration.h>

// A box with round edges, about its middle, in the drawn nodes' centimetres. A picture holds its six faces side by
// side: back, left, bottom, top, right, front.
class BlockGeometry : public QQuick3DGeometry {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVector3D size MEMBER m_size NOTIFY shapeChanged)
    Q_PROPERTY(float radius MEMBER m_radius NOTIFY shapeChanged)

public:
    BlockGeometry();

signals:
    void shapeChanged();

private:
    void build();

    QVector3D m_size;
    float m_radius = 1;
};
