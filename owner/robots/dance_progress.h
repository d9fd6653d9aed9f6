#pragma once

#include "server/graphql/friend_records.h"

// How far each robot was with its friends' dances when the owner last looked, kept so that only news is announced.
namespace DanceProgress {

using Progress = QList<AppSync::Friend::RobotAbilityContentProgress>;

struct Ability {
    std::optional<AppSync::Friend::EventName> eventName;
    AppSync::Friend::AbilityContentProgress progress;
};

// As `afterUpdatedAt`, it asks for everything.
constexpr auto sinceEver = "0001-01-01T00:00:00Z";

// These three look only at the dances that the robot has begun to learn. Of two with one time, the first is the latest.
int GetAbilityCount(const Progress &events);
std::optional<Ability> SearchLatestAbility(const Progress &events);
std::optional<QString> SearchLatestUpdatedAt(const Progress &events);

std::optional<QString> LoadFriendDanceProgressLatestUpdatedAt(const QString &cdid);
std::optional<int> LoadFriendDanceProgressTargetAbilityCount(const QString &cdid, const QString &cmid);
void SaveFriendDanceProgressUpdatedAt(const QString &cdid, const QString &latestUpdatedAt, const Progress &events);

} // namespace DanceProgress
