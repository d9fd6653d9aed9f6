/*
 * Ages the values by one screen: `current` replaces `old`, whose values are lost, and starts
 * empty.
 */
#include "core/prefs/flash_manager.h"

#include "engine/scene/world.h"

FlashManager &FlashManager::Instance()
{
    return shared<FlashManager>();
}

void FlashManager::Rotate()
{
    old = std::exchange(current, {});
}
