#pragma once

#include "server/queue/api_controller.h"

// The service can't or won't do what was asked. Of an order to a robot, mostly because it can't reach that.
bool isRefusal(qint64 status);
// Whatever isn't the server's refusal: no answer, one that says nothing, or one from a server in trouble.
bool isPassingFault(const quorAPIProc &proc);
// It was sent, and nobody heard what came of it: the server may have done it all the same.
bool hasLostAnswer(const quorAPIProc &proc);
// For what does no harm when it comes twice: sent again after a broken connection, but not after a time-out, for which
// the owner has waited long enough.
Task<ApiProc> sendSurely(AnyRequest request);
Task<ApiProc> sendSurelyWithLoadingIcon(AnyRequest request);
// After a lost answer, the second try may find nothing left to delete.
struct Deletion {
    ApiProc proc;
    bool isDone;
};
Task<Deletion> deleteSurelyWithLoadingIcon(AnyRequest request);

inline constexpr auto isAnyAnswer = [](const auto &) { return true; };

// As send(), for what the start depends on: after a passing fault, or an answer that `isWhole` finds lacking, it asks
// again, twice at most.
template <class Request, class Check = decltype(isAnyAnswer)>
Task<ApiProc> sendPatiently(Request request, Check isWhole = isAnyAnswer)
{
    for (int pause = 1;; ++pause) {
        const ApiProc proc = co_await send(request);
        const bool isOver = proc->IsCancel() || proc->IsTimeout() || proc->IsNetworkError() || !isPassingFault(*proc);
        const auto answer = proc->template read<typename Request::ResponseBody>();
        if (isOver || pause > 2 || (answer && isWhole(*answer)))
            co_return proc;
        co_await seconds(pause);
    }
}
