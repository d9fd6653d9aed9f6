#pragma once

#include "engine/tasks/task.h"

#include <QStringList>

namespace quor_1072_friend_SM {

// Asks the real robot whom it has met, which the list of friends nearby then follows. Gives those robots, or nothing
// once the owner has been told of a failure.
Task<std::optional<QStringList>> RequestRefreshRobotEncounter(QString cdid);

} // namespace quor_1072_friend_SM
