/*
 * Does the vector and rotation maths, and the poses and boxes built on it. Rotations are taken to
 * be of length 1, so a conjugate serves as the inverse. Input without a usable direction gives a
 * zero vector, no rotation or an angle of 0 in place of a division by nothing.
 */
#include "engine3d/space/space.h"

#include <QtMath>

#include <algorithm>
#include <cmath>

namespace {
// Vectors up to this length count as having no direction.
constexpr float shortestDirection = 1e-5f;
}

QQuaternion Space::euler(float pitch, float yaw, float roll)
{
    return QQuaternion::fromEulerAngles(pitch, yaw, roll);
}

QQuaternion Space::euler(QVector3D angles)
{
    return QQuaternion::fromEulerAngles(angles);
}

QVector3D Space::eulerAngles(const QQuaternion &rotation)
{
    const QVector3D angles = rotation.toEulerAngles();
    return {wrap360(angles.x()), wrap360(angles.y()), wrap360(angles.z())};
}

float Space::yaw(const QQuaternion &rotation)
{
    return eulerAngles(rotation).y();
}

QQuaternion Space::angleAxis(float degrees, QVector3D axis)
{
    // A zero axis gives no rotation.
    return axis.isNull() ? QQuaternion() : QQuaternion::fromAxisAndAngle(axis, degrees);
}

QQuaternion Space::lookRotation(QVector3D direction, QVector3D upwards)
{
    const QVector3D z = normalized(direction);
    if (z.isNull())
        return {};
    // Only the part of `upwards` that is square to the direction counts, so it needs neither
    // length 1 nor a right angle.
    const QVector3D x = normalized(QVector3D::crossProduct(upwards, z));
    // Looking along `upwards` leaves the roll open, so the shortest turn from forward is taken.
    if (x.isNull())
        return QQuaternion::rotationTo(forward, z);
    return QQuaternion::fromAxes(x, QVector3D::crossProduct(z, x), z).normalized();
}

QVector3D Space::fromJson(const QJsonValue &numbers)
{
    // A value that is no array gives the zero vector, as each index then reads as undefined.
    return {float(numbers[0].toDouble()), float(numbers[1].toDouble()), float(numbers[2].toDouble())};
}

QVector3D Space::normalized(QVector3D vector)
{
    const float length = vector.length();
    return length > shortestDirection ? vector / length : QVector3D();
}

QVector3D Space::flat(QVector3D vector)
{
    return {vector.x(), 0, vector.z()};
}

float Space::angle(QVector3D from, QVector3D to)
{
    if (from.length() * to.length() < 1e-15f)
        return 0;
    // Needs no vectors of length 1, and stays exact near 0 and 180 degrees, where an arc cosine
    // would not.
    return qRadiansToDegrees(std::atan2(QVector3D::crossProduct(from, to).length(), QVector3D::dotProduct(from, to)));
}

float Space::angle(const QQuaternion &from, const QQuaternion &to)
{
    const QQuaternion turn = from.conjugated() * to;
    // A quaternion and its negative are the same rotation. Without the abs, the long way round
    // could be measured, such as 310 degrees in place of 50.
    return 2 * qRadiansToDegrees(std::atan2(turn.vector().length(), std::abs(turn.scalar())));
}

float Space::wrap360(float degrees)
{
    const float wrapped = degrees - std::floor(degrees / 360) * 360;
    // A tiny negative angle plus 360 rounds to 360 itself, which has to become 0.
    return wrapped < 360 ? wrapped : 0;
}

float Space::wrap180(float degrees)
{
    // 190 becomes 370, then 10, then -170; 180 itself comes out as -180.
    return wrap360(degrees + 180) - 180;
}

QVector3D Space::lerp(QVector3D from, QVector3D to, float t)
{
    return from + (to - from) * std::clamp(t, 0.0f, 1.0f);
}

QVector3D Space::moveTowards(QVector3D from, QVector3D to, float maxDistance)
{
    const float distance = from.distanceToPoint(to);
    // Arriving is settled first, so two equal points never lead to a division by 0. It also lands
    // exactly on the target.
    return distance <= maxDistance ? to : lerp(from, to, maxDistance / distance);
}

QQuaternion Space::rotateTowards(const QQuaternion &from, const QQuaternion &to, float maxDegrees)
{
    const float degrees = angle(from, to);
    return degrees <= maxDegrees ? to : QQuaternion::slerp(from, to, maxDegrees / degrees).normalized();
}

Pose Pose::operator*(const Pose &inner) const
{
    // Takes a pose given inside this one to the space around it, so the outer pose stands on the
    // left.
    return {position + rotation * inner.position, rotation * inner.rotation};
}

Pose Pose::inverted() const
{
    const QQuaternion back = rotation.conjugated();
    return {back * -position, back};
}

bool Pose::isNear(const Pose &other) const
{
    // The vector part is the sine of half the angle between them: its limit of about 0.0003 is
    // near 0.036 degrees.
    return (position - other.position).lengthSquared() < 1e-10f
           && (rotation.conjugated() * other.rotation).vector().lengthSquared() < 1e-7f;
}

Bounds::Bounds(QVector3D corner, QVector3D opposite)
{
    add(corner);
    add(opposite);
}

void Bounds::add(QVector3D point)
{
    // The starting corners, 1 and -1, only mark an empty box. The first point has to replace both,
    // or they would count as part of it.
    if (isEmpty())
        m_min = m_max = point;
    for (int axis = 0; axis < 3; ++axis) {
        m_min[axis] = std::min(m_min[axis], point[axis]);
        m_max[axis] = std::max(m_max[axis], point[axis]);
    }
}

bool Bounds::contains(QVector3D point) const
{
    // Points on the border are inside. An empty box holds none, as no number is both at least 1
    // and at most -1.
    for (int axis = 0; axis < 3; ++axis) {
        if (point[axis] < m_min[axis] || point[axis] > m_max[axis])
            return false;
    }
    return true;
}

QList<QVector3D> Bounds::corners() const
{
    QList<QVector3D> corners;
    // The bits of i choose the greater x, y and z: corner 5 has the greatest x and z and the least
    // y.
    for (int i = 0; i < 8 && !isEmpty(); ++i)
        corners.append({(i & 1 ? m_max : m_min).x(), (i & 2 ? m_max : m_min).y(), (i & 4 ? m_max : m_min).z()});
    return corners;
}
