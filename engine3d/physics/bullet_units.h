#pragma once

#include "engine3d/space/space.h"

#include <LinearMath/btTransform.h>

// Bullet's margins and thresholds suit bodies about a metre across. Toys and pellets measure a few centimetres, so
// every length is blown up on its way in. The axes stay as they are: the mechanics don't mind the handedness.
namespace Bullet {

inline constexpr float unitsPerMetre = 25;

inline btVector3 plain(QVector3D vector)
{
    return {vector.x(), vector.y(), vector.z()};
}

inline QVector3D plain(const btVector3 &vector)
{
    return {vector.x(), vector.y(), vector.z()};
}

inline btVector3 length(QVector3D metres)
{
    return plain(metres * unitsPerMetre);
}

inline QVector3D metres(const btVector3 &length)
{
    return plain(length) / unitsPerMetre;
}

inline btTransform transform(const Pose &pose)
{
    const QQuaternion &q = pose.rotation;
    return btTransform(btQuaternion(q.x(), q.y(), q.z(), q.scalar()), length(pose.position));
}

inline Pose pose(const btTransform &transform)
{
    const btQuaternion q = transform.getRotation();
    return {metres(transform.getOrigin()), QQuaternion(q.w(), q.x(), q.y(), q.z())};
}

} // namespace Bullet
