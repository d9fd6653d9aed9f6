#pragma once

#include "server/queue/api_controller.h"

// Whatever isn't the server's refusal: no answer, one that says nothing, or one from a server in trouble.
bool isPassingFault(const quorAPIProc &proc);

// As send(), for what the start depends on: after a passing fault it asks again, twice at most.
template <class Request> Task<ApiProc> sendPatiently(Request request)
{
    for (int pause = 1;; ++pause) {
        const ApiProc proc = co_await send(request);
        const bool isOver = proc->IsCancel() || proc->IsTimeout() || proc->IsNetworkError() || !isPassingFault(*proc);
        if (isOver || pause > 2 || proc->template read<typename Request::ResponseBody>())
            co_return proc;
        co_await seconds(pause);
    }
}
