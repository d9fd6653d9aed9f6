/*
 * Runs coroutines step by step on behalf of their owners. TaskOwner::launch() hands a coroutine to
 * the runner and executes it until an awaited Wait calls sleep(), which sets task.wait and so
 * breaks the loop in proceed(). From then on TaskRunner::wake() asks that wait whether it is over
 * and calls proceed() again. Ended tasks stay in the runner's list, skipped because their wait is
 * null, until wake() has finished its rounds.
 */
#include "engine/tasks/task.h"

namespace detail {

void Wait::sleep(StartedTask &task)
{
    begin(task.runner.m_clock);
    task.wait = this;
    // Both stamps keep a new wait from ending too early. A nextFrame() begun in frame 7 needs a
    // later frame, while an endOfFrame() begun in pass 14 may end in pass 15 of the same frame.
    task.sleptInFrame = task.runner.m_clock.frame();
    task.sleptInPass = task.runner.m_pass;
}

void Until::begin(const Clock &clock)
{
    began = time == Time::App ? clock.now() : clock.real();
}

bool Until::isOver(const Clock &clock)
{
    constexpr double rounding = 1e-9; // Sixty sixtieths must make a second.
    const double waited = (time == Time::App ? clock.now() : clock.real()) - began;
    return await_ready() || (limit && waited >= *limit - rounding);
}

StartedTask::StartedTask(TaskRunner &runner, Task<> root, std::shared_ptr<void> closure)
    : runner(runner), m_closure(std::move(closure))
{
    root.m_frame.promise().task = this;
    // Emptying root's handle leaves its destructor nothing to free: from here on end() destroys
    // the frame.
    innermost = m_root = std::exchange(root.m_frame, {});
}

StartedTask::~StartedTask()
{
    end();
}

void StartedTask::proceed()
{
    const auto keepAlive = shared_from_this();
    executing = true;
    wait = nullptr;
    // Awaiting a child makes it innermost, and finishing hands that place back to the caller, so a
    // root that finishes leaves null.
    while (innermost && !wait && !stopped)
        innermost.resume();
    executing = false;
    if (stopped || !innermost)
        end();
}

void StartedTask::stop()
{
    if (ended || stopped)
        return;
    stopped = true;
    if (!executing) // A frame that is executing must not be freed: proceed() does it once it has suspended.
        end();
}

void StartedTask::end()
{
    // Set before the frames go, since a guard in them may call stop() again.
    ended = true;
    wait = nullptr;
    if (const auto root = std::exchange(m_root, {}))
        root.destroy();
    // The frame goes first, because a lambda's coroutine reads its captures from the closure.
    m_closure.reset();
}

} // namespace detail

void TaskHandle::stop() const
{
    if (const auto task = m_task) // A guard in the task may overwrite this very handle.
        task->stop();
}

void TaskHandle::pause() const
{
    if (m_task)
        m_task->paused = true;
}

void TaskHandle::resume() const
{
    if (m_task)
        m_task->paused = false;
}

TaskRunner::~TaskRunner()
{
    for (const auto &task : std::exchange(m_tasks, {}))
        task->stop();
}

void TaskRunner::wake(detail::Wait::Phase phase)
{
    ++m_pass;
    const auto hasSlept = [&](const detail::StartedTask &task) {
        return phase == detail::Wait::Phase::Frame ? task.sleptInFrame < m_clock.frame() : task.sleptInPass < m_pass;
    };

    // Further rounds serve only those who wait for a task that has just ended.
    for (bool firstRound = true, woke = true; woke; firstRound = false) {
        woke = false;
        for (size_t i = 0; i < m_tasks.size(); ++i) { // Tasks started meanwhile join at the end.
            detail::StartedTask &task = *m_tasks[i];
            if (!task.wait || task.paused || task.wait->phase != phase)
                continue;
            // Later rounds skip ordinary waits, so Frames::isOver(), which counts down, is asked
            // only once in a pass.
            if (!task.wait->mayEndInSameFrame && !(firstRound && hasSlept(task)))
                continue;
            if (task.wait->isOver(m_clock) && !task.ended) {
                task.proceed();
                woke = true;
            }
        }
    }
    std::erase_if(m_tasks, [](const auto &task) { return task->ended; });
}

TaskHandle TaskOwner::launch(Task<> task, std::shared_ptr<void> closure)
{
    TaskRunner *runner = taskRunner();
    // The empty handle counts as not running, and awaiting it gives false at once. The frame is
    // freed unstarted.
    if (!runner)
        return {};
    const auto started = std::make_shared<detail::StartedTask>(*runner, std::move(task), std::move(closure));
    runner->m_tasks.push_back(started);
    std::erase_if(m_tasks, [](const TaskHandle &handle) { return !handle.isRunning(); });
    m_tasks.emplace_back(started); // Before its first step, which may already end the owner.
    started->proceed();
    return TaskHandle(started);
}

void TaskOwner::stopTasks()
{
    for (const TaskHandle &task : std::exchange(m_tasks, {}))
        task.stop();
}

detail::Frames nextFrame()
{
    return detail::Frames(1);
}

detail::Frames frames(int count)
{
    return detail::Frames(count);
}

detail::EndOfFrame endOfFrame()
{
    return {};
}

detail::Until seconds(double appSeconds)
{
    return {{}, appSeconds};
}

detail::Until realSeconds(double seconds)
{
    return {{}, seconds, detail::Until::Time::Real};
}

detail::Until until(std::function<bool()> condition, std::optional<double> limit)
{
    return {std::move(condition), limit};
}
