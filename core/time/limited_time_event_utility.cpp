/*
 * Works out whether it is the robot's birthday and remembers what has already happened, keeping
 * its state in PlayerPref_Manager alone. Shown birthday scenes are kept there as one JSON list,
 * which the check and the save both read afresh; another entry holds the latest access time.
 */
#include "core/time/limited_time_event_utility.h"

#include "core/prefs/player_pref_manager.h"
#include "core/state/global_params.h"
#include "core/time/date_utility.h"

namespace LimitedTimeEvent::LimitedTimeEventUtility {
namespace {

constexpr auto forcedBirthdaysKey = "ForceBirthdayScenesAge";
constexpr int birthdayDays = 3;

} // namespace

QDateTime GetLocalDateTime()
{
    return Util::DateUtility::GetLocalDateTime();
}

QDateTime UpdateLatestAccessTime(const QDateTime &now, const QString &key)
{
    const QDateTime stored = PlayerPref_Manager::GetTime(key);
    // With 10:00 stored, a call at 09:00 returns 10:00 and writes nothing; only a later time, or
    // an invalid stored one, leads to a write.
    if (stored.isValid() && stored >= now)
        return stored.toLocalTime();
    PlayerPref_Manager::SetTime(key, now);
    return now.toLocalTime();
}

std::optional<int> IsMivoBirthday()
{
    const RobotInfo robot = app().GetCurrentRobotInfo();
    const std::optional<QDateTime> birth = robot.GetBirthDay();
    if (robot.cdid.isEmpty() || !robot.userSetupCompleted || !birth)
        return std::nullopt;

    const QDate today = GetLocalDateTime().date();
    for (int days = 0; days < birthdayDays; ++days) {
        // Adding the days to the birth date carries the year along: born on 31 December 2020, the
        // second day is 1 January 2021, so on 1 January 2024 the age is 3, not 4.
        const QDate day = birth->date().addDays(days);
        if (day.month() == today.month() && day.day() == today.day())
            return today.year() - day.year();
    }
    return std::nullopt;
}

// True while this exact combination of robot, scene and age is still unrecorded, also when no list
// can be loaded.
bool IsMivoBirthdayForce(const QString &cdid, const QString &sceneId, int age)
{
    const auto shown = LoadMivoBirthdayForce();
    return !shown || !shown->data.contains(ForceMivoBirthdayScenesAge::Data{cdid, sceneId, age});
}

void SaveMivoBirthdayForce(const QString &cdid, const QString &sceneId, int age)
{
    auto shown = LoadMivoBirthdayForce().value_or(ForceMivoBirthdayScenesAge());
    shown.data.append({cdid, sceneId, age});
    PlayerPref_Manager::SetString(forcedBirthdaysKey, Util::ShrinkJson::ToJson(shown));
    PlayerPref_Manager::Save();
}

std::optional<ForceMivoBirthdayScenesAge> LoadMivoBirthdayForce()
{
    return Util::ShrinkJson::ToObject<ForceMivoBirthdayScenesAge>(PlayerPref_Manager::GetString(forcedBirthdaysKey));
}

} // namespace LimitedTimeEvent::LimitedTimeEventUtility
