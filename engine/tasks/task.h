#pragma once

#include "engine/tasks/clock.h"

#include <concepts>
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

template <class T = void> class Task;
class TaskRunner;

namespace detail {

class StartedTask;

// What a sleeping task waits for. It lives in the coroutine's frame and is asked once a frame.
class Wait {
public:
    enum class Phase { Frame, EndOfFrame };

    virtual void begin(const Clock &) {}
    virtual bool isOver(const Clock &) { return true; }

    bool await_ready() const noexcept { return false; }
    template <class Promise> void await_suspend(std::coroutine_handle<Promise> frame) { sleep(*frame.promise().task); }
    void await_resume() const noexcept {}

    Phase phase = Phase::Frame;
    bool mayEndInSameFrame = false;

protected:
    ~Wait() = default;

private:
    void sleep(StartedTask &task);
};

// A chain of coroutine frames, of which the innermost runs or waits.
class StartedTask : public std::enable_shared_from_this<StartedTask> {
public:
    StartedTask(TaskRunner &runner, Task<> root, std::shared_ptr<void> closure);
    ~StartedTask();

    void proceed();
    void stop();

    TaskRunner &runner;
    std::coroutine_handle<> innermost;
    Wait *wait = nullptr;
    quint64 sleptInFrame = 0;
    quint64 sleptInPass = 0;
    bool executing = false, paused = false, stopped = false, ended = false;

private:
    void end();

    std::coroutine_handle<> m_root;
    std::shared_ptr<void> m_closure;
};

struct PromiseBase {
    struct ReturnToCaller : std::suspend_always {
        template <class Promise> void await_suspend(std::coroutine_handle<Promise> frame) noexcept
        {
            frame.promise().task->innermost = frame.promise().caller;
        }
    };

    std::suspend_always initial_suspend() noexcept { return {}; }
    ReturnToCaller final_suspend() noexcept { return {}; }
    [[noreturn]] void unhandled_exception() { std::terminate(); } // Failures are results here.

    StartedTask *task = nullptr;
    std::coroutine_handle<> caller;
};

template <class T> struct Promise : PromiseBase {
    void return_value(T result) { value.emplace(std::move(result)); }
    T take() { return std::move(*value); }
    std::optional<T> value;
};

template <> struct Promise<void> : PromiseBase {
    void return_void() {}
    void take() {}
};

} // namespace detail

// Work over several frames. Nothing runs until it is awaited or given to TaskOwner::run().
// A task takes its parameters by value: it outlives the expression that made it.
template <class T> class [[nodiscard]] Task {
public:
    struct promise_type : detail::Promise<T> {
        Task get_return_object() { return Task(std::coroutine_handle<promise_type>::from_promise(*this)); }
    };

    Task(Task &&other) noexcept : m_frame(std::exchange(other.m_frame, {})) {}
    Task &operator=(Task &&other) noexcept
    {
        std::swap(m_frame, other.m_frame);
        return *this;
    }
    ~Task()
    {
        if (m_frame)
            m_frame.destroy();
    }

    bool await_ready() const noexcept { return false; }
    template <class Promise> void await_suspend(std::coroutine_handle<Promise> caller) noexcept
    {
        // proceed() enters the frame, not we: the stack stays flat, and a stop is seen first.
        m_frame.promise().caller = caller;
        m_frame.promise().task = caller.promise().task;
        m_frame.promise().task->innermost = m_frame;
    }
    T await_resume() { return m_frame.promise().take(); }

private:
    friend class detail::StartedTask;
    explicit Task(std::coroutine_handle<promise_type> frame) : m_frame(frame) {}

    std::coroutine_handle<promise_type> m_frame;
};

// A started task, seen from outside. Dropping the handle doesn't stop it.
class TaskHandle {
    struct End final : detail::Wait {
        explicit End(std::shared_ptr<detail::StartedTask> task) : task(std::move(task)) { mayEndInSameFrame = true; }
        bool await_ready() const noexcept { return !task || task->ended; }
        bool isOver(const Clock &) override { return task->ended; }
        bool await_resume() const noexcept { return task && !task->stopped; }
        std::shared_ptr<detail::StartedTask> task;
    };

public:
    TaskHandle() = default;
    explicit TaskHandle(std::shared_ptr<detail::StartedTask> task) : m_task(std::move(task)) {}

    bool isRunning() const { return m_task && !m_task->ended && !m_task->stopped; }
    // From inside the task itself, it runs on up to its next co_await.
    void stop() const;
    void pause() const;
    void resume() const;

    // True when the task came to its end, false when it was stopped or never started.
    End operator co_await() const { return End(m_task); }

private:
    std::shared_ptr<detail::StartedTask> m_task;
};

// Wakes the sleeping tasks, in the order in which they were started.
class TaskRunner {
public:
    explicit TaskRunner(const Clock &clock) : m_clock(clock) {}
    ~TaskRunner();

    void wake(detail::Wait::Phase phase);

private:
    friend class TaskOwner;
    friend class detail::Wait;

    const Clock &m_clock;
    quint64 m_pass = 0;
    std::vector<std::shared_ptr<detail::StartedTask>> m_tasks;
};

// Whoever starts tasks. They end with it, silently; the guards in their frames still run.
class TaskOwner {
public:
    // Executes the task at once, up to its first wait.
    TaskHandle run(Task<> task) { return launch(std::move(task), {}); }

    // The same for a task whose result nobody needs.
    template <class T> TaskHandle run(Task<T> task)
    {
        return run([](Task<T> inner) -> Task<> { co_await inner; }(std::move(task)));
    }

    // run([=, this]() -> Task<> { ... }): the captures live as long as the task.
    template <std::invocable Lambda> TaskHandle run(Lambda lambda)
    {
        auto closure = std::make_shared<Lambda>(std::move(lambda));
        return launch((*closure)(), closure);
    }

    void stopTasks();

protected:
    virtual ~TaskOwner() { stopTasks(); }
    // None while this owner may not start tasks.
    virtual TaskRunner *taskRunner() = 0;

private:
    TaskHandle launch(Task<> task, std::shared_ptr<void> closure);

    std::vector<TaskHandle> m_tasks;
};

namespace detail {

struct Frames final : Wait {
    explicit Frames(int count) : count(count) {}
    bool await_ready() const noexcept { return count <= 0; }
    bool isOver(const Clock &) override { return --count <= 0; }
    int count;
};

struct EndOfFrame final : Wait {
    EndOfFrame() { phase = Phase::EndOfFrame; }
};

// Ends when the condition holds or the time is up, whichever of the two is given.
struct Until final : Wait {
    enum class Time { App, Real };

    Until(std::function<bool()> condition, std::optional<double> limit, Time time = Time::App)
        : condition(std::move(condition)), limit(limit), time(time)
    {}
    bool await_ready() { return met = condition && condition(); }
    void begin(const Clock &clock) override;
    bool isOver(const Clock &clock) override;
    bool await_resume() const noexcept { return met; }

    std::function<bool()> condition;
    std::optional<double> limit;
    Time time;
    double began = 0;
    bool met = false;
};

} // namespace detail

[[nodiscard]] detail::Frames nextFrame();
[[nodiscard]] detail::Frames frames(int count);
[[nodiscard]] detail::EndOfFrame endOfFrame();

// Both take at least one frame.
[[nodiscard]] detail::Until seconds(double appSeconds);
[[nodiscard]] detail::Until realSeconds(double seconds);

// Goes on at once when the condition already holds. Gives false when the limit, in app time, came first.
[[nodiscard]] detail::Until until(std::function<bool()> condition, std::optional<double> limit = std::nullopt);
