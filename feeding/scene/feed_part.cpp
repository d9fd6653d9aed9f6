#include "feeding/scene/feed_part.h"

#include "feeding/scene/feed_mode_manager.h"

#include "moc_feed_part.cpp"
