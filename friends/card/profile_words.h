#pragma once

#include "server/graphql/friend_records.h"

// What ProfileFacts.qml and the card above it show of a robot.
QVariantMap profileWords(const AppSync::Friend::RobotFriendProfile &profile);
