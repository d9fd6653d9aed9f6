/*
 * Times two robots that walk over a floor built in code, each dressed with another accessory
 * group. A frame asks both walkers to move on and then steps the world; at the end the last one
 * must have left its start.
 */
#include "benchmarks/benchmark.h"
#include "engine3d/physics/collider.h"
#include "engine3d/ways/nav_surface.h"
#include "robot3d/robot/ozle_animation.h"
#include "robot3d/robot/ozle_attachment.h"
#include "robot3d/robot/ozle_movement.h"

using namespace quor_06_play;

BENCHMARK(walkingRobots)
{
    QObject *view = world().spawn("SceneView");
    QObject *floor = world().spawn("EmptyNode", view);
    // The floor reaches 2 from its centre each way, so the destinations at 1.8 lie just inside it.
    world().add<BoxCollider>(floor)->size = {4, 0.001f, 4};
    world().add<NavSurface>(floor);

    QList<OZLEMovement *> walkers;
    for (const auto group : {OZLEAttachment::AccGroup::Patrol, OZLEAttachment::AccGroup::Prim}) {
        QObject *robot = world().spawn("WalkingOzleRobot", view);
        SceneTree::get<OZLEAttachment>(robot)->DispAccessoryByGroup(group);
        SceneTree::get<OZLEAnimation>(robot)->SetTrigger(OZLEAnimationMode::Idle_Move);
        walkers.append(SceneTree::get<OZLEMovement>(robot));
        walkers.last()->SetMoveMode_Walk();
        // The walker is already in the list here: the first sees a size of 1 and heads for z =
        // 1.8, the second for -1.8, so their ways part.
        walkers.last()->SetDestination({1.8f, 0, walkers.size() == 1 ? 1.8f : -1.8f});
    }
    const auto frame = [&] {
        for (OZLEMovement *walker : walkers)
            walker->DeltaMoveToDestination();
        bench.step();
    };
    bench.report("Two dressed, walking robots, a frame", bench.time(frame, 401), 0.3, "ms");
    bench.require(Transform3D::of(walkers.last()->object())->position().length() > 0.3f, "they walk");
}
