#pragma once

#include "engine/tasks/outside_work.h"
#include "engine/tasks/task.h"

#include <QThreadPool>

#include <atomic>

// Lets a task await what a callback delivers. The first answer counts; one that comes after the task has ended is safe.
//
//     Answer<bool> granted;
//     phone().requestPermission(name, granted.giver());
//     if (co_await granted.wait()) ...
template <class T> class Answer {
public:
    // May be called from one other thread.
    std::function<void(T)> giver() const
    {
        return [slot = m_slot](T value) {
            if (slot->given)
                return;
            slot->value.emplace(std::move(value));
            slot->given = true;
        };
    }

    bool isGiven() const { return m_slot->given; }
    Task<T> wait() const { return waitFor(m_slot); }

private:
    struct Slot {
        std::optional<T> value;
        std::atomic<bool> given = false;
    };

    static Task<T> waitFor(std::shared_ptr<Slot> slot)
    {
        co_await until([&] { return slot->given.load(); });
        co_return *slot->value; // Others may await it too.
    }

    std::shared_ptr<Slot> m_slot = std::make_shared<Slot>();
};

// Starts the task now, for a result that is awaited later.
template <class T> Answer<T> startOn(TaskOwner &owner, Task<T> task)
{
    Answer<T> result;
    owner.run([](Task<T> work, auto give) -> Task<> { give(co_await work); }(std::move(task), result.giver()));
    return result;
}

// Computes a value on a worker thread. The work runs to its end even when the task is stopped,
// so it captures by value and touches nothing of the world.
template <std::invocable Work, class Result = std::invoke_result_t<Work>> Task<Result> onWorker(Work work)
{
    Answer<Result> result;
    QThreadPool::globalInstance()->start(
        [work = std::move(work), give = result.giver(), outside = std::make_shared<OutsideWork>()]() mutable {
            give(work());
            outside.reset();
        });
    co_await nextFrame(); // Always, so that what the caller sees doesn't depend on how quick the worker was.
    co_return co_await result.wait();
}
