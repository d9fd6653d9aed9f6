/*
 * Ties the body on this object to another by a Bullet hinge, built once both bodies are in the
 * joint's space. Each `aboutToSimulate` calls `takeHold`, which tries again until they are; a
 * body's `leaving` calls `letGo`, after which a later step may build the hinge anew.
 */
#include "engine3d/physics/hinge_joint.h"

#include "engine/scene/scene_tree.h"
#include "engine3d/physics/bullet_units.h"
#include "engine3d/physics/physics_space.h"

#include <btBulletDynamicsCommon.h>

HingeJoint::HingeJoint(QObject *parent) : Component3D(parent) {}

HingeJoint::~HingeJoint()
{
    letGo();
}

void HingeJoint::switched(bool on)
{
    letGo();
    // The frames outlast `letGo`, so a hinge rebuilt after a body left keeps its first pose, from
    // which the limits count. Switching makes it take a new one.
    m_frames.reset();
    if (m_space)
        m_space->disconnect(this);
    m_space = on ? PhysicsSpace::around(object()) : nullptr;
    if (m_space)
        connect(m_space, &PhysicsSpace::aboutToSimulate, this, &HingeJoint::takeHold);
}

void HingeJoint::takeHold()
{
    if (m_hinge)
        return m_hinge->getRigidBodyB().activate(); // It must follow the other body, which doesn't wake it.
    RigidBody *own = SceneTree::get<RigidBody>(object());
    if (!own || !connectedBody || own->m_space != m_space || connectedBody->m_space != m_space)
        return;

    if (!m_frames) {
        // Bullet's hinge turns about the z axis of its frame.
        const Pose pin{transform()->transformPoint(anchor), transform()->rotation() * Space::lookRotation(axis)};
        m_frames = {connectedBody->transform()->pose().inverted() * pin, transform()->pose().inverted() * pin};
    }
    m_hinge =
        std::make_unique<btHingeConstraint>(*connectedBody->m_body, *own->m_body, Bullet::transform(m_frames->first),
                                            Bullet::transform(m_frames->second), true);
    if (m_limits)
        m_hinge->setLimit(btRadians(m_limits->first), btRadians(m_limits->second));
    // True keeps the two linked bodies from colliding with each other.
    m_space->dynamics().addConstraint(m_hinge.get(), true);
    for (RigidBody *body : {own, connectedBody.data()})
        connect(body, &RigidBody::leaving, this, &HingeJoint::letGo, Qt::UniqueConnection);
}

void HingeJoint::letGo()
{
    if (m_hinge && m_space)
        m_space->dynamics().removeConstraint(m_hinge.get());
    m_hinge.reset();
}

#include "moc_hinge_joint.cpp"
