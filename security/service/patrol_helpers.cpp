/*
 * Turns what the screens choose into records for the patrol service, and its answers into what
 * they need: the mission to show, whether a patrol is on, the tasks of a report, the map and its
 * markers. States and kinds travel as names, so they are compared through is() or enumFromName(),
 * and an unknown name matches nothing. A map answer is parsed by readMapAnswer() and checked by
 * MapOperationResultToMapOperation(). The functions keep no results between calls;
 * RequestPatrolling() passes its finding to PollingPatrolManager, and the caller owns the pollers
 * made here.
 */
#include "security/service/patrol_helpers.h"

#include "core/time/date_utility.h"
#include "engine/tasks/answer.h"
#include "owner/robots/status_pollers.h"
#include "server/device/device_messages.h"
#include "server/queue/api_controller.h"

#include <QRegularExpression>

namespace Util::AppSyncUtility::Vorlith {
namespace {

// Reads the errors alone, so it suits the answer to any change, whatever data that carries.
struct ErrorsOnlyResult {
    std::optional<Json::Array> errors;
    JSON_RECORD(errors)
};

struct WalkAroundState {
    QString state;
    JSON_RECORD(state)
};

// Gives a copy, which may outlive the list.
template <class T, class Test> std::optional<T> firstOf(const QList<T> &list, Test test)
{
    const auto found = std::ranges::find_if(list, test);
    return found == list.end() ? std::nullopt : std::optional(*found);
}

} // namespace

Record::MissionInput MakeMissionInput(QTime startUtc, bool isSoundOn, const QStringList &personIds,
                                      const QStringList &semanticIds, bool isActive)
{
    // The general search, which has no objective, comes first, then the persons, then the markers:
    // two persons and one marker make four tasks.
    QList tasks{MakeTaskInput(GOAL_TYPE::find_person, "")};
    for (const QString &id : personIds)
        tasks.append(MakeTaskInput(GOAL_TYPE::find_target_person, id));
    for (const QString &id : semanticIds)
        tasks.append(MakeTaskInput(GOAL_TYPE::move_to_marker, id));
    // `startableAfter` lies an hour back, in seconds since 1970: at 1700003600 it is 1700000000.
    return {.type = enumName(MISSION_TYPE::patrol),
            .schemaVersion = missionSchemaVersion,
            .occurrenceUTC = MakeOccurrenceUTC(startUtc),
            .durationMinutes = defaultMissionDurationMinutes,
            .option = MakeMissionOptionInput(isSoundOn ? SOUND_TYPE::Omawarisan : SOUND_TYPE::None),
            .tasks = tasks,
            .active = isActive,
            .startableAfter = double(world().clock().utc().toSecsSinceEpoch() - 3600)};
}

Record::TaskInput MakeTaskInput(GOAL_TYPE goalType, const QString &objectiveId)
{
    return {.goalType = enumName(goalType), .objectiveID = objectiveId};
}

QString MakeOccurrenceUTC(QTime startUtc)
{
    // Minute before hour, as in a cron line; the stars leave day, month and weekday open, so it
    // recurs daily. Nothing is converted here: the caller has to pass UTC.
    return QString("%1 %2 * * *").arg(startUtc.minute()).arg(startUtc.hour());
}

Record::MissionOption MakeMissionOptionInput(SOUND_TYPE sound)
{
    // Silence travels as an empty string, not as the name "None".
    return {sound == SOUND_TYPE::None ? "" : enumName(sound), defaultMissionTaskBehaviorTimeoutMinutes};
}

std::optional<Record::Mission> GetRegisteredTopMission(const QList<Record::Mission> &missions)
{
    using enum Record::MissionState;
    // The groups go by preference, and time counts only within one: a READY mission of last week
    // wins over one that was DONE today, while DONE and STOP compete by their last update. A
    // patrol in a state outside the groups, such as ONGOING, is never chosen.
    for (const QList<MISSION_STATE> &states : {QList{READY}, QList{DONE, STOP}, QList{START}}) {
        QList<Record::Mission> candidates;
        for (const Record::Mission &mission : missions) {
            const auto state = enumFromName<MISSION_STATE>(mission.state);
            if (IsPatrollingMission(mission) && state && states.contains(*state))
                candidates.append(mission);
        }
        if (!candidates.isEmpty())
            return GetLatestMission(candidates);
    }
    return std::nullopt;
}

std::optional<Record::Mission> GetLatestMission(const QList<Record::Mission> &missions)
{
    // For an empty list max_element() gives the end, which must not be dereferenced.
    if (missions.isEmpty())
        return std::nullopt;
    return *std::ranges::max_element(missions, {}, &Record::Mission::updatedAt);
}

bool IsPatrollingMission(const Record::Mission &mission)
{
    return is(mission.type, MISSION_TYPE::patrol);
}

std::optional<Record::Mission> GetPatrolingMission(const Record::QueryResponse &answer)
{
    // The list is dereferenced without a check, so this relies on IsPatrolling() being true only
    // when there is one.
    return IsPatrolling(answer) ? firstOf(*answer.data->listCurrentMissions, IsPatrollingMission) : std::nullopt;
}

bool ShouldRequestPatrolling(const ApiProc &proc)
{
    const auto answer = proc->read<ErrorsOnlyResult>();
    // An answer that can't be read counts as one without errors, so no patrol is asked about.
    return answer && answer->errors;
}

Task<bool> RequestPatrolling(QString cdid, bool showsLoadingIcon)
{
    const quorAPIRequest_AppSyncVorlithQueryListCurrentMissions request(cdid);
    const ApiProc proc = co_await (showsLoadingIcon ? sendWithLoadingIcon(request) : send(request));
    const auto answer = proc->read<Record::QueryResponse>();
    // The app-wide poller keeps what it knew: a failed read must not pass for the end of a patrol.
    if (!answer || answer->errors)
        co_return false;
    const bool isPatrolling = IsPatrolling(*answer);
    PollingPatrolManager::Instance().SetForce(cdid, isPatrolling);
    co_return isPatrolling;
}

bool IsMissionErrorResponse(const Record::MutationResponse &answer, MissionErrorResponseType)
{
    // One matching error is enough. Both the type and the state have to fit:
    // ErrMissionNotUpdatable with the state DONE doesn't count, and neither does an error without
    // `errorInfo`. An answer without errors gives false.
    return std::ranges::any_of(answer.errors.value_or(Json::Array()), [](const Json::Value &element) {
        const auto error = Json::read<MissionErrorResponse>(Json::write(element));
        return error && is(error->errorType, MissionErrorResponse::TYPE::ErrMissionNotUpdatable) && error->errorInfo
               && (is(error->errorInfo->actualState, MISSION_STATE::START)
                   || is(error->errorInfo->actualState, MISSION_STATE::ONGOING));
    });
}

bool IsDateOfBirthNoSet(const QString &dateOfBirth)
{
    return dateOfBirth.isEmpty() || dateOfBirth == PERSON_DATE_OF_BIRTH_NO_SET;
}

bool IsDateOfBirthNoSet(const Record::Person &person)
{
    return IsDateOfBirthNoSet(person.dateOfBirth);
}

bool isRegisteredByHand(const Record::Person &person)
{
    return is(person.registrationType, REGISTRATION_TYPE::MANUAL);
}

std::pair<QString, QString> ApplyTimeSpanBeginEnd(QDate begin, QDate end, int offsetHours)
{
    // The width of 3 includes the sign, which is always written: 9 gives "+09:00" and -5 gives
    // "-05:00".
    const QString offset = QString::asprintf("%+03d:00", offsetHours);
    return {begin.toString(Qt::ISODate) + offset, end.toString(Qt::ISODate) + offset};
}

std::optional<QDateTime> PatrolReportContainerDateExact(const Record::PatrolReportContainer &container)
{
    // Midnight unless it says otherwise, and in UTC: the general parser would take the phone's zone.
    static const QRegularExpression form(R"(^(\d{4}-\d\d-\d\d)(T[\d:.]+)?(Z|[+-]\d\d:\d\d)?$)");
    // "2024-04-30+09:00" is read as "2024-04-30T00:00:00+09:00", and a bare "2024-04-30" gets
    // "T00:00:00Z". Text of another form goes to the parser as it is.
    const auto parts = form.match(container.date);
    const QString time = parts.hasCaptured(2) ? parts.captured(2) : "T00:00:00";
    const QString zone = parts.hasCaptured(3) ? parts.captured(3) : "Z";
    const auto date = DateUtility::Parse(parts.hasMatch() ? parts.captured(1) + time + zone : container.date);
    if (!date)
        Log::warning("The date of a patrol report can't be read: " + container.date);
    return date;
}

std::map<double, Record::Task> SortedTasks(const Record::PatrolReport &report, bool withCanceled)
{
    constexpr double lastExactSecond = 1e15; // Beyond it, adding a second changes nothing.
    std::map<double, Record::Task> sorted;
    // The map holds one task per key, so a later one with a taken time is moved on by `shift`,
    // which grows over the whole report: three tasks at 100 get 100, 101 and 102. When the new key
    // is taken too, it goes up by ones: after tasks at 100 and 101, another at 100 gets 102. The
    // keys thus give the order, not always the exact end.
    int shift = 1;
    for (const Record::Task &task :
         withCanceled ? report.completedTasks + report.canceledTasks : report.completedTasks) {
        auto time = TaskTimeEnded(task);
        // Past the limit the search for a free key below might never end.
        if (!time || std::abs(*time) > lastExactSecond)
            continue;
        if (sorted.contains(*time)) {
            Log::debug("Two tasks of a patrol report ended at the same time");
            for (*time += shift++; sorted.contains(*time);)
                ++*time;
        }
        sorted.emplace(*time, task);
    }
    return sorted;
}

std::optional<double> TaskTimeEnded(const Record::Task &task)
{
    // An end of 0 counts as not recorded, and the last update stands in for it. When the result is
    // none, SortedTasks() skips the task.
    return task.endedAt == 0.0 ? task.updatedAt : task.endedAt;
}

Task<std::optional<Record::QueryResponse>> readMapAnswer(ApiProc proc)
{
    if (!proc->IsSuccess())
        co_return std::nullopt;
    // The worker gets its own copy of the bytes and so never touches the request, which belongs to
    // the main thread.
    auto answer =
        co_await onWorker([text = proc->IAPI().GetResponseBytes()] { return Json::read<Record::QueryResponse>(text); });
    co_return answer ? std::move(answer) : proc->read<Record::QueryResponse>(); // It then knows that it is unreadable.
}

std::optional<Record::MapOperation> MapOperationResultToMapOperation(const QString &cdid,
                                                                     const Record::QueryResponse &answer)
{
    // From the outside in, as each step dereferences the one before. An operation made here thus
    // has a map, which MapSource::map() dereferences without asking.
    if (!answer.data || !answer.data->getCurrentMap || !WrappedOgmSet::isPlausible(answer.data->getCurrentMap->ogm))
        return std::nullopt;
    return Record::MapOperation{cdid, enumName(Record::Operation::UPDATE), answer.data->getCurrentMap};
}

std::unique_ptr<PollingAPIProc> MakeMapUploadingPollingApiProc(Component &host, const QString &cdid,
                                                               PollingAPIProc::OnResponse onResponse)
{
    // The id is captured by value: the poller stays with this robot even when another becomes the
    // current one.
    const auto ask = [cdid] {
        return quorAPIController::Instance().Request(
            quorAPIRequest_DevicesMessageMapStart(cdid, MapUploadingDurationSec));
    };
    // Each request asks for 900 seconds of uploading and is repeated after 420. If one repeat is
    // lost, the next is due at 840, still 60 seconds before the upload would run out.
    return std::make_unique<PollingAPIProc>(host, MapUploadingResendingSec, ask, std::move(onResponse));
}

std::unique_ptr<PollingAPIProc> MakeMapOperationPollingApiProc(Component &host, const QString &cdid,
                                                               PollingAPIProc::OnResponse onResponse)
{
    const auto ask = [cdid] {
        return quorAPIController::Instance().Request(quorAPIRequest_AppSyncVorlithQueryGetCurrentMap(cdid));
    };
    return std::make_unique<PollingAPIProc>(host, MapOperationResendingSec, ask, std::move(onResponse));
}

std::optional<Record::Semantic> GetPinnedSemantic(const Record::Map &map)
{
    // With several pinned markers, the first in the map's list counts.
    return firstOf(map.semantics,
                   [](const auto &semantic) { return is(semantic.category, ESemanticCategory::pinned); });
}

bool HasPinnedSemantic(const Record::Map &map)
{
    return GetPinnedSemantic(map).has_value();
}

QString GetPinnedName(const Record::Semantic &semantic, Language language)
{
    if (!is(semantic.category, ESemanticCategory::pinned))
        return "";
    if (!semantic.userDefined)
        Log::error("Semantic.userDefined is null");
    const QString name = semantic.userDefined ? semantic.userDefined->name : QString();
    // Only a null name gets the default, which also covers a marker without `userDefined`. A name
    // that is empty but not null stays empty.
    return name.isNull() ? GetPinnedDefaultName(language) : name;
}

QString GetPinnedDefaultName(Language language)
{
    return textOf(eStringID::QUOR_STR_STU_SECURITY_CONF_PATROL_POINT, language);
}

Record::SemanticRequest MakeSemanticRequestInput(ESemanticType type, ESemanticCategory category, const QString &mapId,
                                                 QPointF position, const QString &name)
{
    // Filled by position, so the order has to match the fields of SemanticRequest; x and y are
    // both numbers, and a swap would compile.
    return {mapId, position.x(), position.y(), enumName(type), enumName(category), {{.name = name}}};
}

Record::SemanticRequest MakeSemanticRequestInputForPinned(const QString &mapId, QPointF position, const QString &name)
{
    return MakeSemanticRequestInput(ESemanticType::place, ESemanticCategory::pinned, mapId, position, name);
}

QString GetWalkAroundState(const QString &walkAroundState)
{
    if (walkAroundState.isEmpty())
        return {};
    // The field is itself JSON text: {"state":"moving"} gives "moving". Unreadable text falls back
    // to a fresh record, whose state is null, so callers need not tell it from a missing one.
    return Json::read<WalkAroundState>(walkAroundState).value_or(WalkAroundState()).state;
}

} // namespace Util::AppSyncUtility::Vorlith
