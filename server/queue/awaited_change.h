#pragma once

#include "server/queue/api_request.h"

// A change for which the owner waits while the screen is blocked. What would lead her elsewhere meanwhile, such as a
// link, lets her read first how it ended.
namespace AwaitedChange {

void noteSent(const IquorAPIRequest &request);
bool isPending();

// For an order that blocks nothing: lives until the owner knows what has come of it.
class Hold {
public:
    Hold();
    ~Hold();
    Q_DISABLE_COPY(Hold)
};

} // namespace AwaitedChange
