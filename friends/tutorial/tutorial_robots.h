#pragma once

#include "engine/tasks/task.h"

namespace quor_1072_friend_SM {

// Finds the three official robots of the tutorial, unless they are known: those that are friends already, and then
// those that the service proposes. False once the owner has been told of a failure.
Task<bool> findTutorialRobots();

// Makes the first or the second of them a friend on the service.
Task<bool> registerTutorialFriend(bool isFirst);

} // namespace quor_1072_friend_SM
