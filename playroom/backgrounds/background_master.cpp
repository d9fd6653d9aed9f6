/*
 * Works out which time slot, materials, effect and weather belong to the present local time, from
 * a JSON file of masters and schedules. For most of these the first schedule that holds names a
 * master, which is then looked up by id. Weather is drawn by lot instead, and the draw is saved in
 * the player's preferences with its time and schedule, so that later calls on that day give the
 * same one. A file is accepted only when its records can be read and the required lists are
 * present.
 */
#include "playroom/backgrounds/background_master.h"

#include "core/prefs/player_pref_manager.h"
#include "core/time/date_utility.h"
#include "core/time/limited_time_event_utility.h"
#include "engine/support/resources.h"
#include "robot3d/robot/random_lot_box.h"

namespace quor_06_play {
namespace {

using LimitedTimeEvent::LimitedTimeEventUtility::GetLocalDateTime;

// The weather when no schedule holds or the one that does has no shares.
const WeatherMaster sunny{"Sunny", "", {}};

// The last draw of the weather. The default time lies at the start of Unix time, so a record that
// was never saved is not of today and leads to a draw.
struct SaveData {
    static constexpr auto key = "PlayBgInfo";

    double lastWeatherDecideTime = 0;
    QString latestWeatherScheduleId = "";
    std::optional<WeatherMaster> weatherEachData = sunny;
    JSON_RECORD(lastWeatherDecideTime, latestWeatherScheduleId, weatherEachData)

    bool isOf(const QDateTime &now) const
    {
        return Util::DateUtility::ToLocalDateTime(lastWeatherDecideTime).date() == now.date();
    }

    static SaveData Load()
    {
        // A text that is absent or can't be read is only logged, and the defaults take its place.
        const QString text = PlayerPref_Manager::GetString(key);
        QString error;
        const auto saved = Json::read<SaveData>(text, &error);
        if (!saved)
            Log::debug("[BackgroundMasterData] SaveData " + (text.isEmpty() ? "is Empty" : "Parse Error. " + error));
        return saved.value_or(SaveData());
    }
};

// A record reads a list that is absent as an empty one, but here the file is then of no use.
bool has(const Json::Value &value, QStringView path)
{
    const qsizetype slash = path.indexOf('/');
    if (slash < 0)
        return value[path].isArray();
    // Each call follows one step of the path. For "weatherRawData/weatherSchedules/weatherPeriods"
    // every schedule in the array must have its own list of periods; an array without schedules
    // passes.
    const Json::Value &inner = value[path.first(slash)];
    const auto hasRest = [&](const Json::Value &each) { return has(each, path.sliced(slash + 1)); };
    return inner.isArray() ? std::ranges::all_of(inner.toArray(), hasRest) : hasRest(inner);
}

constexpr QStringView requiredLists[] = {
    u"timeSlotRawData/masters",
    u"timeSlotRawData/timeSlotSchedules",
    u"weatherRawData/masters/effectAssetBundleInfos",
    u"weatherRawData/weatherSchedules/weatherPeriods",
    u"weatherRawData/weatherSchedules/weatherEachDatas",
    u"bgMaterialReplaceRawData/replaceObjNames",
    u"bgMaterialReplaceRawData/masters",
    u"bgMaterialReplaceRawData/bgMaterialReplaceSchedules",
    u"effectRawData/masters/assetBundleInfos",
    u"effectRawData/effectScheduleRawDatas",
};

template <class Master> std::optional<Master> withId(const QList<Master> &masters, const QString &id)
{
    const auto found = std::ranges::find(masters, id, &Master::id);
    return found == masters.end() ? std::nullopt : std::optional(*found);
}

template <class Master>
std::optional<Master> scheduled(const QList<Master> &masters, const QList<BackgroundSchedule> &schedules,
                                BackgroundSchedule::Cycle cycle, const QString &kind)
{
    const QDateTime now = GetLocalDateTime();
    const auto first = std::ranges::find_if(schedules, [&](const auto &each) { return each.holds(now, cycle, kind); });
    // The order in the file decides between overlapping schedules. If the first that holds names
    // an unknown master the result is none, and later schedules aren't tried.
    return first == schedules.end() ? std::nullopt : withId(masters, first->masterId);
}

} // namespace

bool BackgroundSchedule::holds(const QDateTime &now, Cycle cycle, const QString &kind) const
{
    // By the calendar and the clock's face, so that neither summer time nor a leap day gets in the way.
    using Moment = std::pair<QDate, QTime>;
    // Every date is moved to 2000, a leap year, so that 29 February stays valid. A daily schedule
    // uses the same null date throughout, which leaves only the time to compare.
    const auto inLeapYear = [cycle](QDate day) {
        return cycle == Daily ? QDate() : QDate(2000, day.month(), day.day());
    };
    const auto read = [&](const QString &text, const QString &bound) -> std::optional<Moment> {
        // A yearly text has its day in the first six characters, the space included, and its time
        // after them.
        const QDate day = cycle == Daily ? QDate() : QDate::fromString("2000-" + text.left(6), "yyyy-MM-dd ");
        const QTime time = QTime::fromString(text.mid(cycle == Daily ? 0 : 6), "HH:mm:ss");
        if (time.isValid() && (cycle == Daily || day.isValid()))
            return Moment(day, time);
        Log::error(QString("[%1] ParseError %2 : %3").arg(kind, bound, text));
        return std::nullopt;
    };

    const Moment moment(inLeapYear(now.date()), now.time());
    // Both are read before either is judged, so two unreadable texts give two log lines.
    const auto from = read(start, "start"), to = read(end, "end");
    if (!to)
        return false;
    // An unreadable start leaves the schedule open from the beginning of the day or year, whereas
    // an unreadable end rules it out.
    if (!from)
        return moment <= *to;
    // When the start is later than the end, the span runs over the turn. For 22:00:00 to 05:00:00,
    // 23:30 passes by the start and 03:00 by the end, while 12:00 passes by neither.
    return *from <= *to ? *from <= moment && moment <= *to : *from <= moment || moment <= *to;
}

std::optional<BackgroundMasterData> BackgroundMasterData::read(const QString &text, QString *error)
{
    const auto master = Json::read<BackgroundMasterData>(text, error);
    if (!master)
        return std::nullopt;
    // Read a second time as plain JSON, because the record no longer shows whether a list was
    // absent or empty. The text has already been parsed once, so there is a value to dereference.
    const Json::Value file = *Json::read(text);
    for (const QStringView list : requiredLists) {
        if (has(file, list))
            continue;
        if (error)
            *error = "A list is missing: " + list.toString();
        return std::nullopt;
    }
    return master;
}

BackgroundMasterData BackgroundMasterData::builtIn()
{
    // The built-in file must meet the same demands as any other, since the result is used without
    // a test.
    return *read(Resources::read("default_master_bg", "json"));
}

std::optional<TimeSlotMaster> BackgroundMasterData::GetNowTimeSlotEachMasterData() const
{
    return scheduled(timeSlotRawData.masters, timeSlotRawData.timeSlotSchedules, BackgroundSchedule::Daily,
                     "TimeSlotSchedule");
}

std::optional<BgMaterialMaster> BackgroundMasterData::GetNowBgMaterialReplaceEachMasterData() const
{
    return scheduled(bgMaterialReplaceRawData.masters, bgMaterialReplaceRawData.bgMaterialReplaceSchedules,
                     BackgroundSchedule::Yearly, "BgMaterialReplaceSchedule");
}

std::optional<EffectMaster> BackgroundMasterData::GetNowEffectEachMasterData() const
{
    return scheduled(effectRawData.masters, effectRawData.effectScheduleRawDatas, BackgroundSchedule::Yearly,
                     "EffectSchedule");
}

std::optional<WeatherMaster> BackgroundMasterData::GetNowWeatherEachMasterData() const
{
    const QDateTime now = GetLocalDateTime();
    const auto &schedules = weatherRawData.weatherSchedules;
    const auto found = std::ranges::find_if(schedules, [&](const WeatherSchedule &each) {
        return std::ranges::any_of(each.weatherPeriods, [&](const BackgroundSchedule &period) {
            return period.holds(now, BackgroundSchedule::Yearly, "WeatherScheduleMasterData");
        });
    });
    // Without a schedule for this moment there are no shares, and so the weather below is sunny.
    const WeatherSchedule schedule = found == schedules.end() ? WeatherSchedule{"", {}, {}} : *found;

    const SaveData saved = SaveData::Load();
    // The draw comes back as it was stored, so changed masters or rates in the file take effect
    // only with the next draw.
    if (saved.isOf(now) && saved.latestWeatherScheduleId == schedule.id)
        return saved.weatherEachData;

    QList<RandomLotCandidate<QString>> shares;
    for (const auto &[masterId, rate] : schedule.weatherEachDatas)
        shares.emplaceBack(float(rate), masterId);
    // A drawn id without a master gives none, and that result is saved too.
    const auto weather = shares.isEmpty() ? sunny : withId(weatherRawData.masters, RandomLotBox(shares).Lot());
    // Saved with the moment the schedule was chosen by, so that day and schedule belong together
    // even if midnight passes meanwhile.
    PlayerPref_Manager::SetObjectAsJson(SaveData::key,
                                        SaveData{Util::DateUtility::ToUnixTime(now), schedule.id, weather});
    PlayerPref_Manager::Save();
    return weather;
}

std::optional<WeatherMaster> BackgroundMasterData::weatherOfToday()
{
    const SaveData saved = SaveData::Load();
    // Neither draws nor compares the schedule, so after a change of schedule it gives the earlier
    // draw until GetNowWeatherEachMasterData has run.
    return saved.isOf(GetLocalDateTime()) ? saved.weatherEachData : std::nullopt;
}

} // namespace quor_06_play
