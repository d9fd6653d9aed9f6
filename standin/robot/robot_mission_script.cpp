/*
 * Starts a patrol when its time has come or on request, plays the round step by step and closes
 * the mission at the end. The mission record moves from READY to START and ONGOING; endMission
 * then files a copy as ended and turns the same record into the next READY one with a new id. That
 * id is how a running round notices that its mission was cancelled.
 */
#include "standin/cloud.h"
#include "standin/robot/floor_plan.h"

// The daily patrol. The robot notes each round under "patrol/walks", of which the patrol service makes its reports.
namespace standin {
namespace {

constexpr double day = 24 * 3600;

bool isUnderWay(const Data &mission)
{
    const QString state = mission["state"].text();
    return mission["type"].text() == "patrol" && (state == "START" || state == "ONGOING");
}

// Of "minute hour * * *".
double lastOccurrence(const QString &cron, double now)
{
    // "30 6 * * *" gives 30 * 60 + 6 * 3600 = 23400 seconds after midnight UTC.
    const double timeOfDay = cron.section(' ', 0, 0).toInt() * 60 + cron.section(' ', 1, 1).toInt() * 3600;
    // The latest such time that isn't after now. For 23400 and a now of 200000, floor(176600 /
    // 86400) is 2, which gives 196200; a now of 100000 gives 23400 itself.
    return std::floor((now - timeOfDay) / day) * day + timeOfDay;
}

QStringList objectivesOf(const Data &mission, const QString &goalType)
{
    QStringList ids;
    for (const Data &task : mission["tasks"].children()) {
        if (task["goalType"].text() == goalType)
            ids.append(task["objectiveID"].text());
    }
    return ids;
}

} // namespace

QString ScriptedRobot::patrolState() const
{
    // Ended missions stay in this list, so the state has to be checked, not mere presence.
    for (const Data &mission : data("patrol/missions").children()) {
        if (isUnderWay(mission))
            return mission["state"].text();
    }
    return {};
}

void ScriptedRobot::keepSchedule() const
{
    const auto mission = data("patrol/missions").find("state", "READY");
    if (!mission || !(*mission)["active"].flag())
        return;
    const double now = m_cloud->clock().now();
    const double due = lastOccurrence((*mission)["occurrenceUTC"].text(), now);
    // A due time counts if it isn't before "startableAfter", its window of durationMinutes is
    // still open, and no patrol has set off for it yet.
    const bool isDue = due >= (*mission)["startableAfter"].number()
                       && now < due + 60 * (*mission)["durationMinutes"].number()
                       && due != data("patrol/lastDue").number();
    // Noted only after a real start, so a robot that is offline or remote-controlled gets another
    // chance at the next call within the window.
    if (isDue && setOffOnPatrol())
        data("patrol/lastDue").set(due);
}

bool ScriptedRobot::setOffOnPatrol() const
{
    const auto mission = data("patrol/missions").find("state", "READY");
    // Remote control and a locked map both keep the robot from leaving.
    const bool isWithItsOwner = data("patrol/isRemoteControlled").flag() || data("patrol/isMapLocked").flag();
    if (!mission || !patrolState().isEmpty() || isWithItsOwner || !data("online").flag())
        return false;
    mission->merge({{"state", "START"}, {"updatedAt", m_cloud->clock().stamp()}});
    const Data walks = data("patrol/walks");
    walks.append(Object{{"startedAt", m_cloud->clock().now()}, {"patrolState", "PREPARING_FOR_PATROL"}});
    // The steps below write their events to this walk, the one just appended.
    const Data walk = walks.children().last();

    QList<Step> steps;
    for (const Step &step : roundOf(*mission, walk)) {
        steps.append([=, id = (*mission)["id"].text()](const ScriptedRobot &robot) {
            // endMission renames the record, so after a cancel the old id no longer matches, even
            // if the next mission has already begun. The walk then gets its "stopped" event, and
            // false ends the round.
            if ((*mission)["id"].text() == id && isUnderWay(*mission))
                return step(robot);
            walk["events"].append(Object{{"what", "stopped"}, {"at", robot.m_cloud->clock().now()}});
            walk["patrolState"].remove();
            return false;
        });
    }
    play(steps);
    return true;
}

// To the destination and back. It meets the first person of its list on the way there, and the last one after it.
QList<ScriptedRobot::Step> ScriptedRobot::roundOf(const Data &mission, const Data &walk) const
{
    QList<Step> steps;
    const auto then = [&](std::function<void(const ScriptedRobot &)> action) {
        steps.append([action](const ScriptedRobot &robot) { return action(robot), true; });
    };
    // Six empty steps, so that a state or an event stands for a while before the next one.
    const auto linger = [&] { steps += QList<Step>(6, [](const ScriptedRobot &) { return true; }); };
    const auto note = [&](const QString &what) {
        then([=](const ScriptedRobot &robot) {
            walk["events"].append(Object{{"what", what}, {"at", robot.m_cloud->clock().now()}});
        });
        linger();
    };
    const auto go = [&](QPointF from, QPointF to, const QString &personOnTheWay) {
        // Planned when the patrol sets off, from the map as it is then.
        const QList<QPointF> way = floorPlan().way(from, to);
        for (const QPointF place : way) {
            then([place](const ScriptedRobot &robot) { robot.walkTo(place); });
            // The person is met at the middle place: of seven places, the one at index 3.
            if (place == way[way.size() / 2] && !personOnTheWay.isEmpty())
                note(personOnTheWay);
        }
    };

    linger();
    then([=](const ScriptedRobot &) {
        mission["state"].set("ONGOING");
        walk["patrolState"].set("ON_PATROL");
    });
    const Data map = data("patrol/map");
    // If the destination isn't on the map, the robot only lingers and finishes without events.
    if (const auto destination = map["semantics"].find("id", objectivesOf(mission, "move_to_marker").value(0))) {
        const QStringList people = objectivesOf(mission, "find_target_person");
        const QPointF home = FloorPlan::placeOf(map["selfPosition"]), goal = FloorPlan::placeOf(*destination);
        go(home, goal, people.value(0));
        note("place");
        // With a single person on the list nobody is met on the way back, or the same one would be
        // noted twice.
        go(goal, home, people.size() > 1 ? people.last() : QString());
    }
    then([=](const ScriptedRobot &robot) {
        walk.merge({{"patrolState", QJsonValue::Null}, {"endedAt", robot.m_cloud->clock().now()}});
        robot.endMission(mission, "FINISH");
    });
    return steps;
}

// Today's mission ends, and one like it waits for tomorrow.
void ScriptedRobot::endMission(const Data &mission, const QString &state) const
{
    CloudClock &clock = m_cloud->clock();
    // The copy has to be taken before the merge below, which overwrites the id and the state that
    // it should keep.
    data("patrol/missions")
        .append(merged(mission.object(), {{"state", state}, {"endedAt", clock.now()}, {"updatedAt", clock.stamp()}}));
    mission.merge({{"id", m_cloud->newId("mission")}, {"state", "READY"}, {"updatedAt", clock.stamp()}});
}

void ScriptedRobot::cancelMission(const Object &attributes) const
{
    later([id = attributes["mission_id"]](const ScriptedRobot &robot) {
        const auto mission = robot.data("patrol/missions").find("id", id);
        // A mission that is still READY or has already ended is left as it is. The walk itself is
        // closed by the next step of its round.
        if (mission && isUnderWay(*mission) && !robot.isStubborn())
            robot.endMission(*mission, "STOP");
    });
}

} // namespace standin
