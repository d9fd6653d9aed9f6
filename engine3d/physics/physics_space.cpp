/*
 * Runs a Bullet world on behalf of the scene's colliders and bodies. Each step first takes over
 * the scene's present state, then lets listeners such as hinges act on the prepared bodies,
 * simulates in substeps, moves the nodes, and at last reports what is inside the triggers. The
 * order matters: hinges need the bodies made ready by `takeScene`, and the triggers are tested
 * with the owners that it noted. Triggers stay out of Bullet's world and are tested pair by pair.
 * Raycasts go through the list of colliders as well, so they work between steps.
 */
#include "engine3d/physics/physics_space.h"

#include "engine/scene/world.h"
#include "engine3d/physics/bullet_units.h"
#include "engine3d/physics/rigid_body.h"

#include <BulletCollision/CollisionDispatch/btSphereBoxCollisionAlgorithm.h>
#include <btBulletDynamicsCommon.h>

namespace {

// In one whole step a dice falls a tenth of its height, which is too coarse for it to lie still.
constexpr int fewestSubsteps = 2;
constexpr int mostSubsteps = 4;
// Metres a second. Anything slower lands without a bounce, or it would never come to rest.
constexpr float slowestBounce = 0.35f;

struct Overlap final : btCollisionWorld::ContactResultCallback {
    bool found = false;

    btScalar addSingleResult(btManifoldPoint &point, const btCollisionObjectWrapper *, int, int,
                             const btCollisionObjectWrapper *, int, int) override
    {
        // Bullet also reports points that are merely near, with a positive distance. Only touching
        // or sunk ones count.
        found |= point.getDistance() <= 0;
        return 0;
    }
};

bool overlap(btCollisionWorld &world, btCollisionObject *one, btCollisionObject *other)
{
    btVector3 low, high, otherLow, otherHigh;
    one->getCollisionShape()->getAabb(one->getWorldTransform(), low, high);
    other->getCollisionShape()->getAabb(other->getWorldTransform(), otherLow, otherHigh);
    Overlap result;
    // Comparing the bounding boxes is cheap and spares most pairs the exact test.
    if (TestAabbAgainstAabb2(low, high, otherLow, otherHigh))
        world.contactPairTest(one, other, result);
    return result.found;
}

// Bullet's pools are made for thousands of bodies and take megabytes; they grow on the heap when these run out.
btDefaultCollisionConstructionInfo smallPools()
{
    btDefaultCollisionConstructionInfo info;
    info.m_defaultMaxPersistentManifoldPoolSize = 512;
    info.m_defaultMaxCollisionAlgorithmPoolSize = 1024;
    return info;
}

} // namespace

// The order of the members is needed: the world points to the four before it, and the dispatcher
// to the two functions at the top. They are destroyed in reverse, so nothing outlives what it
// points to.
struct PhysicsSpace::Engine {
    btSphereBoxCollisionAlgorithm::CreateFunc sphereOnBox, boxOnSphere;
    btDefaultCollisionConfiguration configuration{smallPools()};
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    btDiscreteDynamicsWorld world{&dispatcher, &broadphase, &solver, &configuration};
};

PhysicsSpace::PhysicsSpace(QObject *parent) : Component(parent), m_engine(std::make_unique<Engine>())
{
    // The general test for convex shapes is so inexact on a wide floor that a ball never stops rolling.
    m_engine->boxOnSphere.m_swapped = true;
    // Both orders are registered, since either shape may come first in a pair.
    m_engine->dispatcher.registerCollisionCreateFunc(SPHERE_SHAPE_PROXYTYPE, BOX_SHAPE_PROXYTYPE,
                                                     &m_engine->sphereOnBox);
    m_engine->dispatcher.registerCollisionCreateFunc(BOX_SHAPE_PROXYTYPE, SPHERE_SHAPE_PROXYTYPE,
                                                     &m_engine->boxOnSphere);
    // The threshold is a speed in Bullet's lengths: 0.35 times 25 gives 8.75.
    dynamics().getSolverInfo().m_restitutionVelocityThreshold = slowestBounce * Bullet::unitsPerMetre;
}

PhysicsSpace::~PhysicsSpace()
{
    // The bodies leave while the engine still stands; as a member it goes after this block.
    for (RigidBody *body : std::as_const(m_bodies))
        body->leave();
}

PhysicsSpace *PhysicsSpace::around(QObject *object)
{
    auto *own = SceneTree::above<PhysicsSpace>(object);
    return own ? own : &world().service<PhysicsSpace>();
}

QList<RaycastHit> PhysicsSpace::raycastAll(const Ray &ray, float distance, Triggers triggers) const
{
    const btTransform from = Bullet::transform({ray.origin, {}});
    const btTransform to = Bullet::transform({ray.at(distance), {}});
    QList<RaycastHit> hits;
    // Each collider is tested by itself and not through Bullet's world, which lacks the triggers
    // and knows the rest as they were at the last step. `placed` brings each one up to date. A
    // collider gives one hit at most, its nearest.
    for (Collider *collider : m_colliders) {
        if (collider->isTrigger && triggers == IgnoreTriggers)
            continue;
        btCollisionObject *target = collider->placed();
        btCollisionWorld::ClosestRayResultCallback result(from.getOrigin(), to.getOrigin());
        btCollisionWorld::rayTestSingle(from, to, target, target->getCollisionShape(), target->getWorldTransform(),
                                        result);
        if (result.hasHit())
            hits.append({collider, Bullet::metres(result.m_hitPointWorld), result.m_closestHitFraction * distance});
    }
    std::ranges::stable_sort(hits, {}, &RaycastHit::distance);
    return hits;
}

// The search starts at the collider's own object and climbs, so the innermost body wins.
RigidBody *PhysicsSpace::bodyOf(const Collider *collider) const
{
    for (QObject *outer = collider->object(); outer; outer = SceneTree::parent(outer)) {
        if (RigidBody *body = m_bodyOnObject.value(outer))
            return body;
    }
    return nullptr;
}

void PhysicsSpace::step(double dt)
{
    // Visits left over from the last step keep it going without bodies, so that their end is still
    // reported.
    if (m_bodies.isEmpty() && m_visits.isEmpty())
        return;
    takeScene();
    emit aboutToSimulate();
    simulate(float(dt));
    reportVisits();
}

void PhysicsSpace::awake()
{
    connect(&world(), &World::fixedStepped, this, [this](double dt) {
        if (isEnabled())
            step(dt);
    });
}

btDiscreteDynamicsWorld &PhysicsSpace::dynamics() const
{
    return m_engine->world;
}

void PhysicsSpace::add(RigidBody *body)
{
    m_bodies.append(body);
    m_bodyOnObject.insert(body->object(), body);
}

void PhysicsSpace::remove(Collider *collider)
{
    setSolid(collider, false);
    m_colliders.removeOne(collider);
}

void PhysicsSpace::remove(RigidBody *body)
{
    body->leave();
    m_bodies.removeOne(body);
    m_bodyOnObject.remove(body->object());
}

// A collider without a body stands in Bullet's world by itself.
void PhysicsSpace::setSolid(Collider *collider, bool solid)
{
    btCollisionObject *object = collider->m_object.get();
    // The broadphase handle tells whether the object is in Bullet's world, so asking twice for the
    // same state neither adds it again nor wakes anyone.
    if (solid == bool(object->getBroadphaseHandle()))
        return;
    m_isDisturbed = true;
    // The mask admits the default group alone, so colliders that stand still aren't paired with
    // each other.
    if (solid)
        dynamics().addCollisionObject(object, btBroadphaseProxy::StaticFilter, btBroadphaseProxy::DefaultFilter);
    else
        dynamics().removeCollisionObject(object);
}

void PhysicsSpace::takeScene()
{
    QHash<RigidBody *, QList<Collider *>> shapes;
    for (Collider *collider : std::as_const(m_colliders)) {
        collider->placed();
        collider->m_body = bodyOf(collider);
        setSolid(collider, !collider->isTrigger && !collider->m_body);
        if (!collider->isTrigger && collider->m_body)
            shapes[collider->m_body].append(collider);
    }
    for (RigidBody *body : std::as_const(m_bodies))
        body->prepare(shapes.value(body));
}

void PhysicsSpace::simulate(float dt)
{
    if (std::exchange(m_isDisturbed, false)) {
        for (RigidBody *body : std::as_const(m_bodies))
            body->m_body->activate();
    }
    int substeps = fewestSubsteps;
    // The count can only rise from body to body, up to the cap: if three ask for 1, 3 and 7, it
    // goes 2, 3, 4.
    for (const RigidBody *body : std::as_const(m_bodies))
        substeps = std::clamp(body->substepsFor(dt), substeps, mostSubsteps);
    for (int done = 1; done <= substeps; ++done) {
        // With 4 substeps the bodies are told 0.25, 0.5, 0.75 and 1, the part of the step that
        // will be done by the end of the substep.
        for (RigidBody *body : std::as_const(m_bodies))
            body->beginSubstep(float(done) / float(substeps));
        // Zero turns off Bullet's own division of time, so it advances by exactly this much. A
        // step of 0.02 in 2 substeps makes 0.01 each.
        dynamics().stepSimulation(dt / float(substeps), 0);
    }
    for (RigidBody *body : std::as_const(m_bodies))
        body->moveNode();
}

QList<PhysicsSpace::Visit> PhysicsSpace::findVisits() const
{
    QList<Visit> visits;
    for (qsizetype t = 0; t < m_colliders.size(); ++t) {
        Collider *trigger = m_colliders[t];
        for (qsizetype v = 0; trigger->isTrigger && v < m_colliders.size(); ++v) {
            Collider *visitor = m_colliders[v];
            // Two triggers meet twice in these loops. With triggers at 0 and 3, the pair is kept
            // at t = 0 and passed over at t = 3.
            const bool isCounted = visitor->isTrigger && v < t;
            // Comparing the bodies rules out three cases at once: a collider with itself, two
            // parts of one body, and two colliders without any body, where both are null.
            if (!isCounted && visitor->m_body != trigger->m_body
                && overlap(dynamics(), trigger->m_object.get(), visitor->m_object.get()))
                visits.emplaceBack(trigger, visitor);
        }
    }
    return visits;
}

void PhysicsSpace::reportVisits()
{
    const auto tellBoth = [](const Visit &visit, void (Collider::*signal)(Collider *)) {
        if (visit.first && visit.second)
            emit(visit.first->*signal)(visit.second);
        // Asked again, because a listener of the first signal may have destroyed either collider.
        if (visit.first && visit.second)
            emit(visit.second->*signal)(visit.first);
    };
    const QList<Visit> now = findVisits();
    const QList<Visit> before = std::exchange(m_visits, now);
    // Ends are told before beginnings. A visit whose collider has been destroyed holds a null
    // pointer, matches nothing in the new list, and is told to nobody.
    for (const Visit &visit : before) {
        if (!now.contains(visit))
            tellBoth(visit, &Collider::triggerLeft);
    }
    for (const Visit &visit : now)
        tellBoth(visit, before.contains(visit) ? &Collider::triggerStayed : &Collider::triggerEntered);
}

#include "moc_physics_space.cpp"
