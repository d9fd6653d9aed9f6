/*
 * Fires a trigger after a state has played for a set time, and tells neighbouring components when
 * a state is fully reached.
 */
#include "engine/animation/state_behaviour.h"

#include "engine/animation/animator.h"
#include "engine/scene/world.h"
#include "engine/support/chance.h"

AutoTrigger::AutoTrigger(const QJsonObject &fields)
    : timeToTrigger(fields["timeToTrigger"].toDouble()),
      timeRandomRange(fields["timeRandomRange"].toDouble()),
      triggerName(fields["triggerName"].toString())
{}

void AutoTrigger::OnStateEnter(Animator &, const AnimatorStateInfo &)
{
    // The same instance serves later visits to the state, so all of its progress is reset here.
    timer = 0;
    timerEnd = timeToTrigger + (timeRandomRange > 0 ? Chance::value() * timeRandomRange : 0);
    isEnding = false;
}

void AutoTrigger::OnStateUpdate(Animator &animator, const AnimatorStateInfo &)
{
    // Time spent in a transition does not count, and one visit sets the trigger at most once.
    if (isEnding || animator.isInTransition())
        return;
    timer += world().clock().delta();
    if (timer > timerEnd) {
        isEnding = true;
        animator.setTrigger(triggerName);
    }
}

void EnterTransitionCompletedEvent::OnEntryCompleted(Animator &animator, const AnimatorStateInfo &state)
{
    for (QObject *neighbour : animator.neighbours()) {
        if (auto *handler = dynamic_cast<IAnimationEnterTransitionCompletedHandler *>(neighbour))
            handler->OnAnimationEnterTransitionCompleted(animator, state, state.layer);
    }
}
