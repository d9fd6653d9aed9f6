#pragma once

#include "engine/tasks/task.h"
#include "server/rest/user_records.h"

// Stores the signed-in owner's settings on the server. False after a failure, which the owner has been told of.
Task<bool> putOwnerSettings(put_users_settings_Data settings);
