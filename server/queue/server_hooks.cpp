#include "server/queue/server_hooks.h"

ServerHooks::ServerHooks()
    : markPatrolling([](const QString &) {}),
      authorizeUsageEvents([](const Secret &) {}),
      takeUsageEventsWishForToken([] { return false; }),
      showReSignInPopup([]() -> Task<> { co_return; }),
      signOut([] {})
{}
