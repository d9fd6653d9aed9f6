#pragma once

#include "core/texts/text_manager.h"
#include "owner/robots/polling_api_proc.h"
#include "security/service/wrapped_ogm_set.h"
#include "server/graphql/patrol_rules.h"

#include <map>

namespace Util::AppSyncUtility {

enum class MissionErrorResponseType { MissionUpdateFailByPatrolling };

// One of the `errors` with which the service refuses a change.
struct MissionErrorResponse {
    enum class TYPE { ErrMissionNotUpdatable };
    struct ErrorInfo {
        QString actualState;
        JSON_RECORD(actualState)
    };

    QString errorType;
    std::optional<ErrorInfo> errorInfo;
    JSON_RECORD(errorType, errorInfo)
};

} // namespace Util::AppSyncUtility

// The rules of the person, map and patrol service.
namespace Util::AppSyncUtility::Vorlith {

namespace Record = ::AppSync::Vorlith;
using Language = quor00_TextManager::eLanguage;

constexpr double MapSubscribeWaitingSec = 20;
constexpr int MapUploadingDurationSec = 900;
constexpr int MapUploadingResendingSec = 420;
constexpr int MapOperationResendingSec = 3;
constexpr int MapLockDurationSec = 590;
constexpr int MapLockWaitingSec = 5;
constexpr int MapIdWaitingSec = 60;
constexpr int MapApplyWaitingSec = 60;
constexpr int MaxPatrolCnt = 3;
constexpr double missionCancelTimeOut = 20;
constexpr double missionCancelCheckInterval = 2;
constexpr auto missionSchemaVersion = "1.0.0";
constexpr int defaultMissionDurationMinutes = 240;
constexpr int defaultMissionTaskBehaviorTimeoutMinutes = 30;
constexpr auto PERSON_DATE_OF_BIRTH_NO_SET = "N/A";

// They travel as their members' names: see enumName().
using MISSION_STATE = Record::MissionState;
using TASK_STATE = Record::TaskState;
using PATROL_STATE = Record::PatrolState;
using FIND_PERSON_STATE = Record::FindPersonState;
using REGISTRATION_TYPE = Record::PersonRegistrationType;
enum class MISSION_TYPE { patrol };
enum class GOAL_TYPE { find_target_person, find_person, move_to_marker };
enum class SOUND_TYPE { None, Omawarisan };
enum class ESemanticType { object, place };
enum class ESemanticCategory {
    self_position,
    pinned,
    charging_station,
    mivo,
    pointed,
    toilet_maybe,
    toilet_sure,
    greeting_spot_maybe,
    greeting_spot_sure,
    restriction,
};
enum class MapOperationSelfPositionWalkAroundState { registration, moving, arrived };

// is(mission.state, MISSION_STATE::READY)
template <class Enum> bool is(const QString &name, Enum value)
{
    return name == enumName(value);
}

// Missions

Record::MissionInput MakeMissionInput(QTime startUtc, bool isSoundOn, const QStringList &personIds,
                                      const QStringList &semanticIds, bool isActive);
Record::TaskInput MakeTaskInput(GOAL_TYPE goalType, const QString &objectiveId);
// "5 7 * * *" for 07:05.
QString MakeOccurrenceUTC(QTime startUtc);
Record::MissionOption MakeMissionOptionInput(SOUND_TYPE sound);
// The schedule that the screens show and change.
std::optional<Record::Mission> GetRegisteredTopMission(const QList<Record::Mission> &missions);
std::optional<Record::Mission> GetLatestMission(const QList<Record::Mission> &missions);
bool IsPatrollingMission(const Record::Mission &mission);
std::optional<Record::Mission> GetPatrolingMission(const Record::QueryResponse &answer);

// A change that came back with errors may have been refused because of a patrol.
bool ShouldRequestPatrolling(const ApiProc &proc);
// Also tells the app-wide poller. False, without a dialog, when the service can't say.
Task<bool> RequestPatrolling(QString cdid, bool showsLoadingIcon);
bool IsMissionErrorResponse(const Record::MutationResponse &answer, MissionErrorResponseType type);

// Persons

bool IsDateOfBirthNoSet(const QString &dateOfBirth);
bool IsDateOfBirthNoSet(const Record::Person &person);
// Those whom the owner has introduced, as against those whom the robot has met by itself.
bool isRegisteredByHand(const Record::Person &person);

// Reports

// The `from` and `to` of a query: "2024-04-30+09:00".
std::pair<QString, QString> ApplyTimeSpanBeginEnd(QDate begin, QDate end, int offsetHours);
std::optional<QDateTime> PatrolReportContainerDateExact(const Record::PatrolReportContainer &container);
// By end time. Tasks that ended together keep their order; one without an end is left out.
std::map<double, Record::Task> SortedTasks(const Record::PatrolReport &report, bool withCanceled);
std::optional<double> TaskTimeEnded(const Record::Task &task);

// The map and its markers

// Like proc->read(), but on a worker thread: the map of a large home would hold the main thread for frames.
Task<std::optional<Record::QueryResponse>> readMapAnswer(ApiProc proc);
// Nothing for an answer without a map, or with a grid that no home has.
std::optional<Record::MapOperation> MapOperationResultToMapOperation(const QString &cdid,
                                                                     const Record::QueryResponse &answer);
std::unique_ptr<PollingAPIProc> MakeMapUploadingPollingApiProc(Component &host, const QString &cdid,
                                                               PollingAPIProc::OnResponse onResponse = {});
std::unique_ptr<PollingAPIProc> MakeMapOperationPollingApiProc(Component &host, const QString &cdid,
                                                               PollingAPIProc::OnResponse onResponse);

std::optional<Record::Semantic> GetPinnedSemantic(const Record::Map &map);
bool HasPinnedSemantic(const Record::Map &map);
// Empty for a marker that is no patrol destination.
QString GetPinnedName(const Record::Semantic &semantic, Language language);
QString GetPinnedDefaultName(Language language);
Record::SemanticRequest MakeSemanticRequestInput(ESemanticType type, ESemanticCategory category, const QString &mapId,
                                                 QPointF position, const QString &name);
Record::SemanticRequest MakeSemanticRequestInputForPinned(const QString &mapId, QPointF position, const QString &name);
// The "state" in a position's `walkAroundState`; null when there is none.
QString GetWalkAroundState(const QString &walkAroundState);

} // namespace Util::AppSyncUtility::Vorlith

// Short names for the security screens.
namespace Patrol = Util::AppSyncUtility::Vorlith;
namespace PatrolRecord = AppSync::Vorlith;
