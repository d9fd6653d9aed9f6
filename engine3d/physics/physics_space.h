#pragma once

#include "engine3d/physics/collider.h"

#include <QHash>

class btDiscreteDynamicsWorld;

struct RaycastHit {
    QPointer<Collider> collider;
    QVector3D point;
    float distance = 0;

    QObject *object() const { return collider ? collider->object() : nullptr; }
};

// A world of bodies that meet each other and nothing else, stepped after the components' fixedUpdate. Placed on an
// object it takes all that is in that object; everything else shares one space.
class PhysicsSpace : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(QVector3D, gravity, Space::up * -9.81f)
public:
    enum Triggers { IgnoreTriggers, HitTriggers };

    explicit PhysicsSpace(QObject *parent = nullptr);
    ~PhysicsSpace() override;
    static PhysicsSpace *around(QObject *object);

    // Nearest first. A collider that the ray starts in is not hit.
    QList<RaycastHit> raycastAll(const Ray &ray, float distance, Triggers triggers) const;
    // Those that are switched on.
    const QList<Collider *> &colliders() const { return m_colliders; }
    RigidBody *bodyOf(const Collider *collider) const;
    void step(double dt);

signals:
    void aboutToSimulate();

protected:
    void awake() override;

private:
    friend class Collider;
    friend class HingeJoint;
    friend class RigidBody;
    struct Engine;
    using Visit = std::pair<QPointer<Collider>, QPointer<Collider>>;

    btDiscreteDynamicsWorld &dynamics() const;
    void add(Collider *collider) { m_colliders.append(collider); }
    void add(RigidBody *body);
    void remove(Collider *collider);
    void remove(RigidBody *body);
    void setSolid(Collider *collider, bool solid);
    void takeScene();
    void simulate(float dt);
    QList<Visit> findVisits() const;
    void reportVisits();

    std::unique_ptr<Engine> m_engine;
    QList<Collider *> m_colliders;
    QList<RigidBody *> m_bodies;
    QHash<const QObject *, RigidBody *> m_bodyOnObject;
    QList<Visit> m_visits;
    bool m_isDisturbed = false; // Something has come, gone or been moved that a sleeping body may have leant on.
};
