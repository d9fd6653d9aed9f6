/*
 * Keeps one JSON record in the player preferences, with a time stamp for each robot. Saving loads
 * the whole record, changes or adds one entry and writes everything back, so the other robots keep
 * theirs. Stamps and records that can't be read are logged and then count as missing.
 */
#include "friends/visits/friend_check_date.h"

#include "core/json/json.h"
#include "core/prefs/player_pref_manager.h"
#include "core/time/date_utility.h"
#include "engine/support/log.h"

using namespace Util::DateUtility;

namespace {

constexpr auto key = "FriendFeedCheckDate";

std::optional<QDateTime> parse(const QString &time)
{
    const std::optional<QDateTime> parsed = RobotFriendUnreadIdsToDateTime(time);
    if (!parsed)
        Log::warning("A friend's time stamp can't be read: " + time);
    return parsed;
}

} // namespace

bool SaveCheckFriendDate(const QString &cdid, const QString &time)
{
    // Checked before the record is touched: a bad stamp leaves the saved one as it was.
    const std::optional<QDateTime> seen = parse(time);
    if (!seen)
        return false;

    CheckFriendDate record = LoadCheckFriendDate().value_or(CheckFriendDate());
    const auto known = std::ranges::find(record.robots, cdid, &CheckFriendDate::Robot::cdid);
    CheckFriendDate::Robot &entry = known == record.robots.end() ? record.robots.emplace_back() : *known;
    // A stamp of 10:00:00 is stored as 10:00:01, so a check that begins there leaves out what has
    // been seen.
    entry = {cdid, DateTimeToRobotFriendUnreadIds(seen->addSecs(1))};
    PlayerPref_Manager::SetObjectAsJson(key, record);
    PlayerPref_Manager::Save();
    return true;
}

std::optional<CheckFriendDate> LoadCheckFriendDate()
{
    const QString text = PlayerPref_Manager::GetString(key);
    // Nothing saved yet is normal and gives no warning, unlike text that can't be read.
    if (text.isEmpty())
        return std::nullopt;
    QString error;
    const auto record = Json::read<CheckFriendDate>(text, &error);
    if (!record)
        Log::warning(QString("%1 can't be read: %2").arg(key, error));
    return record;
}

QDateTime LoadCheckFriendDateTime(const QString &cdid)
{
    const QDateTime epoch = QDateTime::fromSecsSinceEpoch(0, Qt::UTC);
    const QList<CheckFriendDate::Robot> robots = LoadCheckFriendDate().value_or(CheckFriendDate()).robots;
    const auto entry = std::ranges::find(robots, cdid, &CheckFriendDate::Robot::cdid);
    return entry == robots.end() || entry->time.isEmpty() ? epoch : parse(entry->time).value_or(epoch);
}
