#include "security/service/parting_requests.h"

namespace {

Task<> sendAfter(AnyRequest request, ApiProc earlier, bool atOnce)
{
    const bool mayOvertake = earlier && !earlier->IsDone();
    if (atOnce)
        co_await quorAPIController::Instance().RequestImm(request)->WaitUntilDone();
    if (mayOvertake)
        co_await earlier->WaitUntilDone();
    if (mayOvertake || !atOnce)
        co_await send(request);
}

} // namespace

TaskHandle PartingRequests::send(AnyRequest request, ApiProc earlier, bool atOnce)
{
    if (!quorAPIController::existing()) // The app is ending.
        return {};
    return Instance().run(sendAfter(std::move(request), std::move(earlier), atOnce));
}
