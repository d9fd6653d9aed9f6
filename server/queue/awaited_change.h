#pragma once

#include "server/queue/api_request.h"

// A change for which the owner waits while the screen is blocked. What would lead her elsewhere meanwhile, such as a
// link, lets her read first how it ended.
namespace AwaitedChange {

void noteSent(const IquorAPIRequest &request);
bool isPending();

} // namespace AwaitedChange
