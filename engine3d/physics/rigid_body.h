#pragma once

#include "engine3d/space/component_3d.h"

#include <memory>
#include <vector>

class Collider;
class PhysicsSpace;
class btCollisionShape;
class btCompoundShape;
class btRigidBody;

// Hands its node to the physics, with the colliders on and below it as its shape and the node's origin as its centre
// of mass. A kinematic body is moved by code and shoves the others. Code may place a free body too: it goes on from
// there.
class RigidBody : public Component3D {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool isKinematic READ isKinematic WRITE setKinematic)
    SCENE_FIELD(bool, useGravity, true)
    SCENE_FIELD(float, mass, 0.1f) // kilograms
    SCENE_FIELD(float, drag, 0)    // the share of its speed that it loses in a second, for small values
    SCENE_FIELD(float, angularDrag, 0.05f)
    SCENE_FIELD(float, friction, 0.6f)
    SCENE_FIELD(float, bounciness, 0)
    SCENE_FIELD(float, maxAngularVelocity, 7)
    // 1 for each axis of the world that is free, 0 for each that is frozen.
    SCENE_FIELD(QVector3D, movesAlong, Space::one)
    SCENE_FIELD(QVector3D, turnsAbout, Space::one)
public:
    explicit RigidBody(QObject *parent = nullptr);
    ~RigidBody() override;

    bool isKinematic() const { return m_isKinematic; }
    // Becoming kinematic stops the body, and a kinematic one takes no velocity.
    void setKinematic(bool kinematic);
    void freeze() { movesAlong = turnsAbout = {}; }

    // Metres a second, and radians a second about the vector's axis.
    QVector3D velocity() const;
    QVector3D angularVelocity() const;
    void setVelocity(QVector3D velocity);
    void setAngularVelocity(QVector3D velocity);
    QVector3D worldCenterOfMass() const { return transform()->position(); }
    // A change of velocity whatever the mass. Off centre, it also sets the body spinning.
    void push(QVector3D velocityChange, QVector3D at);

signals:
    // Before Bullet's body leaves its world, if only for a moment.
    void leaving();

protected:
    void switched(bool on) override;

private:
    friend class HingeJoint;
    friend class PhysicsSpace;

    struct Part {
        std::shared_ptr<btCollisionShape> shape;
        Pose pose;
    };

    bool isFree() const { return !m_isKinematic && !(movesAlong.isNull() && turnsAbout.isNull()); }
    void prepare(const QList<Collider *> &colliders);
    void rebuild(std::vector<Part> parts);
    void leave();
    int substepsFor(float dt) const;
    void beginSubstep(float progress);
    void limitSpin();
    void moveNode();

    QPointer<PhysicsSpace> m_space;
    bool m_isKinematic = false;
    bool m_wasFree = false;
    float m_thinnest = 0;
    Pose m_from;
    Pose m_pose;
    std::vector<Part> m_parts;
    std::unique_ptr<btCompoundShape> m_shape;
    std::unique_ptr<btRigidBody> m_body;
};
