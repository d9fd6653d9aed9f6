/*
 * Turns the JSON conditions of an event into callables that give a yes or no. BuildCondition reads
 * the args at once, while the clock, the room and the language are asked at each call, so the
 * answer can change between calls. And and Or build their parts through BuildCondition, so
 * conditions can be nested.
 */
#include "playroom/events/event_conditions.h"

#include "core/texts/text_manager.h"
#include "core/time/limited_time_event_utility.h"
#include "playroom/scene/play_room_scene.h"

namespace LimitedTimeEvent {
namespace {

using ConditionBuilderSelector::BuildCondition;
using quor_06_play::BgSceneInfo;

bool FalseCondition()
{
    return false;
}

bool evaluate(const Condition &condition)
{
    return condition();
}

Condition AndCondition(StrictJson list)
{
    // An empty list holds here, while an empty Or below does not.
    return [all = list.each(BuildCondition)] { return std::ranges::all_of(all, evaluate); };
}

Condition OrCondition(StrictJson list)
{
    return [all = list.each(BuildCondition)] { return std::ranges::any_of(all, evaluate); };
}

Condition LocalTimeCondition(StrictJson args)
{
    return [startAt = args["startAt"].dateTime(), endAt = args["endAt"].dateTime()] {
        const QDateTime now = LimitedTimeEventUtility::GetLocalDateTime();
        // The start belongs to the span and the end does not, so two spans that share a moment
        // never hold together.
        return startAt <= now && now < endAt;
    };
}

// As the play room was chosen at its start. On any other screen it doesn't hold.
template <auto BgSceneInfo::*choice> Condition matchRoom(StrictJson list)
{
    return [ids = list.each(&StrictJson::text)] {
        const auto *screen = world().findByType<quor_06_play::quor_06_play_SceneManager>();
        // The chosen time slot or weather may be null, and is checked before its id is read.
        return screen && screen->CurrentBgScene.*choice && ids.contains((screen->CurrentBgScene.*choice)->id);
    };
}

Condition MatchSystemLanguageCondition(StrictJson list)
{
    return [languages = list.each(&StrictJson::enumeration<quor00_TextManager::eLanguage>)] {
        return languages.contains(quor00_TextManager::GetSystemLanguage());
    };
}

struct ListCondition {
    QLatin1String type;
    const char *key;
    Condition (*build)(StrictJson list);
};

// These types read one list from their args, under the key given here.
const ListCondition listConditions[] = {
    {QLatin1String("And"), "conditions", AndCondition},
    {QLatin1String("Or"), "conditions", OrCondition},
    {QLatin1String("MatchTimeSlot"), "timeSlots", matchRoom<&BgSceneInfo::timeSlotInfo>},
    {QLatin1String("MatchWeather"), "weathers", matchRoom<&BgSceneInfo::weatherInfo>},
    {QLatin1String("MatchSystemLanguage"), "languages", MatchSystemLanguageCondition},
};

} // namespace

Condition ConditionBuilderSelector::BuildCondition(StrictJson json)
{
    const QString type = json.isNull() ? "null" : json["conditionType"].text();
    const StrictJson args = json.isNull() ? json : json["args"];
    if (type == "LocalTime")
        return LocalTimeCondition(args);
    for (const auto &[name, key, build] : listConditions) {
        // Null args or a null list never hold, not even for And, which does hold for an empty
        // list.
        if (type == name)
            return args.isNull() || args[key].isNull() ? FalseCondition : build(args[key]);
    }
    Log::warning("Not supported condition: " + type);
    return FalseCondition;
}

} // namespace LimitedTimeEvent
