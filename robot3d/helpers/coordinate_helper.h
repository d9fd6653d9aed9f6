#pragma once

#include <QString>
#include <QVector3D>

namespace CoordinateHelper {

// A place by its distance from the vertical axis, its angle about it (radians from forward) and its height.
struct CylindricalCoordinate {
    float r = 0;
    float theta = 0;
    float y = 0;

    QVector3D ToOrthographic() const;
    // The shorter way round; `t` is held between 0 and 1.
    static CylindricalCoordinate Lerp(const CylindricalCoordinate &a, const CylindricalCoordinate &b, float t);
    QString ToString() const;
};

CylindricalCoordinate ToCylindrical(QVector3D v);

} // namespace CoordinateHelper
