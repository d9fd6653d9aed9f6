#pragma once

#include "core/texts/text_manager.h"
#include "engine/tasks/task.h"

// The scene's error popup with these words. Both end when the owner has closed it.
Task<> tellError(QString text);
Task<> tellError(eStringID text);
