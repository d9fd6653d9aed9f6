#pragma once

#include "server/graphql/friend_records.h"

// How far each robot was with its friends' dances when the owner last looked, kept so that only news is announced.
namespace FriendDanceParamPopupController {

using Progress = QList<AppSync::Friend::RobotAbilityContentProgress>;

std::optional<QString> LoadFriendDanceProgressLatestUpdatedAt(const QString &cdid);
// Among the dances that the robot has begun to learn.
std::optional<QString> SearchLatestUpdatedAt(const Progress &events);
void SaveFriendDanceProgressUpdatedAt(const QString &cdid, const QString &latestUpdatedAt, const Progress &events);

} // namespace FriendDanceParamPopupController
