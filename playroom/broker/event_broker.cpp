/*
 * Finds the scene's broker on each call, and adds one on a new object when there is none.
 */
#include "playroom/broker/event_broker.h"

#include "engine/scene/world.h"

namespace quor_06_play {

EventBroker *EventBroker::Find()
{
    auto *broker = world().findByType<EventBroker>();
    return broker ? broker : world().add<EventBroker>(world().newObject("EventBroker"));
}

} // namespace quor_06_play

#include "moc_event_broker.cpp"
