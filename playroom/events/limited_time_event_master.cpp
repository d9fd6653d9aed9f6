/*
 * Turns the downloaded master into lists of normal and special events, draws one group of those
 * open for a scene and runs its commands in the room. ApplyEvents refreshes the lists through
 * UpdateMaster and ApplyMaster; ExecuteEventCommands then gets a season from currentSeason, waits
 * for its packages and executes it once. The two lists, the current season and the count of
 * applied masters are the shared state. Because the draw is random, currentSeason holds on to its
 * result until the room, day, robot or master count changes. Changes registered with RoomChanges
 * are undone before another season is stored.
 */
#include "playroom/events/limited_time_event_master.h"

#include "core/analytics/action_log_controller.h"
#include "core/state/global_params.h"
#include "core/time/limited_time_event_utility.h"
#include "engine3d/ways/nav_surface.h"
#include "playroom/events/room_changes.h"
#include "playroom/events/room_resources.h"
#include "robot3d/robot/random_lot_box.h"

namespace LimitedTimeEvent {
namespace {

using EventList = LimitedTimeEventMaster::EventList;
using namespace LimitedTimeEventUtility;

// Narrows the list in two passes: first to the events open in this scene, then to one groupId
// drawn among them. If nothing is open the list is already empty, whatever anyOf gives.
EventList drawOpenGroup(EventList events, int sceneId)
{
    events.removeIf([=](const LimitedTimeEvent &event) { return !event.IsOpen() || !event.IsIncludeScene(sceneId); });
    QList<int> groups;
    for (const LimitedTimeEvent &event : std::as_const(events)) {
        // A group is listed once, so its size doesn't raise its chance: events of groups 1, 1 and
        // 2 give the list 1, 2.
        if (!groups.contains(event.groupId))
            groups.append(event.groupId);
    }
    const auto drawn = RandomUtility::anyOf(groups);
    events.removeIf([=](const LimitedTimeEvent &event) { return event.groupId != drawn; });
    return events;
}

QStringList idsOf(const EventList &events)
{
    QStringList ids;
    for (const LimitedTimeEvent &event : events)
        ids.append(event.eventId);
    return ids;
}

Task<SeasonalPackages::Failures> loadPackagesOf(EventList events)
{
    QStringList packages;
    for (const LimitedTimeEvent &event : std::as_const(events))
        packages += event.assetBundleNames;
    return SeasonalPackages::load(packages);
}

bool canCelebrate()
{
    if (!SeasonalPackages::areAvailable())
        Log::error("[LimitedTimeEventMaster] AssetBundleLoader unavailable.");
    return SeasonalPackages::areAvailable();
}

QList<Command> commandsOf(const LimitedTimeEvent &event, int sceneId)
{
    QList<Command> commands;
    for (const auto &[SceneId, Commands] : event.contents) {
        if (SceneId == sceneId)
            commands += Commands;
    }
    return commands;
}

void execute(const EventList &events, int sceneId)
{
    for (const LimitedTimeEvent &event : events) {
        // An event without packages passes, as all_of holds for an empty list. A package that
        // isn't loaded skips this event alone; the loop goes on with the others.
        if (std::ranges::all_of(event.assetBundleNames,
                                [](const QString &name) { return bool(SeasonalPackages::loaded(name)); })) {
            for (const Command &command : commandsOf(event, sceneId))
                command();
        } else {
            Log::error(
                "[LimitedTimeEventMaster] Required AssetBundles are not loaded, skip executing commands for event:"
                + event.eventId);
        }
    }
}

} // namespace

LimitedTimeEvent LimitedTimeEvent::Build(StrictJson raw)
{
    const auto numberOrZero = [](StrictJson json) { return json.isNull() ? 0 : json.integer(); };
    // Both dates are required even where openCondition takes their place; a missing one counts as
    // a problem of the whole file.
    LimitedTimeEvent event{.groupId = numberOrZero(raw.optional("groupId")),
                           .startAt = raw["startAt"].dateTime(),
                           .endAt = raw["endAt"].dateTime()};
    if (const StrictJson id = raw.optional("eventId"); !id.isNull())
        event.eventId = id.text();
    if (const StrictJson names = raw.optional("assetBundleNames"); !names.isNull())
        event.assetBundleNames = names.each([](StrictJson name) { return name.isNull() ? QString() : name.text(); });
    // Drops the empty strings that null names became, so that no package without a name is asked
    // for.
    event.assetBundleNames.removeAll({});
    if (const StrictJson judge = raw.optional("openCondition"); !judge.isNull()) {
        const QString type = judge["judgeType"].text();
        const StrictJson args = judge["args"];
        // Only a birthday needs "years". A judge of another type is still read without a problem,
        // but IsOpen keeps its event closed.
        event.openCondition = {type, type == "Birthday" ? args["years"].integer() : 0};
    }
    event.contents = raw["contents"].each([&](StrictJson entry) {
        return EventContents{numberOrZero(entry.optional("sceneId")),
                             entry["commands"].each(CommandBuilderSelector::BuildCommand)};
    });
    return event;
}

bool LimitedTimeEvent::IsOpen() const
{
    if (openCondition)
        return openCondition->judgeType == "Birthday" && IsMivoBirthday() == openCondition->years;
    const QDateTime now = GetLocalDateTime();
    // UpdateLatestAccessTime gives the latest time seen so far, so a clock set back doesn't reopen
    // an event: after an access on the 10th, one that ended on the 5th stays closed when the clock
    // shows the 3rd. The start belongs to the event, the end doesn't.
    return endAt >= UpdateLatestAccessTime(now) && startAt <= now && now < endAt;
}

bool LimitedTimeEvent::IsIncludeScene(int sceneId) const
{
    return std::ranges::count(contents, sceneId, &EventContents::SceneId) > 0;
}

LimitedTimeEventMaster &LimitedTimeEventMaster::Instance()
{
    return shared<LimitedTimeEventMaster>();
}

Task<SeasonalPackages::Failures> LimitedTimeEventMaster::ApplyEvents(int sceneId)
{
    // Must finish before the draw, which reads the lists. After a failed fetch the draw works on
    // the lists from before.
    co_await UpdateMaster();
    co_return co_await ExecuteEventCommands(sceneId);
}

Task<> LimitedTimeEventMaster::UpdateMaster()
{
    const auto file = co_await SeasonalPackages::fetchMaster("/raw/seasonality/master.json");
    if (!file.text)
        Log::error("[LimitedTimeEventMaster] Failed to fetch master");
    else if (!ApplyMaster(*file.text))
        file.dropCopy();
}

bool LimitedTimeEventMaster::ApplyMaster(const QString &text)
{
    QString problem;
    const Json::Value file = Json::read(text, &problem).value_or(Json::Value());
    const StrictJson master(file, problem, QLatin1String("the file"));
    // Both keys are looked up before either list is built, so a missing "specialEvents" keeps the
    // normal list from being replaced too.
    const StrictJson normal = master["events"], special = master["specialEvents"];
    for (const auto &[json, list] : {std::pair{normal, &Events}, {special, &SpecialEventList}}) {
        if (EventList built = json.each(LimitedTimeEvent::Build); problem.isEmpty())
            *list = std::move(built);
    }
    // Counted after a failure as well. The number is part of Occasion, so the next currentSeason
    // draws again.
    ++m_appliedMasters;
    if (!problem.isEmpty())
        Log::error("[LimitedTimeEventMaster] Failed to parse master\n" + problem);
    return problem.isEmpty();
}

EventList LimitedTimeEventMaster::GetOpenEvents(int sceneId) const
{
    const EventList special = drawOpenGroup(SpecialEventList, sceneId);
    const EventList normal = drawOpenGroup(Events, sceneId);
    // With one side empty the sum is simply the other, and nothing has to be decided between them.
    if (special.isEmpty() || normal.isEmpty())
        return special + normal;
    const EventType type = CalcOpenEvents();
    Log::debug("LimitedTimeEventMaster.CalcOpenEvents result = " + enumName(type));
    return type == EventType::SPECIAL ? special : normal;
}

LimitedTimeEventMaster::EventType LimitedTimeEventMaster::CalcOpenEvents()
{
    using enum EventType;
    const RobotInfo robot = app().GetCurrentRobotInfo();
    // Only read here: the accessory draw, which comes after the commands, notes that it has been shown.
    if (const auto age = IsMivoBirthday();
        age && IsMivoBirthdayForce(robot.cdid, ActionLogController::Instance().LogScreenView_Prev(), *age))
        return SPECIAL;
    if (robot.patrolling || robot.brovanMode() || robot.primMode() || robot.developmentMode())
        return SPECIAL;
    // Reached only when neither a birthday still to be shown nor one of the robot's modes has
    // settled it: 2 for special against 1 for normal.
    return RandomLotBox<EventType>({{2, SPECIAL}, {1, NORMAL}}).Lot();
}

Task<SeasonalPackages::Failures> LimitedTimeEventMaster::ExecuteEventCommands(int sceneId)
{
    while (true) {
        const auto season = currentSeason(sceneId);
        // Asked after currentSeason, so that an outdated season is taken back even when no
        // packages can be had.
        if (!canCelebrate())
            co_return {};
        const auto failures = co_await loadPackagesOf(season->events);
        // The day, the robot or the lists may have changed during the wait. currentSeason has then
        // already put a new season in place, and the next round loads that one's packages.
        if (season != currentSeason(sceneId)) // Another robot has no part in this one's birthday.
            continue;
        // Overlapping calls can wait for the same Season. The first one past the wait sets the
        // flag, and the others run no commands.
        if (!std::exchange(season->isShown, true))
            execute(season->events, sceneId);
        co_return failures;
    }
}

auto LimitedTimeEventMaster::currentSeason(int sceneId) -> std::shared_ptr<Season>
{
    const Occasion now{quor_06_play::RoomResources::root(), GetLocalDateTime().date(), app().cdid(), m_appliedMasters};
    // Has to come before GetOpenEvents, whose random draw could otherwise swap the season at each
    // call.
    if (m_season && m_season->occasion == now)
        return m_season;

    const EventList open = GetOpenEvents(sceneId);
    const bool isSameVisit = m_season && m_season->occasion.room == now.room && m_season->occasion.day == now.day;
    // When another robot or master draws the same events, the Season object stays, and isShown
    // with it, so what stands in the room isn't built twice. Another room or day starts anew even
    // with equal ids.
    if (isSameVisit && idsOf(m_season->events) == idsOf(open)) {
        m_season->occasion = now;
        return m_season;
    }
    // Undoes the changes from the last to the first, before the new season's commands can add
    // their own.
    shared<RoomChanges>().takeBack();
    if (NavSurface *floor = NavSurface::find())
        floor->invalidate();
    m_season = std::make_shared<Season>(Season{now, open});
    return m_season;
}

} // namespace LimitedTimeEvent
