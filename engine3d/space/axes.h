#pragma once

#include <QQuaternion>
#include <QVector3D>

// The app counts metres with z forward; the drawn nodes count centimetres with z backward. Only this converts.
namespace Axes {

inline constexpr float unitsPerMetre = 100;

inline QVector3D toQt(QVector3D point)
{
    return QVector3D(point.x(), point.y(), -point.z()) * unitsPerMetre;
}

inline QVector3D fromQt(QVector3D point)
{
    return QVector3D(point.x(), point.y(), -point.z()) / unitsPerMetre;
}

inline QQuaternion toQt(const QQuaternion &rotation)
{
    return {rotation.scalar(), -rotation.x(), -rotation.y(), rotation.z()};
}

inline QQuaternion fromQt(const QQuaternion &rotation)
{
    return toQt(rotation);
}

} // namespace Axes
