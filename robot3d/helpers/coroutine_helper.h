#pragma once

#include "engine/tasks/task.h"

namespace CoroutineHelper {

// Gives the task one step a frame, whatever it waits for. Once it has taken longer than `seconds` it gets no further
// step, and `onTimeout` is called.
Task<> SetTimeout(Task<> task, std::function<void()> onTimeout, double seconds);

} // namespace CoroutineHelper
