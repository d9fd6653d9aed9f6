/*
 * Runs one state at a time out of a map it owns and passes changes between them through a queue.
 * Transit() leaves the old state, sets the key and argument, and enters the new one; changes asked
 * for meanwhile are queued and done by the outermost call, in the order they came. States reach
 * the machine and the shared context through pointers set when it is built.
 */
#pragma once

#include "core/util/enum_name.h"
#include "engine/support/log.h"

#include <QQueue>
#include <QScopedValueRollback>

#include <map>
#include <memory>

namespace quor_06_play {

template <class TStateKey, class TTransitionArg> struct Transition {
    TStateKey nextStateKey;
    std::shared_ptr<TTransitionArg> arg;
};

template <class TState, class TStateKey, class TContext, class TTransitionArg> class StateMachine {
public:
    using States = std::map<TStateKey, std::unique_ptr<TState>>;

    // Nothing is entered here, yet a state stored under the zero key is already current. The
    // states keep a pointer to this machine, which is why it can be neither copied nor moved.
    StateMachine(States states, TContext *context) : m_states(std::move(states))
    {
        for (const auto &[key, state] : m_states) {
            state->StateMachine = this;
            state->Context = context;
        }
    }
    Q_DISABLE_COPY_MOVE(StateMachine)

    TStateKey CurrentStateKey{};
    std::shared_ptr<TTransitionArg> TransitionArg;

    TState *CurrentState() const
    {
        const auto found = m_states.find(CurrentStateKey);
        return found == m_states.end() ? nullptr : found->second.get();
    }

    // Inside OnEnter or OnExit the change waits its turn. Anywhere else it is done, and the calling state left, by the
    // time this returns.
    void Transit(TStateKey key, std::shared_ptr<TTransitionArg> arg = nullptr)
    {
        m_transitionQueue.enqueue({key, std::move(arg)});
        if (m_isTransitting)
            return;
        // The flag marks the outermost call, whose loop also takes up what OnExit and OnEnter add
        // to the queue. It is put back when the loop is left.
        const QScopedValueRollback transitting(m_isTransitting, true);
        while (!m_transitionQueue.isEmpty())
            apply(m_transitionQueue.dequeue());
    }

    void Update()
    {
        if (TState *state = CurrentState())
            state->OnUpdate();
    }

private:
    void apply(const Transition<TStateKey, TTransitionArg> &transition)
    {
        if (TState *old = CurrentState())
            old->OnExit();
        // Key and argument change between the two calls, so OnExit still sees those its state was
        // entered with. After an unknown key no state is current until the next change.
        CurrentStateKey = transition.nextStateKey;
        TransitionArg = transition.arg;
        if (TState *state = CurrentState())
            state->OnEnter();
        else
            Log::error("State not found: " + enumName(CurrentStateKey));
    }

    States m_states;
    QQueue<Transition<TStateKey, TTransitionArg>> m_transitionQueue;
    bool m_isTransitting = false;
};

template <class TState, class TStateKey, class TContext, class TTransitionArg> class BaseState {
public:
    virtual ~BaseState() = default;

    // The full name is needed because the member hides the template of the same name.
    quor_06_play::StateMachine<TState, TStateKey, TContext, TTransitionArg> *StateMachine = nullptr;
    TContext *Context = nullptr;
    std::shared_ptr<TTransitionArg> TransitionArg() const { return StateMachine->TransitionArg; }

    virtual void OnEnter() {}
    virtual void OnUpdate() {}
    virtual void OnExit() {}
};

} // namespace quor_06_play
