#pragma once

#include "server/queue/api_controller.h"

inline constexpr auto isAnyAnswer = [](const auto &) { return true; };

// As send(), for what the start depends on: after a passing fault, or an answer that `isWhole` finds lacking, it asks
// again, twice at most.
template <class Request, class Check = decltype(isAnyAnswer)>
Task<ApiProc> sendPatiently(Request request, Check isWhole = isAnyAnswer)
{
    for (int pause = 1;; ++pause) {
        const ApiProc proc = co_await send(request);
        const bool isOver = proc->IsCancel() || proc->IsTimeout() || proc->IsNetworkError() || !proc->isPassingFault();
        const auto answer = proc->template read<typename Request::ResponseBody>();
        if (isOver || pause > 2 || (answer && isWhole(*answer)))
            co_return proc;
        co_await seconds(pause);
    }
}
