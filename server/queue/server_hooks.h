#pragma once

#include "engine/support/secret.h"
#include "engine/tasks/task.h"

// What requests and tokens set off in the rest of the app: shared<ServerHooks>(). A test may put its own in.
struct ServerHooks {
    ServerHooks();

    std::function<void(const QString &cdid)> markPatrolling;
    // The usage events have a token of their own, and ask for a new one when theirs is refused.
    std::function<void(const Secret &idToken)> authorizeUsageEvents;
    std::function<bool()> takeUsageEventsWishForToken;
    std::function<Task<>()> showReSignInPopup;
    std::function<void()> signOut;
};
