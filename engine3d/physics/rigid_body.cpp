/*
 * Keeps one Bullet body in step with one scene node. prepare() compares the node's pose and the
 * colliders with what it stored the last time, passes on the differences, and calls rebuild() when
 * the shape or the kind of body has changed. beginSubstep() then leads a kinematic body along its
 * way or caps a free one's spin, and moveNode() writes a free body's pose back to the node. They
 * share m_pose, the pose that node and body last agreed on: a free node found elsewhere was moved
 * by code.
 */
#include "engine3d/physics/rigid_body.h"

#include "engine3d/physics/bullet_units.h"
#include "engine3d/physics/collider.h"
#include "engine3d/physics/physics_space.h"

#include <btBulletDynamicsCommon.h>

namespace {
// A kinematic body that gets farther than this in one step was put there, and must not kick what it lands on.
constexpr float longestStride = 0.1f;
// A body that stays this slow for two seconds sleeps until something changes, or stacked dice would creep apart.
constexpr float restingSpeed = 0.01f;
constexpr float restingSpin = 0.3f;
} // namespace

RigidBody::RigidBody(QObject *parent)
    : Component3D(parent),
      m_shape(std::make_unique<btCompoundShape>(false)),
      m_body(std::make_unique<btRigidBody>(0, nullptr, m_shape.get()))
{
    m_body->setSleepingThresholds(restingSpeed * Bullet::unitsPerMetre, restingSpin);
    // prepare() sets gravity for each body. Without this flag, entering the world would overwrite
    // it with the world's own.
    m_body->setFlags(BT_DISABLE_WORLD_GRAVITY);
}

RigidBody::~RigidBody()
{
    if (m_space)
        m_space->remove(this);
}

void RigidBody::setKinematic(bool kinematic)
{
    if (kinematic != m_isKinematic) {
        m_body->setLinearVelocity({0, 0, 0});
        m_body->setAngularVelocity({0, 0, 0});
    }
    m_isKinematic = kinematic;
}

QVector3D RigidBody::velocity() const
{
    // Bullet works out a velocity for a kinematic body from its moves; callers get zero instead.
    return isFree() ? Bullet::metres(m_body->getLinearVelocity()) : QVector3D();
}

QVector3D RigidBody::angularVelocity() const
{
    return isFree() ? Bullet::plain(m_body->getAngularVelocity()) : QVector3D();
}

void RigidBody::setVelocity(QVector3D velocity)
{
    // Bullet applies its linear factor to impulses but not to a velocity set directly, so frozen
    // axes are cleared here: (3, 2, 0) with movesAlong (1, 0, 1) becomes (3, 0, 0).
    if (isFree())
        m_body->setLinearVelocity(Bullet::length(velocity * movesAlong));
    m_body->activate();
}

void RigidBody::setAngularVelocity(QVector3D velocity)
{
    if (isFree())
        m_body->setAngularVelocity(Bullet::plain(velocity * turnsAbout));
    m_body->activate();
}

void RigidBody::push(QVector3D velocityChange, QVector3D at)
{
    if (!m_space || !isFree())
        return;
    m_space->takeScene();
    // Bullet divides an impulse by the mass, so multiplying first makes the change the same for
    // light and heavy bodies. The second argument is an offset from the centre of mass, not a
    // point in the world.
    m_body->applyImpulse(Bullet::length(velocityChange * mass), Bullet::length(at - worldCenterOfMass()));
    m_body->activate();
}

void RigidBody::switched(bool on)
{
    // Leaving first keeps the body from entering twice, and lets it change to another space.
    if (m_space)
        m_space->remove(this);
    m_space = on ? PhysicsSpace::around(object()) : nullptr;
    if (m_space)
        m_space->add(this);
}

// Tells Bullet's body all that code and scene have changed since the last step.
void RigidBody::prepare(const QList<Collider *> &colliders)
{
    const Pose now = transform()->pose();
    // The compound holds its children in the body's frame, so moving the whole body leaves these
    // poses as they were.
    const Pose inward = now.inverted();
    std::vector<Part> parts;
    for (const Collider *collider : colliders)
        parts.push_back({collider->m_shape, inward * Bullet::pose(collider->m_object->getWorldTransform())});

    const bool isNew = !m_body->isInWorld();
    // A kinematic body is expected to move, so only a jump counts for it: 0.05 m is a stride, 0.2
    // m a placement.
    const bool wasPut = isFree() ? !now.isNear(m_pose) : now.position.distanceToPoint(m_pose.position) > longestStride;
    // The substeps run from m_from to m_pose. After a placement the two are equal, so the body has
    // no speed to shove with.
    m_from = isNew || wasPut ? now : m_pose;
    m_pose = now;
    if (isNew || wasPut) {
        m_body->setCenterOfMassTransform(Bullet::transform(now));
        // Must follow the line above, which leaves a kinematic body's old pose here; Bullet would
        // take the difference for speed.
        m_body->setInterpolationWorldTransform(Bullet::transform(now));
        m_space->m_isDisturbed = true;
    }

    // Shapes are compared by pointer, order and count. Poses are left out, as the compound can
    // take new ones in place.
    if (isNew || isFree() != m_wasFree || !std::ranges::equal(parts, m_parts, {}, &Part::shape, &Part::shape)) {
        rebuild(std::move(parts));
    } else {
        for (size_t i = 0; i < parts.size(); ++i) {
            // The stored pose stays while the new one is near it, so small drifts add up until
            // they count.
            if (!parts[i].pose.isNear(m_parts[i].pose)) {
                m_parts[i] = parts[i];
                m_shape->updateChildTransform(int(i), Bullet::transform(parts[i].pose));
            }
        }
    }

    // Bullet multiplies the values of two touching bodies by default, so a 1 leaves the free
    // body's own in force: 0.6 * 1 = 0.6.
    m_body->setFriction(isFree() ? friction : 1);
    m_body->setRestitution(isFree() ? bounciness : 1);
    // Bullet scales speed by (1 - damping) to the power of dt, which makes this exp(-drag * dt). A
    // drag of 1 loses about 63% in a second, and no positive drag exceeds Bullet's limit of 1.
    m_body->setDamping(1 - std::exp(-drag), 1 - std::exp(-angularDrag));
    m_body->setLinearFactor(Bullet::plain(movesAlong));
    m_body->setAngularFactor(Bullet::plain(turnsAbout));
    // Only a change is passed on, since waking the body at every step would never let it sleep.
    if (const btVector3 gravity = Bullet::length(useGravity ? m_space->gravity : QVector3D());
        isFree() && gravity != m_body->getGravity()) {
        m_body->setGravity(gravity);
        m_body->activate();
    }
}

// Bullet sorts a body in when it enters the world, so a new shape or kind means leaving and entering again.
void RigidBody::rebuild(std::vector<Part> parts)
{
    // Comes first, because the old shape is freed below and the world must not hold a body that
    // still uses it.
    leave();
    m_parts = std::move(parts);
    m_shape = std::make_unique<btCompoundShape>(false);
    m_thinnest = 1;
    for (const Part &part : m_parts) {
        m_shape->addChildShape(Bullet::transform(part.pose), part.shape.get());
        btVector3 low, high;
        part.shape->getAabb(btTransform::getIdentity(), low, high);
        m_thinnest = std::min(m_thinnest, (high - low)[(high - low).minAxis()] / Bullet::unitsPerMetre);
    }
    m_body->setCollisionShape(m_shape.get());

    m_wasFree = isFree();
    btVector3 inertia(0, 0, 0);
    // A single part gives its own inertia, while the compound's is only that of its bounding box.
    // Without parts it stays zero, and the body can't be turned.
    if (m_wasFree && m_parts.size() == 1)
        m_parts.front().shape->calculateLocalInertia(mass, inertia);
    else if (m_wasFree && !m_parts.empty())
        m_shape->calculateLocalInertia(mass, inertia);
    m_body->setMassProps(m_wasFree ? mass : 0, inertia);
    // Follows setMassProps(), which changes the static flag by itself.
    m_body->setCollisionFlags(m_wasFree ? 0 : btCollisionObject::CF_KINEMATIC_OBJECT);
    // Forced, because setActivationState() can't leave DISABLE_DEACTIVATION again.
    m_body->forceActivationState(m_wasFree ? ACTIVE_TAG : DISABLE_DEACTIVATION);
    m_body->updateInertiaTensor();

    // What isn't free has nothing to gain from meeting the room or its like.
    constexpr int fixed = btBroadphaseProxy::StaticFilter;
    constexpr int all = btBroadphaseProxy::AllFilter;
    m_space->dynamics().addRigidBody(m_body.get(), m_wasFree ? int(btBroadphaseProxy::DefaultFilter) : fixed,
                                     m_wasFree ? all : all ^ fixed);
}

void RigidBody::leave()
{
    if (!m_body->isInWorld())
        return;
    emit leaving();
    m_space->m_isDisturbed = true;
    m_space->dynamics().removeRigidBody(m_body.get());
}

// Enough for the body to move less than half its thickness in each, or it could pass through a wall.
int RigidBody::substepsFor(float dt) const
{
    // At 3 m/s, a dt of 0.02 s and a thickness of 0.02 m this gives 6 substeps of 0.01 m. The
    // lower limit of 0.001 keeps a flat part from dividing by zero. A body at rest, or one that
    // isn't free, asks for 0.
    return int(std::ceil(2 * velocity().length() * dt / std::max(m_thinnest, 0.001f)));
}

void RigidBody::beginSubstep(float progress)
{
    if (isFree())
        return limitSpin();
    m_body->setWorldTransform(Bullet::transform({Space::lerp(m_from.position, m_pose.position, progress),
                                                 QQuaternion::nlerp(m_from.rotation, m_pose.rotation, progress)}));
}

void RigidBody::limitSpin()
{
    const float spin = m_body->getAngularVelocity().length();
    // Scaling the whole vector keeps the axis: a spin of 14 with a limit of 7 is halved.
    if (spin > maxAngularVelocity)
        m_body->setAngularVelocity(m_body->getAngularVelocity() * (maxAngularVelocity / spin));
}

void RigidBody::moveNode()
{
    if (!isFree() || !m_body->isActive())
        return;
    // Collisions may have raised the spin since beginSubstep() capped it.
    limitSpin();
    transform()->setPose(Bullet::pose(m_body->getWorldTransform()));
    // Read back from the node, so that rounding on the way can't look like a placement in
    // prepare().
    m_pose = transform()->pose();
}

#include "moc_rigid_body.cpp"
