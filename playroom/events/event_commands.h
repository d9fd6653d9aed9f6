#pragma once

#include "playroom/events/strict_json.h"

namespace LimitedTimeEvent {

// One verb of an event. It does its work at once, and holds nothing of a scene: it runs again at the next visit.
using Command = std::function<void()>;

namespace CommandBuilderSelector {
// One of an unknown type does nothing.
Command BuildCommand(StrictJson json);
} // namespace CommandBuilderSelector

} // namespace LimitedTimeEvent
