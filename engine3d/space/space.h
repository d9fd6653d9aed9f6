#pragma once

#include <QJsonValue>
#include <QList>
#include <QQuaternion>
#include <QVector3D>

// The app's maths: metres and degrees, x right, y up, z forward (left-handed). A positive yaw turns to the right,
// a positive pitch looks down.
namespace Space {

inline constexpr QVector3D right{1, 0, 0};
inline constexpr QVector3D up{0, 1, 0};
inline constexpr QVector3D forward{0, 0, 1};
inline constexpr QVector3D one{1, 1, 1};

// Rolls about z first, then pitches about x, then yaws about y.
QQuaternion euler(float pitch, float yaw, float roll);
QQuaternion euler(QVector3D angles);
// Pitch, yaw and roll, each from 0 up to 360.
QVector3D eulerAngles(const QQuaternion &rotation);
float yaw(const QQuaternion &rotation);
QQuaternion angleAxis(float degrees, QVector3D axis);
// No rotation for a direction without length.
QQuaternion lookRotation(QVector3D direction, QVector3D upwards = up);

// [x, y, z]; what is missing is 0.
QVector3D fromJson(const QJsonValue &numbers);

// The zero vector for one too short to have a direction.
QVector3D normalized(QVector3D vector);
QVector3D flat(QVector3D vector);
// From 0 to 180; 0 when a vector has no length.
float angle(QVector3D from, QVector3D to);
float angle(const QQuaternion &from, const QQuaternion &to);
// The same angle from 0 up to 360, and from -180 up to 180.
float wrap360(float degrees);
float wrap180(float degrees);

// `t` is held between 0 and 1.
QVector3D lerp(QVector3D from, QVector3D to, float t);
QVector3D moveTowards(QVector3D from, QVector3D to, float maxDistance);
QQuaternion rotateTowards(const QQuaternion &from, const QQuaternion &to, float maxDegrees);

} // namespace Space

struct Pose {
    QVector3D position;
    QQuaternion rotation;

    Pose operator*(const Pose &inner) const;
    Pose inverted() const;
    // Within a hundredth of a millimetre and a few hundredths of a degree.
    bool isNear(const Pose &other) const;
};

struct Ray {
    QVector3D origin;
    QVector3D direction; // of length 1

    QVector3D at(float distance) const { return origin + direction * distance; }
};

// A box along the axes. It starts empty and grows around what is added.
class Bounds {
public:
    Bounds() = default;
    Bounds(QVector3D corner, QVector3D opposite);

    void add(QVector3D point);
    bool isEmpty() const { return m_min.x() > m_max.x(); }
    bool contains(QVector3D point) const;
    QVector3D min() const { return m_min; }
    QVector3D max() const { return m_max; }
    QVector3D center() const { return (m_min + m_max) / 2; }
    QVector3D size() const { return isEmpty() ? QVector3D() : m_max - m_min; }
    QVector3D extents() const { return size() / 2; }
    QList<QVector3D> corners() const;

private:
    QVector3D m_min = Space::one;
    QVector3D m_max = -Space::one;
};
