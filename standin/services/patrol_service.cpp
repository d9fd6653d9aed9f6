/*
 * Answers the GraphQL operations about a robot's patrols: its map and markers, the people on
 * record, missions and reports. patrolRoutes ties each operation to its arguments and resolver;
 * most resolvers work on the robot's "patrol" data, while rotation and marker changes are asked of
 * the robot itself. Reports are largely built on request: reportsOf gathers them from the diary,
 * missions, the patrol under way and recorded walks, and listReports keeps one for each day. All
 * mutations share one objection, which depends on the robot's patrol state.
 */
#include "standin/cloud.h"
#include "standin/host/graphql_service.h"
#include "standin/services/cloud_services.h"

namespace standin {
namespace {

using Resolver = std::function<QJsonValue(const Call &)>;

Data patrolOf(const Call &call)
{
    return call.robot()["patrol"];
}

QJsonValue operation(const Call &call, const QString &kind, const Object &more)
{
    return merged(more, {{"cdid", call.id("cdid")}, {"operation", kind}});
}

// The map

ScriptedRobot robotOf(const Call &call)
{
    return call.cloud.robot(call.id("cdid"));
}

QJsonValue editMap(const Call &call)
{
    const QJsonValue edit = call["input"];
    // DELETE drops the whole map; whatever else comes is taken as a rotation. Its "parameter" is
    // JSON inside a string, such as {"degree": 90}, and so has to be parsed once more.
    if (edit["operation"] == "DELETE")
        patrolOf(call)["map"].remove();
    else
        robotOf(call).desireRotation(edit["id"].toString(),
                                     fromText(edit["parameter"].toString().toUtf8())["degree"].toDouble());
    return Object{{"cdid", call.id("cdid")}, {"parameter", edit}};
}

Resolver changeMarker(const QString &kind)
{
    // The resolver runs long after this function has returned, so it holds its own copy of the
    // kind.
    return [kind](const Call &call) -> QJsonValue {
        const QString id = kind == "ADD" ? call.cloud.newId("marker") : call["id"].toString();
        // An unknown id answers null before anything is asked of the robot. A new marker has just
        // got its id and can't be on the map yet, so it skips the test.
        if (kind != "ADD" && !patrolOf(call).at("map/semantics").find("id", id))
            return {};
        // No semantic at all means removal, which differs from an empty one.
        robotOf(call).desireMarker(id, kind == "REMOVE" ? std::nullopt : std::optional(call["semantic"].toObject()));
        return operation(call, kind, {{"id", id}, {"semantic", call["semantic"]}});
    };
}

// People

QJsonValue listPeople(const Call &call)
{
    List people;
    for (const Data &person : patrolOf(call)["people"].children()) {
        // Without a registration type in the call, everyone is listed.
        if (!call["registrationType"].isString() || call["registrationType"] == person["registrationType"].value())
            people.append(person.value());
    }
    return people;
}

QJsonValue readPerson(const Call &call)
{
    const auto person = patrolOf(call)["people"].find("id", call["id"]);
    return person ? person->value() : QJsonValue();
}

QJsonValue readLatestPerson(const Call &call)
{
    Object latest;
    for (const QJsonValue person : listPeople(call).toArray()) {
        // A missing "updatedAt" reads as 0, and >= still lets such a person be chosen when there
        // is no better. Of two with the same time, the later in the list wins.
        if (person["updatedAt"].toDouble() >= latest.value("updatedAt").toDouble())
            latest = person.toObject();
    }
    return latest.isEmpty() ? QJsonValue() : latest;
}

// Changes or removes the record with an id in one of the robot's lists, and answers it as `member`.
QJsonValue change(const Call &call, const Data &list, const QJsonValue &id, const QString &member,
                  const std::optional<Object> &changes)
{
    const auto record = list.find("id", id);
    if (!record)
        return {};
    // The time is stamped for a removal too, so the answer shows when the record went.
    record->merge(merged(changes.value_or(Object()), {{"updatedAt", call.stamp()}}));
    // The answer has to copy the record before the removal below.
    const QJsonValue answer = operation(call, changes ? "UPDATE" : "REMOVE", {{member, record->value()}});
    if (!changes)
        record->remove();
    return answer;
}

QJsonValue changePerson(const Call &call)
{
    // Serves both updatePerson and removePerson: the latter has no "person" argument, and the lack
    // of changes is what makes change() remove the record. An update must therefore carry an
    // object.
    const auto changes = call["person"].isObject() ? std::optional(call["person"].toObject()) : std::nullopt;
    return change(call, patrolOf(call)["people"], call["id"], "person", changes);
}

// Missions

Object missionFrom(const Call &call, const QString &id)
{
    // The task list is built whole from the call, so an update hands over all tasks of the mission
    // and not just the changed ones.
    List tasks;
    for (const QJsonValue task : call["mission"]["tasks"].toArray()) {
        tasks.append(merged({{"id", call.cloud.newId("task")},
                             {"missionID", id},
                             {"cdid", call.id("cdid")},
                             {"state", "INCOMPLETED"},
                             {"createdAt", call.now()},
                             {"updatedAt", call.now()}},
                            task.toObject()));
    }
    return merged(call["mission"].toObject(), {{"id", id}, {"tasks", tasks}, {"updatedAt", call.stamp()}});
}

QJsonValue addMission(const Call &call)
{
    // A new mission is READY and active, which is the pair that reportsOf looks for to announce a
    // patrol still to come.
    const Object fresh{{"cdid", call.id("cdid")}, {"state", "READY"}, {"active", true}, {"createdAt", call.now()}};
    const Object mission = merged(fresh, missionFrom(call, call.cloud.newId("mission")));
    patrolOf(call)["missions"].append(mission);
    return operation(call, "ADD", {{"mission", mission}});
}

QJsonValue changeMission(const Call &call)
{
    // Three mutations meet here. "mission" brings a full update, "active" changes the flag alone,
    // and neither leaves the changes unset, which removes the mission.
    std::optional<Object> changes;
    if (call["mission"].isObject())
        changes = missionFrom(call, call["missionID"].toString());
    if (call["active"].isBool())
        changes = Object{{"active", call["active"]}};
    return change(call, patrolOf(call)["missions"], call["missionID"], "mission", changes);
}

// Only a mission that has ended can lie outside the time asked for.
Resolver missionsIn(const QStringList &states)
{
    return [states](const Call &call) {
        List missions;
        for (const Data &mission : patrolOf(call)["missions"].children()) {
            const double endedAt = mission["endedAt"].number();
            const double to = call["to"].toDouble(); // 0 leaves the end open.
            // An "endedAt" of 0 means not ended and passes any span. With from 100 and to 0, a
            // mission that ended at 150 is listed and one that ended at 90 is not.
            // listCurrentMissions gives no span, so both bounds are 0 and only the state counts.
            const bool isInTime = endedAt == 0 || (endedAt >= call["from"].toDouble() && (to == 0 || endedAt <= to));
            if (states.contains(mission["state"].text()) && isInTime)
                missions.append(mission.value());
        }
        return missions;
    };
}

// Reports

// A walk's events are a person's id, "someone", "place", and "stopped" for a patrol that was called off. One that is
// still under way has its "patrolState".
Object reportOf(const Object &walk)
{
    List completed, canceled;
    int known = 0, unknown = 0;
    // Moves along with the events, so that after the loop it is the time of the last one, or the
    // start if there were none. It stands in for a missing "endedAt".
    double time = walk["startedAt"].toDouble();
    for (const QJsonValue event : walk["events"].toArray()) {
        const QString what = event["what"].toString();
        const bool isKnown = what.startsWith("person");
        // Counts sightings, not different people: the same id twice makes two.
        known += isKnown;
        unknown += what == "someone";
        time = event["at"].toDouble();
        const QString goal = isKnown ? "find_target_person" : what == "someone" ? "find_person" : "move_to_marker";
        (what == "stopped" ? canceled : completed)
            .append(Object{{"state", what == "stopped" ? "CANCELED" : "COMPLETED"},
                           {"goalType", goal},
                           {"objectiveID", isKnown ? what : ""},
                           {"endedAt", time},
                           {"updatedAt", time}});
    }
    // Known people outrank strangers: "person1 someone place" counts one of each and gives
    // FOUND_ONE_KNOWN_PERSON, with three completed tasks.
    const QString found = known > 1     ? "FOUND_MANY_KNOWN_PERSON"
                          : known == 1  ? "FOUND_ONE_KNOWN_PERSON"
                          : unknown > 0 ? "FOUND_SOMEONE"
                                        : "NOT_FOUND";
    // A skipped patrol and one with nothing but "stopped" both end up without completed tasks. A
    // "patrolState" in the walk itself goes before this outcome.
    const QString outcome = completed.isEmpty() ? "NO_COMPLETED_TASKS" : "PATROL_COMPLETED";
    return {{"patrolState", walk["patrolState"].toString(outcome)},
            {"findPersonState", found},
            {"startedAt", walk["startedAt"]},
            {"endedAt", walk["endedAt"].toDouble(time)},
            {"updatedAt", walk["endedAt"].toDouble(time)},
            {"completedTasks", completed},
            {"canceledTasks", canceled}};
}

// A day of the diary is its events in their order, or "skipped" for a patrol that never began.
Object walkOf(const QString &line, double startedAt)
{
    List events;
    double time = startedAt;
    // Each event comes 190 seconds plus 47 for each letter after the one before, which varies the
    // gaps but repeats exactly. "place someone" from 0 gives 190 + 235 = 425, then 425 + 519 =
    // 944, and the walk ends at 1064. "skipped" must not be split, or it would count as an event.
    for (const QString &what : line == "skipped" ? QStringList() : line.split(' '))
        events.append(Object{{"what", what}, {"at", time += 190 + 47 * double(what.size())}});
    return {{"startedAt", startedAt}, {"events", events}, {"endedAt", time + 120}};
}

// Of two for one day, the later in this list counts.
List reportsOf(const Call &call, int offset)
{
    constexpr double day = 24 * 3600, timeOfPatrol = 13 * 3600 + 240;
    // Shifting by the offset before rounding down finds the local midnight, and shifting back
    // makes it UTC again. With an offset of 32400 and now at 936000, the sum 968400 rounds down to
    // 950400, so midnight is 918000 and the patrol, at 13:04 local time, 965040.
    const double todaysPatrol = std::floor((call.now() + offset) / day) * day - offset + timeOfPatrol;
    const Data patrol = patrolOf(call);
    List reports;
    for (const Data &entry : patrol["diary"].children()) { // It begins yesterday.
        // Key 0 is yesterday and key 1 the day before. An empty entry yields no report but still
        // holds its day, so the others don't move.
        if (!entry.text().isEmpty())
            reports.append(reportOf(walkOf(entry.text(), todaysPatrol - (entry.key().toInt() + 1) * day)));
    }
    for (const Data &mission : patrol["missions"].children()) {
        const QString state = mission["state"].text();
        // Put in front, so that any other report for today replaces it in listReports.
        if (state == "READY" && mission["active"].flag())
            reports.prepend(Object{{"patrolState", "BEFORE_PATROL"}, {"startedAt", todaysPatrol}});
        // The single event "stopped" takes 519 seconds and the close 120, so a start 640 seconds
        // earlier lets the walk end one second before the mission's "endedAt".
        if (state == "STOP")
            reports.append(reportOf(walkOf("stopped", mission["endedAt"].number() - 640)));
    }
    // An empty state means that no patrol is under way. The report made here has no events yet, so
    // it starts now and says NOT_FOUND.
    if (const QString state = robotOf(call).patrolState(); !state.isEmpty()) {
        const QString patrolState = state == "START" ? "PREPARING_FOR_PATROL" : "ON_PATROL";
        reports.append(reportOf({{"patrolState", patrolState}, {"startedAt", call.now()}}));
    }
    for (const Data &walk : patrol["walks"].children())
        reports.append(reportOf(walk.object()));
    // Ready-made reports come last and so win over everything built above for the same day.
    for (const Data &report : patrol["reports"].children())
        reports.append(report.value());
    return reports;
}

QJsonValue listReports(const Call &call)
{
    // The dates come as "2024-05-01+09:00", and the days are those of that zone.
    const QString from = call["from"].toString();
    // What follows the ten characters of the date is the zone: "+09:00" gives an offset of 32400
    // seconds. It is also put back on each day in the answer.
    const QString zone = from.mid(10);
    const int offset = QDateTime::fromString(from.left(10) + "T00:00:00" + zone, Qt::ISODate).offsetFromUtc();
    // Keyed by day, so a later report overwrites an earlier one. The keys of a JSON object are
    // sorted, which puts the days in order of time.
    Object days;
    for (const QJsonValue report : reportsOf(call, offset)) {
        const QString day = isoTime(report["startedAt"].toDouble() + offset).left(10);
        // Dates written year first compare correctly as text. Both end days are included.
        if (day >= from.left(10) && day <= call["to"].toString().left(10))
            days[day] = Object{{"date", day + zone}, {"report", report}};
    }
    List reports;
    std::copy(days.constBegin(), days.constEnd(), std::back_inserter(reports));
    return reports;
}

std::optional<Object> objectDuringPatrol(const Call &call)
{
    const QString state = robotOf(call).patrolState();
    if (state.isEmpty())
        return std::nullopt;
    // The actual state goes along, so the caller learns whether the patrol is starting or already
    // going on.
    return Object{{"errorType", "ErrMissionNotUpdatable"}, {"errorInfo", Object{{"actualState", state}}}};
}

} // namespace

Routes patrolRoutes()
{
    // Ends in a comma and a space so that further arguments can be joined on directly.
    const QString robot = "cdid: ID!, ";
    const QString span = robot + "from: AWSTimestamp!, to: AWSTimestamp!";
    const QStringList running{"START", "ONGOING"};
    // Includes the running states, so listUnfinishedMissions also returns what listCurrentMissions
    // does, within its span.
    const QStringList unfinished = running + QStringList{"READY", "DONE", "STOP"};
    const QStringList finished{"FINISH"};
    QList<Operation> operations{
        {"query getCurrentMap", robot, [](const Call &call) { return robotOf(call).map(); }},
        {"mutation editMyMap", robot + "input: MapEditInput!", editMap},
        {"mutation addSemanticRequest", robot + "semantic: SemanticRequestInput!", changeMarker("ADD")},
        {"mutation updateSemanticRequest", robot + "id: ID!, semantic: SemanticRequestInput!", changeMarker("UPDATE")},
        {"mutation removeSemanticRequest", robot + "id: ID!", changeMarker("REMOVE")},

        {"query listPeople", robot + "registrationType: PersonRegistrationType", listPeople},
        {"query getLastUpdatedPerson", robot + "registrationType: PersonRegistrationType", readLatestPerson},
        {"query getPerson", robot + "id: ID!", readPerson},
        {"mutation updatePerson", robot + "id: ID!, person: PersonInput!", changePerson},
        {"mutation removePerson", robot + "id: ID!", changePerson},

        {"query listCurrentMissions", robot, missionsIn(running)},
        {"query listUnfinishedMissions", span, missionsIn(unfinished)},
        {"query listFinishedMissions", span, missionsIn(finished)},
        {"query listMissions", span, missionsIn(unfinished + finished)},
        {"mutation addNewMission", robot + "mission: MissionInput!", addMission},
        {"mutation updateMission", robot + "missionID: ID!, mission: MissionInput!", changeMission},
        {"mutation updateMissionActivity", robot + "missionID: ID!, active: Boolean!", changeMission},
        {"mutation removeMission", robot + "missionID: ID!", changeMission},
        {"query listPatrolReports", robot + "from: AWSDate!, to: AWSDate!", listReports},

        {"query deviceShadow", robot, [](const Call &call) { return robotOf(call).shadow(); }},
    };
    // Goes by the first word of the root field, so a mutation added to the list gets the objection
    // by itself, while queries stay without one.
    for (Operation &offered : operations) {
        if (offered.rootField.startsWith("mutation"))
            offered.objection = objectDuringPatrol;
    }
    return graphQl(operations);
}

} // namespace standin
