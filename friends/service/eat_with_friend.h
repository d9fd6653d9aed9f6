#pragma once

#include "server/graphql/friend_records.h"
#include "server/shop/feed_menu_type.h"

// Who is invited to the next meal. The friends screen leaves one in GlobalParams::eatWithFriendSettingInfo.
struct EatWithFriendSettingInfo {
    QList<AppSync::Friend::RobotFriendProfile> profiles;
    int isRemote = 0; // 1 when they eat from afar.

    bool operator==(const EatWithFriendSettingInfo &) const = default;
};
