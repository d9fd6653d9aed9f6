#pragma once

#include "engine/support/secret.h"
#include "engine/tasks/task.h"

// What errors, requests and tokens set off in the owner's session: shared<SessionHooks>(). A test may put its own in.
struct SessionHooks {
    SessionHooks();

    std::function<void(const QString &cdid)> markPatrolling;
    // The usage events have a token of their own, and ask for a new one when theirs is refused.
    std::function<void(const Secret &idToken)> authorizeUsageEvents;
    std::function<bool()> takeUsageEventsWishForToken;
    std::function<Task<>()> showReSignInPopup;
    std::function<void()> signOut;
    std::function<void()> restart;
    std::function<void()> goToFirstScreen;
    std::function<Task<bool>()> renewToken;
};
