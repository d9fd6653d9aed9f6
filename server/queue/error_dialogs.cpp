#include "server/queue/api_controller.h"
#include "server/queue/api_popup_manager.h"
#include "server/queue/errors_just_read.h"
#include "server/queue/request_subject.h"
#include "ui/popups/scene_popup.h"

using ErrorState = ErrorPopup_Manager::ErrorState;
using Ending = ErrorPopup_Manager::Ending;

std::optional<ErrorState> quorAPIController::GetErrorState(const ApiProc &proc)
{
    if (!proc)
        return ErrorState::eUnknown;
    if (proc->IsNetworkError())
        return ErrorState::eNotReachable;
    if (proc->IsTimeout())
        return ErrorState::eTimeoutServer;
    const ErrorState refusal =
        isAskedOfRobot(proc->IAPI().GetRequest()) ? ErrorState::eRetry : ErrorState::eTimeoutServer;
    if (proc->isUnreadable())
        return refusal;
    if (proc->isRefusedForGood())
        return ErrorState::eUnknown;
    if (proc->IsSuccess() || proc->IsCancel()) // The app cancels on purpose; the owner has nothing to check.
        return std::nullopt;

    switch (proc->status()) {
    case 0: return ErrorState::eResponseZero;
    case 403: return proc->IAPI().isRefusedForPatrol() ? ErrorState::ePatrolling : refusal;
    case 502: return ErrorState::eTimeoutServer; // It got no further than the gateway.
    case 503: return ErrorState::eMaintenance;
    default: return refusal;
    }
}

Task<Ending> quorAPIController::ProcGeneralErrorDialog(ApiProc proc, Action retry, Action timeOut)
{
    const std::optional<ErrorState> state = GetErrorState(proc);
    if (!state)
        co_return Ending::NothingShown;
    if (state == ErrorState::eUnknown || state == ErrorState::eNotReachable)
        retry = timeOut = {};
    else if (!proc->IsTimeout())
        timeOut = retry; // A service's own refusal has the words of a time-out.
    if (proc && !retry && !timeOut && !proc->errorsToldOnce.claim(*state)) {
        co_await untilClosed(quorAPIPopupManager::Instance().GetErrorPopupManager()); // The owner may still be reading.
        co_return Ending::NothingShown;
    }
    const Ending ending = co_await quorAPIPopupManager::Instance().ShowErrorPopupCoroutine(*state, retry, timeOut);
    noteErrorRead(*state);
    co_return ending;
}

Task<Ending> quorAPIController::ProcGeneralErrorDialogForPolling(ApiProc proc, Action retry, Action timeOut)
{
    if (!proc || proc->IsSuccess())
        co_return co_await quorAPIPopupManager::Instance().ShowErrorPopupCoroutine(ErrorState::eRetry);
    co_return co_await ProcGeneralErrorDialog(proc, retry, timeOut);
}
