/*
 * Turns the way a request ended into an error popup, and the closing of that popup into an Ending.
 * GetErrorState sorts the failure, and ProcGeneralErrorDialog fits the actions to it, drops
 * repeats and waits until the popup is closed. The polling variant takes over the answers that the
 * general dialog would pass in silence.
 */
#include "server/queue/answer_errors.h"
#include "server/queue/api_controller.h"
#include "server/queue/api_popup_manager.h"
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
    if (proc->isRefusedForGood())
        return ErrorState::eUnknown;
    // The app cancels on purpose; the owner has nothing to check.
    if (proc->IsCancel() || proc->isAnswered())
        return std::nullopt;
    return errorOfAnswer(proc->IAPI().GetRequest(), proc->status(), proc->IAPI().isRefusedForPatrol());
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
    // The claim comes last, so a popup that offers an action is neither counted nor held back as a
    // repeat.
    if (proc && !retry && !timeOut && !proc->errorsToldOnce.claim(*state)) {
        co_await untilClosed(quorAPIPopupManager::Instance().GetErrorPopupManager()); // The owner may still be reading.
        co_return Ending::NothingShown;
    }
    co_return co_await quorAPIPopupManager::Instance().ShowErrorPopupCoroutine(*state, retry, timeOut);
}

Task<Ending> quorAPIController::ProcGeneralErrorDialogForPolling(ApiProc proc, Action retry, Action timeOut)
{
    // GetErrorState has no error for an answered request, so a poll that ended without its value
    // would show nothing.
    if (!proc || proc->isAnswered())
        co_return co_await quorAPIPopupManager::Instance().ShowErrorPopupCoroutine(ErrorState::eRetry);
    co_return co_await ProcGeneralErrorDialog(proc, retry, timeOut);
}
