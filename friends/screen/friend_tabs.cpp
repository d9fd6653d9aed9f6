#include "friends/screen/friend_tabs.h"

#include "moc_friend_tabs.cpp"
