#pragma once

#include "engine/tasks/task.h"

class FriendLists;

// Asks for everything that the friends screen shows, side by side, and fills the lists and FriendCaches with it.
// False once the owner has been told of the first failure.
Task<bool> fetchFriendsScreen(FriendLists *lists);
