/*
 * Describes in C++ what the service takes and answers. Small records are put together into maps,
 * missions and reports, and records named Operation wrap one of these as the answer to a change.
 * Query and Mutation gather the answers under the names of their root fields, and Envelope puts
 * either of them beside the errors. The same member lists serve to read answers, to write inputs
 * and to choose the fields a document asks for, so a change to a record can alter all three. A
 * std::optional can be missing and has to be tested before use.
 */
#pragma once

#include "server/graphql/graphql_envelope.h"

// The service behind the patrols: the map of the home, the persons a robot knows, missions and their reports.
namespace AppSync::Vorlith {

// Records hold these as texts: see enumName() and enumFromName().
enum class PersonRegistrationType { AUTO, MANUAL };
// Texts are matched to enumerators by their names, so an enumerator has to be spelled exactly as
// the service writes it.
enum class MissionState { DONE, FINISH, ONGOING, READY, START, STOP };
enum class TaskState { CANCELED, COMPLETED, INCOMPLETED };
enum class PatrolState { BEFORE_PATROL, PREPARING_FOR_PATROL, ON_PATROL, PATROL_COMPLETED, NO_COMPLETED_TASKS };
enum class FindPersonState { FOUND_MANY_KNOWN_PERSON, FOUND_ONE_KNOWN_PERSON, FOUND_SOMEONE, NOT_FOUND };
enum class DeviceShadowCustomMode { NORMAL, DEVELOPMENT, BROVAN_HOME_SECURITY };
enum class Operation { ADD, REMOVE, UPDATE };
// MapEdit carries one of these names in its operation, as in an edit with ROTATE and the parameter
// 90.
enum class EditOperation { DELETE, ROTATE };
enum class OperationResult { FAILED, SUCCESS };
enum class ResourceLockState { LOCKED, UNLOCKED };

struct Grid {
    double x = 0;
    double y = 0;
    int value = 0;
    bool hasNode = false;
    // The macro knows only the members named in its list. A new member has to be added here too,
    // at the place where it should stand in documents and bodies.
    JSON_RECORD(x, y, value, hasNode)
};

// Shared by Semantic, which is read from a map, and SemanticRequest, which is also sent, so a
// change here affects both directions.
struct UserDefinedSemantic {
    QString name;
    QString data;
    JSON_RECORD(name, data)
};

// A marker as it stands in a map, with an id of its own. SemanticRequest is the form for asking:
// it names the map instead and leaves the id to a separate argument.
struct Semantic {
    QString id;
    QString groupID;
    double x = 0;
    double y = 0;
    QString type;
    QString category;
    std::optional<UserDefinedSemantic> userDefined;
    JSON_RECORD(id, groupID, x, y, type, category, userDefined)
};

struct SelfPosition {
    double x = 0;
    double y = 0;
    // A whole number, unlike the two coordinates.
    int yaw = 0;
    QString moveControllerState;
    QString walkAroundState;
    JSON_RECORD(x, y, yaw, moveControllerState, walkAroundState)
};

struct Map {
    QString id;
    QString groupID;
    QList<Grid> ogm;
    QList<Semantic> semantics;
    // A map can come without a position, so test this before reading the coordinates.
    std::optional<SelfPosition> selfPosition;
    // A double holds whole numbers exactly up to 2^53, where a 32-bit int ends at 2147483647. Not
    // being optional, it stays 0 when nothing fills it, so 0 can't be told from a missing time.
    double updatedAt = 0;
    JSON_RECORD(id, groupID, ogm, semantics, selfPosition, updatedAt)
};

// Like the other Operation records, it names the robot by cdid, says what was done as a text and
// carries the record concerned, which may be missing.
struct MapOperation {
    QString cdid;
    QString operation;
    std::optional<Map> map;
    JSON_RECORD(cdid, operation, map)
};

struct Person {
    QString id;
    QString photoETag;
    QList<int> faceIDs;
    // From here on, optional numbers keep a missing value apart from a real 0.
    std::optional<int> encounter;
    std::optional<double> preference;
    std::optional<int> rank;
    // This and the three members after it are numbers, not flags or texts.
    std::optional<double> gender;
    std::optional<double> baby;
    std::optional<double> adult;
    std::optional<double> elder;
    QString ageClass;
    QString relation;
    // Holds the name of a PersonRegistrationType, such as MANUAL, the same text by which
    // listPeople and getLastUpdatedPerson can be narrowed.
    QString registrationType;
    QString name;
    QString pronunciation;
    QString dateOfBirth;
    double updatedAt = 0;
    // Has three states. Testing the optional itself tells only whether the answer said anything;
    // the value has to be read as well to know whether this is the owner.
    std::optional<bool> owner;
    JSON_RECORD(id, photoETag, faceIDs, encounter, preference, rank, gender, baby, adult, elder, ageClass, relation,
                registrationType, name, pronunciation, dateOfBirth, updatedAt, owner)
};

// Appears both in the list of a Mission and in the two lists of a PatrolReport. missionID leads
// back to the mission from either place.
struct Task {
    QString id;
    QString missionID;
    QString cdid;
    QString state;
    QString goalType;
    // What it refers to depends on goalType: with PERSON it is the id of a person, such as
    // person-1.
    QString objectiveID;
    std::optional<double> endedAt;
    double updatedAt = 0;
    double createdAt = 0;
    JSON_RECORD(id, missionID, cdid, state, goalType, objectiveID, endedAt, updatedAt, createdAt)
};

// Used in Mission and in MissionInput alike, so a member added here is both asked for and sent.
struct MissionOption {
    QString sound;
    std::optional<int> behaviorTimeoutMinutes;
    JSON_RECORD(sound, behaviorTimeoutMinutes)
};

struct Mission {
    QString schemaVersion;
    QString id;
    bool active = false;
    QString cdid;
    QString type;
    QString state;
    // A schedule written as text, for instance 0 9 * * *, not a point in time like the doubles
    // below.
    QString occurrenceUTC;
    std::optional<int> durationMinutes;
    QList<Task> tasks;
    std::optional<MissionOption> option;
    std::optional<double> startedAt;
    std::optional<double> endedAt;
    std::optional<double> updatedAt;
    std::optional<double> createdAt;
    std::optional<double> startableAfter;
    JSON_RECORD(schemaVersion, id, active, cdid, type, state, occurrenceUTC, durationMinutes, tasks, option, startedAt,
                endedAt, updatedAt, createdAt, startableAfter)
};

// Tasks are split into completed and canceled ones. A task in the state INCOMPLETED has no list of
// its own here.
struct PatrolReport {
    QString missionID;
    QString patrolState;
    QString findPersonState;
    std::optional<double> startedAt;
    QList<Task> completedTasks;
    QList<Task> canceledTasks;
    std::optional<double> endedAt;
    double updatedAt = 0;
    JSON_RECORD(missionID, patrolState, findPersonState, startedAt, completedTasks, canceledTasks, endedAt, updatedAt)
};

// The report is optional, so a date can be listed without one.
struct PatrolReportContainer {
    QString date;
    std::optional<PatrolReport> report;
    JSON_RECORD(date, report)
};

struct SemanticRequest {
    QString mapID;
    double x = 0;
    double y = 0;
    QString type;
    QString category;
    std::optional<UserDefinedSemantic> userDefined;
    JSON_RECORD(mapID, x, y, type, category, userDefined)
};

struct SemanticRequestOperation {
    QString cdid;
    QString operation;
    QString id;
    std::optional<SemanticRequest> semantic;
    JSON_RECORD(cdid, operation, id, semantic)
};

// Travels both ways: it is the input of editMyMap and comes back inside MapEditOperation. The
// parameter is a text even when it holds a number, such as 90.
struct MapEdit {
    QString id;
    QString operation;
    QString parameter;
    JSON_RECORD(id, operation, parameter)
};

struct MapEditOperation {
    QString cdid;
    std::optional<MapEdit> parameter;
    JSON_RECORD(cdid, parameter)
};

struct PersonOperation {
    QString cdid;
    QString operation;
    std::optional<Person> person;
    JSON_RECORD(cdid, operation, person)
};

// Has no id, because updatePerson takes the id as an argument of its own beside this record.
struct PersonInput {
    QString name;
    QString pronunciation;
    QString dateOfBirth;
    QString registrationType;
    std::optional<bool> owner;
    QString photoETag;
    JSON_RECORD(name, pronunciation, dateOfBirth, registrationType, owner, photoETag)
};

struct MissionOperation {
    QString cdid;
    QString operation;
    std::optional<Mission> mission;
    bool startImmediately = false;
    std::optional<Mission> reproducedMission;
    JSON_RECORD(cdid, operation, mission, startImmediately, reproducedMission)
};

// Only what a caller may choose about a task; its state and its times are found in Task alone.
struct TaskInput {
    QString id;
    QString goalType;
    QString objectiveID;
    JSON_RECORD(id, goalType, objectiveID)
};

struct MissionInput {
    QString type;
    QString schemaVersion;
    QString occurrenceUTC;
    // Not optional here, though it is in Mission: a caller who leaves it unset has 0 in the input,
    // not a missing value.
    int durationMinutes = 0;
    std::optional<MissionOption> option;
    // Keeps tasks that weren't given apart from a list given as empty.
    std::optional<QList<TaskInput>> tasks;
    // Leaving this out differs from giving false, which is a value like any other.
    std::optional<bool> active;
    std::optional<double> startableAfter;
    JSON_RECORD(type, schemaVersion, occurrenceUTC, durationMinutes, option, tasks, active, startableAfter)
};

// One member for each root field; an answer fills only that of its operation. What the app never asks for is left
// as plain JSON.
struct Query {
    // The member's name is the key under which the answer arrives, so it has to equal the root
    // field at the start of the operation's signature.
    std::optional<Map> getMap;
    std::optional<Map> getCurrentMap;
    std::optional<QList<Map>> listMaps;
    std::optional<QList<Semantic>> listUserDefinedSemantics;
    std::optional<Person> getPerson;
    std::optional<Person> getLastUpdatedPerson;
    std::optional<QList<Person>> listPeople;
    // Missing and empty are different here: an empty list says there are no current missions, a
    // missing one says nothing. IsPatrolling() tests for the list before it looks inside.
    std::optional<QList<Mission>> listCurrentMissions;
    std::optional<QList<Mission>> listMissions;
    std::optional<QList<Mission>> listUnfinishedMissions;
    std::optional<QList<Mission>> listFinishedMissions;
    std::optional<QList<PatrolReportContainer>> listPatrolReports;
    Json::Value listAbilityLevels;
    Json::Value listAbilityCounts;
    Json::Value deviceConfig;
    Json::Value deviceShadow;
    JSON_RECORD(getMap, getCurrentMap, listMaps, listUserDefinedSemantics, getPerson, getLastUpdatedPerson, listPeople,
                listCurrentMissions, listMissions, listUnfinishedMissions, listFinishedMissions, listPatrolReports,
                listAbilityLevels, listAbilityCounts, deviceConfig, deviceShadow)
};

struct Mutation {
    // Most changes answer with an Operation record, so the changed record lies one level deeper:
    // the id of a new mission is found at addNewMission->mission->id.
    std::optional<MapOperation> addMyMap;
    std::optional<MapOperation> updateMyMap;
    std::optional<SemanticRequestOperation> addSemanticRequest;
    std::optional<SemanticRequestOperation> updateSemanticRequest;
    std::optional<SemanticRequestOperation> removeSemanticRequest;
    std::optional<MapEditOperation> editMyMap;
    std::optional<PersonOperation> updatePerson;
    std::optional<PersonOperation> removePerson;
    std::optional<PersonOperation> addMyPerson;
    std::optional<PersonOperation> updateMyPerson;
    std::optional<PersonOperation> addPersonDetection;
    std::optional<PersonOperation> updatePersonDetection;
    std::optional<MissionOperation> addNewMission;
    std::optional<MissionOperation> updateMission;
    std::optional<MissionOperation> removeMission;
    std::optional<MissionOperation> startMission;
    std::optional<MissionOperation> ongoingMission;
    std::optional<MissionOperation> doneMission;
    std::optional<MissionOperation> stopMission;
    std::optional<MissionOperation> finishMission;
    Json::Value completedTask;
    std::optional<MissionOperation> updateMissionActivity;
    Json::Value updateAbilityCounts;
    Json::Value initialize;
    Json::Value getResourceLock;
    Json::Value releaseResourceLock;
    JSON_RECORD(addMyMap, updateMyMap, addSemanticRequest, updateSemanticRequest, removeSemanticRequest, editMyMap,
                updatePerson, removePerson, addMyPerson, updateMyPerson, addPersonDetection, updatePersonDetection,
                addNewMission, updateMission, removeMission, startMission, ongoingMission, doneMission, stopMission,
                finishMission, completedTask, updateMissionActivity, updateAbilityCounts, initialize, getResourceLock,
                releaseResourceLock)
};

using Subscription = Json::Object;
using QueryResponse = Envelope<Query>;
using MutationResponse = Envelope<Mutation>;
using SubscriptionResponse = Envelope<Subscription>;

} // namespace AppSync::Vorlith
