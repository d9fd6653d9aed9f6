#pragma once

#include "engine3d/space/component_3d.h"

#include <memory>

class PhysicsSpace;
class RigidBody;
class btCollisionObject;
class btCollisionShape;

// The shape by which an object is hit, tapped and walked round, drawn or not. It moves with the nearest RigidBody
// around it and stands still without one. Its measures are metres in the node's own space and grow with the node's
// scale: unset, they fit Qt's "#Cube", "#Sphere" and "#Cylinder".
class Collider : public Component3D {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Choose a shape")
    SCENE_FIELD(QVector3D, center, {})
    // A trigger stops nothing. It reports the colliders in it, as long as one of the two has a body.
    SCENE_FIELD(bool, isTrigger, false)
    // Fingers pass through a trigger unless this is set.
    SCENE_FIELD(bool, isTouchable, false)
public:
    ~Collider() override;

    Pose pose() const { return {transform()->transformPoint(center), transform()->rotation()}; }
    // The outermost point in a direction of the world.
    QVector3D farthestPoint(QVector3D direction);

signals:
    // After each physics step, on the trigger and on its visitor.
    void triggerEntered(Collider *other);
    void triggerStayed(Collider *other);
    void triggerLeft(Collider *other);

protected:
    explicit Collider(QObject *parent);
    void switched(bool on) override;
    virtual QVector3D halfExtents(QVector3D scale) const = 0;
    virtual std::shared_ptr<btCollisionShape> makeShape(QVector3D halfExtents) const = 0;

private:
    friend class PhysicsSpace;
    friend class RigidBody;
    btCollisionObject *placed();

    QPointer<PhysicsSpace> m_space;
    RigidBody *m_body = nullptr; // good for one step
    QVector3D m_halfExtents;
    std::shared_ptr<btCollisionShape> m_shape;
    std::unique_ptr<btCollisionObject> m_object;
};

class BoxCollider : public Collider {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(QVector3D, size, Space::one)
public:
    explicit BoxCollider(QObject *parent = nullptr) : Collider(parent) {}

protected:
    QVector3D halfExtents(QVector3D scale) const override { return size * scale / 2; }
    std::shared_ptr<btCollisionShape> makeShape(QVector3D halfExtents) const override;
};

class SphereCollider : public Collider {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(float, radius, 0.5f)
public:
    explicit SphereCollider(QObject *parent = nullptr) : Collider(parent) {}

protected:
    QVector3D halfExtents(QVector3D scale) const override;
    std::shared_ptr<btCollisionShape> makeShape(QVector3D halfExtents) const override;
};

// Upright in its node.
class CylinderCollider : public Collider {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(float, radius, 0.5f)
    SCENE_FIELD(float, height, 1)
public:
    explicit CylinderCollider(QObject *parent = nullptr) : Collider(parent) {}

protected:
    QVector3D halfExtents(QVector3D scale) const override;
    std::shared_ptr<btCollisionShape> makeShape(QVector3D halfExtents) const override;
};

// A cylinder with round ends, which count towards its height.
class CapsuleCollider : public CylinderCollider {
    Q_OBJECT
    QML_ELEMENT
public:
    using CylinderCollider::CylinderCollider;

protected:
    std::shared_ptr<btCollisionShape> makeShape(QVector3D halfExtents) const override;
};
