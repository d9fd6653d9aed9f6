/*
 * Keeps one Bullet collision object in step with a node. Switching on lists the collider in the
 * space around its object; switching off or destruction takes it out again. Before the object is
 * used, `placed` brings its shape and position up to date, so moving or scaling the node needs no
 * signal. The shapes measure their half extents in metres and convert them to Bullet's lengths
 * when they are built.
 */
#include "engine3d/physics/collider.h"

#include "engine3d/physics/bullet_units.h"
#include "engine3d/physics/physics_space.h"

#include <btBulletCollisionCommon.h>

Collider::Collider(QObject *parent) : Component3D(parent), m_object(std::make_unique<btCollisionObject>())
{
    // Bullet multiplies the values of both sides, so against the room a body's own count.
    m_object->setFriction(1);
    m_object->setRestitution(1);
}

Collider::~Collider()
{
    if (m_space)
        m_space->remove(this);
}

QVector3D Collider::farthestPoint(QVector3D direction)
{
    const btTransform &frame = placed()->getWorldTransform();
    const auto *shape = static_cast<btConvexShape *>(m_shape.get());
    // Multiplying by the basis from the right turns the direction into the shape's own axes; the
    // frame then takes the point found back to the world.
    return Bullet::metres(frame * shape->localGetSupportingVertex(Bullet::plain(direction) * frame.getBasis()));
}

void Collider::switched(bool on)
{
    if (m_space)
        m_space->remove(this);
    m_space = on ? PhysicsSpace::around(object()) : nullptr;
    if (m_space)
        m_space->add(this);
}

// Bullet's object, brought to the node's present size and place.
btCollisionObject *Collider::placed()
{
    const QVector3D half = halfExtents(transform()->worldScale());
    if (!m_shape || half.distanceToPoint(m_halfExtents) > 1e-5f) {
        // It leaves Bullet's world before its shape changes, since the world keeps bounds and
        // contacts of the old one. The next step puts it back if it still stands by itself.
        if (m_space)
            m_space->setSolid(this, false);
        m_halfExtents = half;
        m_shape = makeShape(half);
        m_object->setCollisionShape(m_shape.get());
    }
    const btTransform now = Bullet::transform(pose());
    if (m_object->getBroadphaseHandle() && !(now == m_object->getWorldTransform()))
        m_space->m_isDisturbed = true;
    m_object->setWorldTransform(now);
    return m_object.get();
}

std::shared_ptr<btCollisionShape> BoxCollider::makeShape(QVector3D halfExtents) const
{
    return std::shared_ptr<btCollisionShape>(new btBoxShape(Bullet::length(halfExtents)));
}

QVector3D SphereCollider::halfExtents(QVector3D scale) const
{
    return Space::one * radius * std::max({scale.x(), scale.y(), scale.z()});
}

std::shared_ptr<btCollisionShape> SphereCollider::makeShape(QVector3D halfExtents) const
{
    return std::shared_ptr<btCollisionShape>(new btSphereShape(Bullet::length(halfExtents).x()));
}

QVector3D CylinderCollider::halfExtents(QVector3D scale) const
{
    const float across = radius * std::max(scale.x(), scale.z());
    return {across, height * scale.y() / 2, across};
}

std::shared_ptr<btCollisionShape> CylinderCollider::makeShape(QVector3D halfExtents) const
{
    return std::shared_ptr<btCollisionShape>(new btCylinderShape(Bullet::length(halfExtents)));
}

std::shared_ptr<btCollisionShape> CapsuleCollider::makeShape(QVector3D halfExtents) const
{
    const btVector3 half = Bullet::length(halfExtents);
    // Bullet wants the distance between the centres of the round ends. Radius 0.5 and height 2
    // leave 1 metre, while height 1 leaves 0, a ball.
    return std::shared_ptr<btCollisionShape>(new btCapsuleShape(half.x(), 2 * std::max(half.y() - half.x(), 0.0f)));
}

#include "moc_collider.cpp"
