/*
 * Serves the patrol part of the robot's data through GraphQL: its map with markers, the people it
 * knows, its missions and its reports. The resolvers work directly on the robot's "patrol" record,
 * so a mutation is seen by the next query. Changing and removing people and missions both go
 * through change(), where missing changes mean removal. Several operations share a resolver, which
 * tells them apart by the arguments present or by a value bound when the route is made. A record
 * that can't be found is answered with null, not with an error.
 */
#include "cloud/cloud.h"
#include "cloud/host/graphql_service.h"
#include "cloud/services/cloud_services.h"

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

// The data draws the floor as rows of text: "#" is a wall, "." is free, a blank is unknown.
List gridOf(const Data &floor)
{
    // Positions are the column and the row's key times this size: a "#" in column 3 of the row
    // with key 2 gives x 0.75, y 0.5, value 2 and no node.
    constexpr double cellSize = 0.25;
    List cells;
    for (const Data &row : floor.children()) {
        const QString signs = row.text();
        for (int column = 0; column < signs.size(); ++column) {
            // Unknown cells are left out altogether, so the list has gaps and a reader must go by
            // x and y, not by the index.
            if (signs[column] != ' ') {
                cells.append(Object{{"x", column * cellSize},
                                    {"y", row.key().toInt() * cellSize},
                                    {"value", signs[column] == '#' ? 2 : 0},
                                    {"hasNode", signs[column] == '.'}});
            }
        }
    }
    return cells;
}

QJsonValue readMap(const Call &call)
{
    const Data map = patrolOf(call)["map"];
    // The drawn rows stay in the record as they are; the cells are worked out at each query.
    return map.exists() ? merged(map.object(), {{"ogm", gridOf(map["floor"])}}) : QJsonValue();
}

QJsonValue editMap(const Call &call)
{
    const Data map = patrolOf(call)["map"];
    // DELETE drops the whole record, markers included. Other operations only renew the time of an
    // existing map, and the input is echoed without being stored.
    if (call["input"]["operation"] == "DELETE")
        map.remove();
    else if (map.exists())
        map["updatedAt"].set(call.stamp());
    return Object{{"cdid", call.id("cdid")}, {"parameter", call["input"]}};
}

Resolver changeMarker(const QString &kind)
{
    // The kind is captured by value because the resolver outlives this call: it is kept in the
    // route table.
    return [kind](const Call &call) -> QJsonValue {
        const Data map = patrolOf(call)["map"];
        const QString id = kind == "ADD" ? call.cloud.newId("marker") : call["id"].toString();
        // Adding first appends a bare marker with the new id, so that the search below finds it
        // and the merge fills it in just as for an update. Without a map nothing is appended.
        if (map.exists() && kind == "ADD")
            map["semantics"].append(Object{{"id", id}, {"groupID", map["groupID"].value()}});
        const auto marker = map["semantics"].find("id", id);
        if (!marker)
            return {};
        if (kind == "REMOVE")
            marker->remove();
        else
            marker->merge(call["semantic"].toObject());
        // Reached only when a marker was found, so a request with an unknown id leaves the map's
        // time alone.
        map["updatedAt"].set(call.stamp());
        return operation(call, kind, {{"id", id}, {"semantic", call["semantic"]}});
    };
}

// People

QJsonValue listPeople(const Call &call)
{
    List people;
    for (const Data &person : patrolOf(call)["people"].children()) {
        // The type is an optional argument: unless it is a string, everybody is listed.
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
        // An empty object counts as time 0, so the first person is taken even without a time. With
        // equal times the later one in the list wins. The type filter of listPeople holds here as
        // well.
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
    // A removal comes through here too, with no changes but the time, so the record in its answer
    // carries the moment of removal.
    record->merge(merged(changes.value_or(Object()), {{"updatedAt", call.stamp()}}));
    // The answer has to be built before the record is removed, as it holds the record's value.
    const QJsonValue answer = operation(call, changes ? "UPDATE" : "REMOVE", {{member, record->value()}});
    if (!changes)
        record->remove();
    return answer;
}

QJsonValue changePerson(const Call &call)
{
    // removePerson has no "person" argument, and that absence is what makes change() remove the
    // record.
    const auto changes = call["person"].isObject() ? std::optional(call["person"].toObject()) : std::nullopt;
    return change(call, patrolOf(call)["people"], call["id"], "person", changes);
}

// Missions

Object missionFrom(const Call &call, const QString &id)
{
    List tasks;
    // Every task gets the mission's id and starting values, joined with what the request says
    // about it. An update runs through here as well, so its task list is built anew from the
    // request.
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
    // Starting values that missionFrom doesn't set itself. They belong to adding only; an update
    // must not put a running mission back to READY.
    const Object fresh{{"cdid", call.id("cdid")}, {"state", "READY"}, {"active", true}, {"createdAt", call.now()}};
    const Object mission = merged(fresh, missionFrom(call, call.cloud.newId("mission")));
    patrolOf(call)["missions"].append(mission);
    return operation(call, "ADD", {{"mission", mission}});
}

QJsonValue changeMission(const Call &call)
{
    // Three mutations meet here: updateMission brings "mission", updateMissionActivity brings
    // "active", and removeMission brings neither, which leaves this empty and so means removal. If
    // both came, "active" would replace the rest.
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
            // An end of 0 means not ended. With from 100 and to 200, missions that ended at 150 or
            // not at all pass, and one that ended at 250 doesn't. A missing "to" falls back to
            // endedAt itself and so sets no limit, which listCurrentMissions relies on.
            const double endedAt = mission["endedAt"].number();
            const bool isInTime =
                endedAt == 0 || (endedAt >= call["from"].toDouble() && endedAt <= call["to"].toDouble(endedAt));
            if (states.contains(mission["state"].text()) && isInTime)
                missions.append(mission.value());
        }
        return missions;
    };
}

QJsonValue listReports(const Call &call)
{
    // The dates come as "2024-05-01+09:00", and the days are those of that zone.
    const QString from = call["from"].toString();
    // The first ten characters are the date and the rest is the zone: "+09:00" gives an offset of
    // 32400 seconds.
    const QString zone = from.mid(10);
    const int offset = QDateTime::fromString(from.left(10) + "T00:00:00" + zone, Qt::ISODate).offsetFromUtc();
    List reports;
    for (const Data &report : patrolOf(call)["reports"].children()) {
        // Shifting the time by the offset before cutting off the day gives the local day: a start
        // at 20:00 UTC on April 30 becomes 05:00 on May 1 in +09:00. Days in this form sort as
        // text just as they do in time, so plain comparison is enough. The zone of "to" isn't
        // used.
        const QString day = isoTime(report["startedAt"].number() + offset).left(10);
        if (day >= from.left(10) && day <= call["to"].toString().left(10))
            reports.append(Object{{"date", day + zone}, {"report", report.value()}});
    }
    return reports;
}

} // namespace

Routes patrolRoutes()
{
    // Ends in a comma so that further arguments can be appended directly.
    const QString robot = "cdid: ID!, ";
    const QString span = robot + "from: AWSTimestamp!, to: AWSTimestamp!";
    const QStringList running{"START", "ONGOING"};
    // The groups build on each other and share no state, so listMissions can join two of them
    // without naming a mission twice.
    const QStringList unfinished = running + QStringList{"READY"};
    const QStringList finished{"DONE", "STOP", "FINISH"};
    return graphQl({
        {"query getCurrentMap", robot, readMap},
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

        {"query deviceShadow", robot, [](const Call &call) { return call.cloud.robot(call.id("cdid")).shadow(); }},
    });
}

} // namespace standin
