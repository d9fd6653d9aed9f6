#include "robot3d/helpers/coroutine_helper.h"

#include "engine/scene/world.h"

#include <QScopeGuard>

namespace {

// A task can't be stopped apart from the one that awaits it, so the limited one runs here by itself.
class LimitedTasks : public Service<LimitedTasks> {};

Task<> stopAfter(double seconds, const TaskHandle *work)
{
    const double deadline = world().clock().now() + seconds;
    co_await until([deadline] { return world().clock().now() > deadline; });
    work->stop();
}

} // namespace

Task<> CoroutineHelper::SetTimeout(Task<> task, std::function<void()> onTimeout, double seconds)
{
    // Tasks wake in the order of their start: the watch comes before each step of the work.
    TaskHandle work;
    const TaskHandle watch = LimitedTasks::Instance().run(stopAfter(std::max(seconds, 0.0), &work));
    const auto stopBoth = qScopeGuard([&] {
        watch.stop();
        work.stop();
    });
    work = LimitedTasks::Instance().run(std::move(task));
    if (!co_await work && onTimeout)
        onTimeout();
}
