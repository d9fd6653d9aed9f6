#include "owner/robots/dance_progress.h"

#include "core/prefs/player_pref_manager.h"
#include "core/time/date_utility.h"

namespace DanceProgress {
namespace {

constexpr auto settingsKey = "FriendDanceProgressUpdatedAt";

struct FriendDanceProgressCore {
    QString latestUpdatedAt;
    QMap<QString, int> datas; // By content id, the parts learnt.
    JSON_RECORD(latestUpdatedAt, datas)
};

struct FriendDanceProgress {
    QMap<QString, FriendDanceProgressCore> robots;
    JSON_RECORD(robots)
};

} // namespace

std::optional<QString> LoadFriendDanceProgressLatestUpdatedAt(const QString &cdid)
{
    const QString latest =
        PlayerPref_Manager::GetObjectAsJson<FriendDanceProgress>(settingsKey).robots.value(cdid).latestUpdatedAt;
    return latest.isNull() ? std::nullopt : std::optional(latest);
}

std::optional<int> LoadFriendDanceProgressTargetAbilityCount(const QString &cdid, const QString &cmid)
{
    const auto counts = PlayerPref_Manager::GetObjectAsJson<FriendDanceProgress>(settingsKey).robots.value(cdid).datas;
    return counts.contains(cmid) ? std::optional(counts[cmid]) : std::nullopt;
}

int GetAbilityCount(const Progress &events)
{
    int begun = 0;
    for (const auto &event : events)
        begun += int(std::ranges::count_if(event.progress, [](const auto &dance) { return dance.count > 0; }));
    return begun;
}

std::optional<Ability> SearchLatestAbility(const Progress &events)
{
    std::optional<Ability> latest;
    std::optional<QDateTime> latestTime;
    for (const auto &event : events) {
        for (const auto &dance : event.progress) {
            const auto time = Util::DateUtility::RobotFriendUnreadIdsToDateTime(dance.updatedAt);
            if (dance.count >= 1 && time > latestTime) {
                latest = {event.eventName, dance};
                latestTime = time;
            }
        }
    }
    return latest;
}

std::optional<QString> SearchLatestUpdatedAt(const Progress &events)
{
    const auto latest = SearchLatestAbility(events);
    return latest ? std::optional(latest->progress.updatedAt) : std::nullopt;
}

void SaveFriendDanceProgressUpdatedAt(const QString &cdid, const QString &latestUpdatedAt, const Progress &events)
{
    FriendDanceProgressCore robot{latestUpdatedAt};
    for (const auto &event : events) {
        for (const auto &dance : event.progress) {
            if (!robot.datas.contains(dance.cmid))
                robot.datas.insert(dance.cmid, dance.count);
        }
    }
    auto stored = PlayerPref_Manager::GetObjectAsJson<FriendDanceProgress>(settingsKey);
    stored.robots.insert(cdid, robot);
    PlayerPref_Manager::SetObjectAsJson(settingsKey, stored);
    PlayerPref_Manager::Save();
}

} // namespace DanceProgress
