#pragma once

#include "engine/tasks/task.h"
#include "robot3d/robot/ozle_animation_mode.h"
#include "robot3d/robot/state_machine.h"

#include <QVector3D>

namespace quor_06_play {

class OZLEController;
class OZLEMovement;
class OZLEState;

enum class OZLEStateName {
    None,
    Idle_Standing,
    Idle_Animation,
    Idle_Walk,
    Stroking,
    Tapped,
    Attract,
    TargetMove,
    Item_Ball,
    Item_Bone,
    Item_Dice,
    SpecialAnimation,
    Digdig,
};

struct OZLETransitionContext {
    void Clear() { isTapped = false; }

    bool isTapped = false;
};

using OZLEStateMachine = StateMachine<OZLEState, OZLEStateName, OZLEController, OZLETransitionContext>;

// Tells when a walk is over: at its destination, or when the robot has stood still on its way for too long.
class Way {
public:
    static constexpr double patience = 5;

    bool isOver(const OZLEMovement &movement, float sqrThreshold);

private:
    std::optional<QVector3D> m_spot;
    double m_onSpotSince = 0;
};

// A state ends by asking for the hub (Idle_Standing), or by triggering the animation of that name: the controller then
// asks for the hub once the robot stands.
class OZLEState : public BaseState<OZLEState, OZLEStateName, OZLEController, OZLETransitionContext> {
public:
    OZLEController &Controller() const { return *Context; }

protected:
    using Mode = OZLEAnimationMode;
    static constexpr float facingTolerance = 10;

    OZLEMovement &movement() const;
    void trigger(Mode mode) const;
    // None when events have locked them all.
    std::optional<Mode> drawAvailable(const QList<Mode> &modes) const;
    // True when the robot faces it already; otherwise it turns for one frame.
    bool turnToFace(QVector3D point, float tolerance = facingTolerance) const;
    void showHeart() const;
    static double frameTime();
};

// A state whose body is a task. Its own Transit stops that task only at the next wait: co_return right after it.
class OZLECoroutineState : public OZLEState {
public:
    void OnEnter() override;
    void OnExit() override { m_coroutine.stop(); }

protected:
    virtual Task<> Coroutine() { co_await nextFrame(); }

    Task<> walkToDestination(float sqrThreshold) const;
    Task<> turnToCamera() const;

private:
    TaskHandle m_coroutine;
};

} // namespace quor_06_play
