/*
 * Passes what happens to the home robot on to whichever state is current. The machine holds the
 * single context through which the states reach the controller, and a state overrides only the
 * hooks it answers, since the others do nothing.
 */
#pragma once

#include "robot3d/robot/state_machine.h"

class ozleController_home;

enum class HomeMivoStateKey { Init, TVBanner, Hospitalized, PrimMode, Normal };

struct DummyTransitionArg {};

struct HomeMivoContext {
    ozleController_home *Controller = nullptr;
};

class HomeMivoState
    : public quor_06_play::BaseState<HomeMivoState, HomeMivoStateKey, HomeMivoContext, DummyTransitionArg> {
public:
    virtual void OnIdle() {}
    virtual void OnTapped() {}
    virtual void OnEmotionUpdated() {}
    virtual void OnHospitalizedUpdated() {}
    virtual void OnPrimModeUpdated() {}

protected:
    // Dereferenced unchecked, so the machine needs a controller that isn't null and that outlives
    // it; the context doesn't own it.
    ozleController_home &Controller() const { return *Context->Controller; }
    // False when no other state is asked for.
    bool applyRequest() const;
};

// How the home robot looks and answers. What it does by itself is up to OzleBehaviorController, which runs beside this.
class HomeMivoStateMachine
    : public quor_06_play::StateMachine<HomeMivoState, HomeMivoStateKey, HomeMivoContext, DummyTransitionArg> {
public:
    static std::unique_ptr<HomeMivoStateMachine> Create(ozleController_home *controller);

    void OnIdle() { CurrentState()->OnIdle(); }
    void OnTapped() { CurrentState()->OnTapped(); }
    void OnEmotionUpdated() { CurrentState()->OnEmotionUpdated(); }
    void OnHospitalizedUpdated() { CurrentState()->OnHospitalizedUpdated(); }
    void OnPrimModeUpdated() { CurrentState()->OnPrimModeUpdated(); }

private:
    // The base class is built before m_context, so its constructor may keep this address but must
    // not read through it.
    HomeMivoStateMachine(States states, ozleController_home *controller)
        : StateMachine(std::move(states), &m_context), m_context{controller}
    {}

    HomeMivoContext m_context;
};
