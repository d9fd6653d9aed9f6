#pragma once

#include <QPolygonF>
#include <QQuick3DGeometry>
#include <QVector2D>
#include <QtQml/qqmlregistration.h>

// What the shapes with soft edges share: a line with its corners rounded, and a skin stretched over rings of points.
class SoftGeometry : public QQuick3DGeometry {
    Q_OBJECT
    QML_ANONYMOUS

protected:
    struct Vertex {
        QVector3D position;
        QVector3D normal;
        QVector2D uv;
    };

    SoftGeometry();

    // One that ends where it began is rounded there too.
    static QPolygonF softLine(const QList<qreal> &pairs);
    // To the right of the way that the line runs.
    static QVector2D outwardAt(const QPolygonF &line, qsizetype i);
    // Each ring runs counter-clockwise round the way to the next, and ends with its first point again. With `patches`,
    // the rings form that many separate pieces of one size.
    void setRings(const QList<Vertex> &vertices, qsizetype ringSize, qsizetype patches = 1);
};
