/*
 * Fills the shared session hooks, through which a lost session, a restart or a token renewal
 * reaches the code that handles it. For a lost session the popup comes first and the sign-out
 * after it. Both ask whether the app is already starting again, so that a repeated failure doesn't
 * lead to one more restart.
 */
#include "owner/session/session_wiring.h"

#include "core/analytics/action_log_controller.h"
#include "core/state/session_hooks.h"
#include "owner/robots/status_pollers.h"
#include "owner/session/session_helpers.h"
#include "server/queue/api_popup_manager.h"
#include "server/tokens/token_manager.h"

namespace {

// Both halves are needed: HasRebooted() stays true after the boot logo has gone, and a session
// lost later on deserves its popup.
bool isStartingAgain()
{
    return Util::Utility::HasRebooted() && world().sceneName() == "1001_101_boot_logo";
}

// Ends in the very frame in which the popup restarts the app. A frame later, the sign-out that follows would cancel
// the boot screen's first requests.
Task<> tellOfLostSession(bool isRefused)
{
    using enum ErrorPopup_Manager::ErrorState;
    constexpr int aboveOtherErrors = 3;
    if (!isRefused && isStartingAgain())
        co_return;
    // A refusal asks for a new sign-in whatever the network is like; only other failures are told
    // apart by it.
    const auto state = isRefused                                   ? eReSignin
                       : phone().network() == Phone::Network::None ? eNotReachable
                                                                   : eTimeoutServer;
    // The manager may go while this waits. The pointer is then null, which ends the loop.
    const QPointer popups = &quorAPIPopupManager::Instance();
    if (!popups->ShowErrorPopup(state, {}, {}, {}, aboveOtherErrors))
        co_return;
    while (popups && !popups->IsHideCompleteErrorPopup())
        co_await endOfFrame();
}

} // namespace

void connectSession()
{
    SessionHooks &hooks = shared<SessionHooks>();
    hooks.markPatrolling = [](const QString &cdid) { PollingPatrolManager::Instance().SetForce(cdid, true); };
    hooks.authorizeUsageEvents = [](const Secret &idToken) {
        ActionLogController::Instance().SetAuthorization(idToken);
    };
    hooks.takeUsageEventsWishForToken = [] {
        ActionLogController *usage = ActionLogController::existing();
        // No controller means no wish. A wish is cleared as it is reported, so it sets off one
        // renewal only.
        if (!usage || !usage->IsRequestUpdateAuth())
            return false;
        usage->ClearRequestUpdateAuth();
        return true;
    };
    hooks.showLostSessionPopup = tellOfLostSession;
    hooks.signOut = [](bool forgetsToken) { // The back key closes the popup without its restart.
        Util::Utility::SignOut(forgetsToken);
        // With the token forgotten, a restart is right even on the boot logo: no stored token is
        // left that could fail again.
        if (!forgetsToken && isStartingAgain())
            Util::Utility::GoToHomeOrGuidanceScene();
        else
            Util::Utility::Reboot();
    };
    hooks.restart = Util::Utility::Reboot;
    hooks.goToFirstScreen = Util::Utility::GoToHomeOrGuidanceScene;
    hooks.renewToken = [] { return quorAPITokenManager::Instance().updateToken(); };
}
