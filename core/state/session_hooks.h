#pragma once

#include "engine/support/secret.h"
#include "engine/tasks/task.h"

// What errors, requests and tokens set off in the owner's session, which stands above them: shared<SessionHooks>().
// `connectSession()` fills it when the app starts, and a test may put its own in.
struct SessionHooks {
    std::function<void(const QString &cdid)> markPatrolling = [](const QString &) {};
    // The usage events have a token of their own, and ask for a new one when theirs is refused.
    std::function<void(const Secret &idToken)> authorizeUsageEvents = [](const Secret &) {};
    std::function<bool()> takeUsageEventsWishForToken = [] { return false; };
    // Either the server refused to go on with it, or it was out of reach.
    std::function<Task<>(bool isRefused)> showLostSessionPopup = [](bool) -> Task<> { co_return; };
    std::function<void(bool forgetsToken)> signOut = [](bool) {};
    std::function<void()> restart = [] {};
    std::function<void()> goToFirstScreen = [] {};
    std::function<Task<bool>()> renewToken = []() -> Task<bool> { co_return false; };
};
