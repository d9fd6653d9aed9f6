#pragma once

#include "server/graphql/friend_records.h"

// The friend service describes a robot in three shapes.
namespace Util::Utility {

AppSync::Friend::RobotFriendProfile ToRobotFriendProfile(const AppSync::Friend::RobotProfile &source);
AppSync::Friend::RobotProfile ToRobotProfile(const AppSync::Friend::RobotFriendProfile &source);
AppSync::Friend::RobotFriend ToRobotFriend(const AppSync::Friend::RobotProfile &source);

} // namespace Util::Utility
