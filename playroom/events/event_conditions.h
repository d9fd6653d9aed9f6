#pragma once

#include "playroom/events/strict_json.h"

namespace LimitedTimeEvent {

// Judged anew at each call.
using Condition = std::function<bool()>;

namespace ConditionBuilderSelector {
// One of an unknown type never holds.
Condition BuildCondition(StrictJson json);
} // namespace ConditionBuilderSelector

} // namespace LimitedTimeEvent
