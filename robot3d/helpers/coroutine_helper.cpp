#include "robot3d/helpers/coroutine_helper.h"

#include "engine/scene/world.h"

Task<> CoroutineHelper::SetTimeout(Task<> task, std::function<void()> onTimeout, double seconds)
{
    // The work has a runner of its own that nobody wakes: it moves only by the steps below, inside our own frame. So
    // whatever it waits for is cut short, and when it stops our caller, it is freed only after that step.
    TaskRunner byHand(world().clock());
    const auto work = std::make_shared<detail::StartedTask>(byHand, std::move(task), nullptr);

    work->proceed();
    for (double elapsed = 0; !work->ended; work->proceed()) {
        co_await nextFrame();
        if (elapsed += world().clock().delta(); elapsed > seconds) {
            work->stop();
            if (onTimeout)
                onTimeout();
            co_return;
        }
    }
}
