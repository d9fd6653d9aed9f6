/*
 * Sends requests that must not arrive before what they undo, as tasks of the service and not of a
 * screen. Both entry points go through sendAfter(), which keeps the order; sendUntilHeard() then
 * repeats while no answer comes.
 */
#include "security/service/parting_requests.h"

namespace {

Task<ApiProc> sendAfter(AnyRequest request, ApiProc earlier, bool atOnce)
{
    // Asked before the immediate send: `earlier` may end during it, and which of the two arrived
    // first would still be unsure.
    const bool mayOvertake = earlier && !earlier->IsDone();
    if (atOnce) {
        const ApiProc proc = quorAPIController::Instance().RequestImm(request);
        co_await proc->WaitUntilDone();
        if (!mayOvertake)
            co_return proc;
    }
    // The immediate one may have come too early to undo anything, so it goes again behind
    // `earlier`.
    if (mayOvertake)
        co_await earlier->WaitUntilDone();
    co_return co_await send(request);
}

} // namespace

TaskHandle PartingRequests::send(AnyRequest request, ApiProc earlier)
{
    if (!quorAPIController::existing()) // The app is ending.
        return {};
    return Instance().run(sendAfter(std::move(request), std::move(earlier), false));
}

TaskHandle PartingRequests::sendUntilHeard(AnyRequest request, ApiProc earlier, bool atOnce)
{
    if (!quorAPIController::existing())
        return {};
    return Instance().run(Instance().repeatUntilHeard(std::move(request), std::move(earlier), atOnce));
}

Task<> PartingRequests::repeatUntilHeard(AnyRequest request, ApiProc earlier, bool atOnce)
{
    constexpr int mostTries = 12;
    constexpr double pause = 5;
    const auto isHurried = [this, before = m_hurries] { return m_hurries != before; };
    ApiProc proc = co_await sendAfter(request, earlier, atOnce);
    bool isLastTry = false;
    // Status 0 counts as unheard. Twelve tries have eleven pauses of 5 seconds, 55 in all; a
    // hurry() cuts the pause short and makes the next try the last.
    for (int tries = 1; proc->status() == 0 && !proc->IsCancel() && !isLastTry && tries < mostTries; ++tries) {
        isLastTry = co_await until(isHurried, pause);
        proc = co_await ::send(request);
    }
}
