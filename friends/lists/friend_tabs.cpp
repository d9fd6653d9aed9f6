#include "friends/lists/friend_tabs.h"

#include "moc_friend_tabs.cpp"
