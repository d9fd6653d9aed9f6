#include "server/queue/api_controller.h"
#include "server/queue/api_popup_manager.h"

using ErrorState = ErrorPopup_Manager::ErrorState;

std::optional<ErrorState> quorAPIController::GetErrorState(const ApiProc &proc)
{
    if (!proc)
        return ErrorState::eUnknown;
    if (proc->IsNetworkError())
        return ErrorState::eNotReachable;
    if (proc->IsTimeout())
        return ErrorState::eTimeoutServer;
    if (proc->IsSuccess() || proc->IsCancel()) // The app cancels on purpose; the owner has nothing to check.
        return std::nullopt;

    switch (proc->status()) {
    case 0: return ErrorState::eResponseZero;
    case 401:
    case 502: return std::nullopt; // The handle has already tried again.
    case 403: return proc->IAPI().isRefusedForPatrol() ? ErrorState::ePatrolling : ErrorState::eRetry;
    case 503: return ErrorState::eMaintenance;
    default: return ErrorState::eRetry;
    }
}

Task<> quorAPIController::ProcGeneralErrorDialog(ApiProc proc, Action retry, Action timeOut)
{
    std::optional<ErrorState> state = GetErrorState(proc);
    if (!state && proc->isRefusedForGood())
        state = ErrorState::eUnknown;
    if (!state)
        co_return;
    if (state == ErrorState::eUnknown || state == ErrorState::eNotReachable)
        retry = timeOut = {};
    co_await quorAPIPopupManager::Instance().ShowErrorPopupCoroutine(*state, retry, timeOut);
}

Task<> quorAPIController::ProcGeneralErrorDialogForPolling(ApiProc proc, Action retry, Action timeOut)
{
    if (!proc || proc->IsSuccess())
        co_await quorAPIPopupManager::Instance().ShowErrorPopupCoroutine(ErrorState::eRetry);
    else
        co_await ProcGeneralErrorDialog(proc, retry, timeOut);
}
