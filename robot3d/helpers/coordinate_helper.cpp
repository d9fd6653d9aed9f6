/*
 * Converts between points and places around the vertical axis, and blends two such places.
 */
#include "robot3d/helpers/coordinate_helper.h"

#include "engine3d/space/space.h"

#include <QtMath>

namespace CoordinateHelper {

QVector3D CylindricalCoordinate::ToOrthographic() const
{
    return {r * std::sin(theta), y, r * std::cos(theta)};
}

CylindricalCoordinate CylindricalCoordinate::Lerp(const CylindricalCoordinate &a, const CylindricalCoordinate &b,
                                                  float t)
{
    t = std::clamp(t, 0.0f, 1.0f);
    // From -135 to 135 degrees the difference is 270, which becomes -90, so half way is -180. The
    // resulting angle isn't wrapped again.
    float turn = Space::wrap360(qRadiansToDegrees(b.theta - a.theta));
    if (turn > 180)
        turn -= 360;
    return {std::lerp(a.r, b.r, t), a.theta + qDegreesToRadians(turn) * t, std::lerp(a.y, b.y, t)};
}

QString CylindricalCoordinate::ToString() const
{
    return QString("(%1, %2, %3)").arg(r).arg(theta).arg(y);
}

CylindricalCoordinate ToCylindrical(QVector3D v)
{
    // x comes first, so that angle 0 points along +z as in ToOrthographic().
    return {std::hypot(v.x(), v.z()), std::atan2(v.x(), v.z()), v.y()};
}

} // namespace CoordinateHelper
