/*
 * Gives each hook a default: usage events and sign-out reach the app, while marking a patrol and
 * the sign-in popup do nothing.
 */
#include "server/queue/server_hooks.h"

#include "core/analytics/action_log_controller.h"
#include "core/session/session_helpers.h"

ServerHooks::ServerHooks()
{
    markPatrolling = [](const QString &) {};
    authorizeUsageEvents = [](const Secret &idToken) { ActionLogController::Instance().SetAuthorization(idToken); };
    takeUsageEventsWishForToken = [] {
        ActionLogController *usage = ActionLogController::existing();
        if (!usage || !usage->IsRequestUpdateAuth())
            return false;
        // Cleared as it is reported, so one wish leads to one new token.
        usage->ClearRequestUpdateAuth();
        return true;
    };
    showReSignInPopup = []() -> Task<> { co_return; };
    signOut = [] { Util::Utility::SignOut(true); };
}
