/*
 * Lets the home robot go from mood to mood for 3,601 frames and measures the logic of a frame. The
 * weights and waiting times are set before StartBehavior, and the count of entered states proves
 * that clips really followed each other.
 */
#include "benchmarks/benchmark.h"
#include "engine/animation/animator.h"
#include "home/robot/ozle_behavior_controller.h"
#include "home/robot/ozle_controller_home.h"

BENCHMARK(homeRobot)
{
    world().loadScene("HomeAnimationDebugScene");
    bench.step();

    // Without pauses and dances it is always in a mood's clip, with that mood's effect.
    auto *day = world().findByType<OzleBehaviorController>();
    day->behaviorWeightList = {{OzleBehaviorController::Behavior::Emotion}};
    day->minWaitTimeSec = day->maxWaitTimeSec = 0;
    auto *robot = world().findByType<ozleController_home>();
    robot->Setup("default", RobotInfo::eEmotion::Joy);
    int clips = 0;
    QObject::connect(robot->animator, &Animator::stateEntered, [&] { ++clips; });
    robot->StartBehavior();
    bench.report("The home robot's logic, a frame", bench.time([&] { bench.step(); }, 3601), 0.3, "ms");
    bench.require(clips > 3, "it plays clip after clip");
    // The connected lambda counts into a local variable, so the connection must end before this
    // function does.
    robot->animator->disconnect();
}
