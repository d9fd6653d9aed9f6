/*
 * Measures two parts of the 3D engine without any screen of the app: a physics step with 80 small
 * balls in a closed box, and building the walkable ways of a furnished room. Each ends with a
 * check that the work had a real result.
 */
#include "benchmarks/benchmark.h"
#include "engine3d/physics/physics_space.h"
#include "engine3d/physics/rigid_body.h"
#include "engine3d/ways/nav_mesh.h"

BENCHMARK(pellets)
{
    Transform3D *box = Transform3D::of(world().spawn("EmptyNode", world().spawn("SceneView")));
    auto *space = world().add<PhysicsSpace>(box->object());
    for (const QVector3D &outward :
         {Space::right, Space::up, Space::forward, -Space::right, -Space::up, -Space::forward}) {
        Transform3D *wall = box->addChild("Wall");
        // The wall centres lie 0.58 from the middle on x and y, but 0.53 on z, which makes the box
        // shallow.
        wall->setPosition(outward * (0.5f + (outward.z() == 0 ? 0.08f : 0.03f)));
        world().add<BoxCollider>(wall->object());
    }
    Transform3D *pellet = nullptr;
    for (int i = 0; i < 80; ++i) {
        pellet = box->addChild("Pellet");
        // Nine columns and nine rows in two alternating layers. At 0.017 apart, balls of radius
        // 0.008 don't touch at the start; the last one, number 79, begins at (0.051, 0.068,
        // 0.0085).
        pellet->setPosition(QVector3D(float(i % 9 - 4), float(i / 9 - 4), float(i % 2) - 0.5f) * 0.017f);
        world().add<SphereCollider>(pellet->object())->radius = 0.008f;
        world().add<RigidBody>(pellet->object());
    }
    const QVector3D start = pellet->position();
    float tilt = 0;
    const auto tumble = [&] {
        // The gravity turns rather than the walls, which keeps the pellets tumbling instead of
        // settling.
        space->gravity = Space::euler(0, 0, tilt += 4) * Space::up * -9.8f;
        space->step(World::fixedDelta);
    };
    bench.report("80 pellets in a turning box, a step", bench.time(tumble, 501), 2, "ms");
    bench.require(pellet->position() != start && pellet->position().length() < 0.2f, "they move within the box");
}

BENCHMARK(navMesh)
{
    const FloorPlan room{{QRectF(-2.25, -2.25, 4.5, 4.5)},
                         {QRectF(-1, 1.4, 2, 0.8), QRectF(-0.4, 0.2, 0.8, 0.5), QRectF(-2.2, -1, 0.4, 1.5),
                          QRectF(1.6, -1.8, 0.3, 0.3), QRectF(1, -0.5, 0.4, 0.4)}};
    bench.report("The ways of a room of 4.5 by 4.5 m", bench.time([&] { NavMesh(room, 0.14f); }, 9), 100, "ms");
    // A straight way would have two points. The table lies across the line from z = -1 to z = 1,
    // so a way round it needs more.
    bench.require(NavMesh(room, 0.14f).findPath({0, 0, -1}, {0, 0, 1}).size() > 2, "a way leads round the table");
}
