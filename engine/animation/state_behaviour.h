#pragma once

#include "engine/animation/animation_machine.h"

class Animator;

// Logic that a graph places on a state: "behaviours": { "AutoTrigger": { "triggerName": "Next" } }.
// Each such state gets its own instance, made from its fields; see Animator::addBehaviour().
class StateBehaviour {
public:
    virtual ~StateBehaviour() = default;

    virtual void OnStateEnter(Animator &, const AnimatorStateInfo &) {}
    virtual void OnStateUpdate(Animator &, const AnimatorStateInfo &) {}
    virtual void OnEntryCompleted(Animator &, const AnimatorStateInfo &) {} // entered, and the transition is over
    virtual void OnStateExit(Animator &, const AnimatorStateInfo &) {}
};

// Sets a trigger once its state has played for a while. Every animator knows it.
class AutoTrigger : public StateBehaviour {
public:
    explicit AutoTrigger(const QJsonObject &fields);

    void OnStateEnter(Animator &animator, const AnimatorStateInfo &) override;
    void OnStateUpdate(Animator &animator, const AnimatorStateInfo &) override;

private:
    double timeToTrigger;
    double timeRandomRange;
    QString triggerName;
    double timer = 0;
    double timerEnd = 0;
    bool isEnding = false;
};

// For components beside an animator that want to know when it has arrived in a state.
class IAnimationEnterTransitionCompletedHandler {
public:
    virtual void OnAnimationEnterTransitionCompleted(Animator &animator, const AnimatorStateInfo &stateInfo,
                                                     int layerIndex) = 0;

protected:
    ~IAnimationEnterTransitionCompletedHandler() = default;
};

// Tells those components that its state is reached. Every animator knows it.
class EnterTransitionCompletedEvent : public StateBehaviour {
public:
    explicit EnterTransitionCompletedEvent(const QJsonObject &) {}

    void OnEntryCompleted(Animator &animator, const AnimatorStateInfo &state) override;
};
