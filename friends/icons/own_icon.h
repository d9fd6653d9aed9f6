#pragma once

#include "core/state/robot_info.h"
#include "friends/icons/friend_icon_manager.h"
#include "server/graphql/friend_records.h"

// The photos of the owner's own robots, which the photo server keeps.
namespace quor_1072_friend_SM {

struct OwnProfileAndIcon {
    AppSync::Friend::RobotProfile profile;
    FriendIcon icon; // At full size.
};

// In front, it shows the loading icon and tells of a failure.
Task<std::optional<OwnProfileAndIcon>> LoadIconCoroutine(RobotInfo robot, bool isFront);

// For the selected robot; a null photo deletes the one that it has. Gives the new photo id, which is empty after a
// delete, or nothing once the owner has been told of the failure.
Task<std::optional<QString>> SendIconCoroutine(QImage photo, QString ppid);

} // namespace quor_1072_friend_SM
