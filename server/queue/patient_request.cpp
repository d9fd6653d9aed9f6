/*
 * Tells refusals from faults that may pass and from answers lost on the way, and sends a request a
 * second time after a loss.
 */
#include "server/queue/patient_request.h"

#include "ui/loading/loading_icon.h"

bool isRefusal(qint64 status)
{
    constexpr int requestTimeout = 408, tooManyRequests = 429;
    return status >= 400 && status < 500 && status != requestTimeout && status != tooManyRequests;
}

bool isPassingFault(const quorAPIProc &proc)
{
    return !proc.IsErrorResponse() || !isRefusal(proc.status());
}

bool hasLostAnswer(const quorAPIProc &proc)
{
    return !proc.IsCancel() && !proc.IsNetworkError() && (proc.IsTimeout() || proc.status() == 0);
}

Task<ApiProc> sendSurely(AnyRequest request)
{
    const ApiProc proc = co_await send(request);
    // A time-out is handed back as it is; another lost answer gets one more try, whose result
    // stands.
    co_return hasLostAnswer(*proc) && !proc->IsTimeout() ? co_await send(request) : proc;
}

Task<ApiProc> sendSurelyWithLoadingIcon(AnyRequest request)
{
    const LoadingGuard loading;
    co_return co_await sendSurely(std::move(request));
}

Task<Deletion> deleteSurelyWithLoadingIcon(AnyRequest request)
{
    const LoadingGuard loading;
    ApiProc proc = co_await send(request);
    const bool mayBeGone = hasLostAnswer(*proc);
    if (mayBeGone)
        proc = co_await send(request);
    // The lost first try may have done the deletion, so a 404 counts as deleted after it, but not
    // otherwise.
    co_return {proc, proc->IsSuccess() || (mayBeGone && proc->status() == 404)};
}
