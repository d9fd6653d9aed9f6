/*
 * Sends the patrol pages' requests for the current robot and keeps the state those pages share.
 * Reads mostly go through query and changes through mutate or mutateUnlessPatrolling, which settle
 * who tells the owner of a failure. Mission calls fill NowMission and LatestMission, and turning
 * patrols on or off needs a NowMission read beforehand. Reports are asked for and filed by the
 * robot's own days, so the robot's settings have to be read before the reports, or the days are
 * counted with an offset of 0.
 */
#include "security/service/patrol_service.h"

#include "core/files/image_utility.h"
#include "core/region/web_pages.h"
#include "core/state/global_params.h"
#include "core/time/date_utility.h"
#include "engine/tasks/answer.h"
#include "owner/robots/robot_timezone_manager.h"
#include "security/service/patrol_dialogs.h"
#include "server/polling/robot_reads.h"
#include "server/queue/api_controller.h"
#include "server/rest/photo_requests.h"
#include "server/rest/robot_requests.h"
#include "ui/guidance/confirm_open_url.h"
#include "ui/loading/loading_icon.h"

using namespace Patrol;
using Security::currentRobot;
using Query = PatrolService::Query;
using Mutation = PatrolService::Mutation;

namespace {

constexpr double usualTimeout = quorAPIConst::GENERAL_REQUEST_TIME_OUT, slowTimeout = 40;

// Gives nothing when no QueryResponse can be read from what came back. An answer that carries
// errors is passed on without a popup, so callers check isAccepted or errors themselves.
// noErrorDialog silences the popup but changes nothing in the result.
Task<Query> query(AnyRequest request, double timeout = usualTimeout, bool noErrorDialog = false)
{
    const ApiProc proc = quorAPIController::Instance().Request(std::move(request));
    proc->setProcTimeoutTime(timeout);
    proc->setRequestTimeoutTime(timeout);
    co_await proc->WaitUntilDone();
    const Query answer = proc->read<Record::QueryResponse>();
    if (!answer && !noErrorDialog)
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
    co_return answer;
}

Task<Mutation> mutate(AnyRequest request)
{
    const ApiProc proc = co_await send(std::move(request));
    const Mutation answer = proc->read<Record::MutationResponse>();
    if (!answer)
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
    co_return answer;
}

// Gives only an answer without errors.
Task<Mutation> mutateUnlessPatrolling(AnyRequest request)
{
    const Mutation answer = co_await mutate(std::move(request));
    // An unreadable answer has already brought up the dialog in mutate, and an accepted one needs
    // nothing more. What goes on from here is a refusal.
    if (!answer || answer->isAccepted())
        co_return answer;
    // A refusal is put down to a patrol when RequestPatrolling says so, and then no popup is shown
    // here. Otherwise the owner gets the general one.
    if (!co_await RequestPatrolling(currentRobot(), false))
        co_await Security::showError(eStringID::QUOR_STR_ERR_GENERAL_SYSTEM_ERR);
    // Dropping the refusal lets callers such as switchMission read answer->data after testing for
    // a value alone.
    co_return std::nullopt;
}

using Goals = QSet<std::pair<QString, QString>>;

// Being a set, the result ignores order and repeats: persons A and B equal B and A, and one listed
// twice counts once. Other fields of a task play no part in the comparison.
template <class Tasks> Goals goalsOf(const Tasks &tasks)
{
    Goals goals;
    for (const auto &task : tasks)
        goals.insert({task.goalType, task.objectiveID});
    return goals;
}

Record::MissionInput inputOf(const PatrolService::Schedule &schedule)
{
    return MakeMissionInput(schedule.startUtc, schedule.isSoundOn, schedule.personIds, schedule.semanticIds,
                            schedule.isActive);
}

} // namespace

Task<Mutation> PatrolService::AddNewMission(Schedule schedule)
{
    // The request is built during the call and handed on by value, so it goes to the robot that is
    // current now, even if another is chosen while it waits.
    return mutateUnlessPatrolling(
        quorAPIRequest_AppSyncVorlithMutationAddNewMission(currentRobot(), inputOf(schedule)));
}

Task<Mutation> PatrolService::UpdateMission(QString id, Schedule schedule)
{
    // Through mutate, unlike its neighbours, so a value is not yet a success: test isAccepted
    // before reading data.
    return mutate(quorAPIRequest_AppSyncVorlithMutationUpdateMission(currentRobot(), id, inputOf(schedule)));
}

Task<Mutation> PatrolService::RemoveMission(QString id)
{
    return mutateUnlessPatrolling(quorAPIRequest_AppSyncVorlithMutationRemoveMission(currentRobot(), id));
}

Task<Mutation> PatrolService::UpdateMissionActivity(QString id, bool active)
{
    return mutateUnlessPatrolling(
        quorAPIRequest_AppSyncVorlithMutationUpdateMissionActivity(currentRobot(), id, active));
}

Task<Query> PatrolService::ListCurrentMissions()
{
    return query(quorAPIRequest_AppSyncVorlithQueryListCurrentMissions(currentRobot()), slowTimeout);
}

Task<Query> PatrolService::ListMissions(qint64 from, qint64 to)
{
    // The times are Unix seconds, which a double holds exactly as whole numbers.
    return query(quorAPIRequest_AppSyncVorlithQueryListMissions(currentRobot(), double(from), double(to)));
}

Task<Query> PatrolService::ListUnfinishedMissions(qint64 from, qint64 to, bool noErrorDialog)
{
    return query(quorAPIRequest_AppSyncVorlithQueryListUnfinishedMissions(currentRobot(), double(from), double(to)),
                 slowTimeout, noErrorDialog);
}

Task<Query> PatrolService::ListFinishedMissions(qint64 from, qint64 to, bool noErrorDialog)
{
    return query(quorAPIRequest_AppSyncVorlithQueryListFinishedMissions(currentRobot(), double(from), double(to)),
                 slowTimeout, noErrorDialog);
}

Task<Query> PatrolService::listRecentMissions(bool noErrorDialog)
{
    // Starts at midnight UTC, so the span doesn't depend on the phone's zone. At 20:00 UTC on a
    // Thursday it begins on Monday at 00:00 UTC.
    const QDate day = world().clock().utc().date().addDays(-3);
    return ListUnfinishedMissions(day.startOfDay(Qt::UTC).toSecsSinceEpoch(), 0, noErrorDialog);
}

Task<> PatrolService::GetAndUpdateNowMissionCoroutine(bool noErrorDialog)
{
    IsNowMissionGetError = false;
    const Query answer = co_await listRecentMissions(noErrorDialog);
    IsNowMissionGetError = !answer || !answer->isAccepted();
    // A failed or refused read leaves both missions as they were, and so does an accepted answer
    // without a list. The flag tells these cases apart.
    if (IsNowMissionGetError || !answer->data->listUnfinishedMissions)
        co_return;
    // An empty list does get this far and clears an earlier NowMission, since there is then none
    // to pick.
    NowMission = GetRegisteredTopMission(*answer->data->listUnfinishedMissions);
    LatestMission = GetLatestMission(*answer->data->listUnfinishedMissions);
}

// True means that the last read didn't fail, not that there is a mission: NowMission may still be
// empty and needs its own check. The flag starts out false, so this reads nothing unless an
// earlier read has failed.
Task<bool> PatrolService::knowsMission()
{
    const LoadingGuard loading;
    // The retry is silent, so that a second failure brings up just the one popup below.
    if (IsNowMissionGetError)
        co_await GetAndUpdateNowMissionCoroutine(true);
    if (IsNowMissionGetError)
        co_await Security::showError(eStringID::QUOR_STR_ERR_GENERAL_SYSTEM_ERR);
    co_return !IsNowMissionGetError;
}

Task<bool> PatrolService::switchMission(bool active)
{
    const LoadingGuard loading;
    const Mutation answer = co_await UpdateMissionActivity(NowMission->id, active);
    if (!answer)
        co_return false;
    takeMission(answer->data->updateMissionActivity, active);
    co_return true;
}

Task<bool> PatrolService::turnMissionOn(QList<Record::Person> people, QString semanticId)
{
    QStringList personIds;
    for (const Record::Person &person : people)
        personIds.append(person.id);
    // The empty start and the sound setting are placeholders. They don't matter for comparing
    // goals and are replaced before anything is sent.
    Record::MissionInput wanted = MakeMissionInput({}, true, personIds, {semanticId}, true);
    // With the same goals, an active mission ends the test at once and sends nothing; an inactive
    // one merely has its activity switched.
    if (goalsOf(*wanted.tasks) == goalsOf(NowMission->tasks))
        co_return EnableMissionActivity() || co_await switchMission(true);

    // The update carries a whole mission, so without these two lines new goals would also
    // overwrite the owner's time and option.
    wanted.occurrenceUTC = NowMission->occurrenceUTC;
    wanted.option = NowMission->option;
    const LoadingGuard loading;
    const Mutation answer = co_await mutateUnlessPatrolling(
        quorAPIRequest_AppSyncVorlithMutationUpdateMission(currentRobot(), NowMission->id, wanted));
    if (!answer)
        co_return false;
    takeMission(answer->data->updateMission, true);
    co_return true;
}

// The service needn't repeat what it has changed.
void PatrolService::takeMission(const std::optional<Record::MissionOperation> &changed, bool active)
{
    // Matters when the answer brings no mission. If it does bring one, that replaces the whole of
    // NowMission, its activity included.
    NowMission->active = active;
    if (changed && changed->mission)
        NowMission = changed->mission;
    // What has just been changed is also the latest change, so the list needn't be read again.
    LatestMission = NowMission;
}

Task<Query> PatrolService::ListPeople(bool noErrorDialog)
{
    return query(quorAPIRequest_AppSyncVorlithQueryListPeople(currentRobot(), {}), usualTimeout, noErrorDialog);
}

Task<std::optional<QList<Record::Person>>> PatrolService::listPeopleToVisit(bool noErrorDialog)
{
    const Query answer = co_await ListPeople(noErrorDialog);
    if (!answer || !answer->isAccepted())
        co_return std::nullopt;
    // A missing list counts as nobody, which keeps the empty optional for a read that failed.
    QList<Record::Person> people = answer->data->listPeople.value_or(QList<Record::Person>());
    people.removeIf(std::not_fn(isRegisteredByHand));
    co_return people;
}

Task<Mutation> PatrolService::UpdatePerson(QString id, Record::PersonInput person)
{
    return mutateUnlessPatrolling(quorAPIRequest_AppSyncVorlithMutationUpdatePerson(currentRobot(), id, person));
}

Task<Mutation> PatrolService::RemovePerson(QString id)
{
    return mutateUnlessPatrolling(quorAPIRequest_AppSyncVorlithMutationRemovePerson(currentRobot(), id));
}

Task<Query> PatrolService::GetLastUpdatedPerson(REGISTRATION_TYPE type)
{
    // The enumerator's name goes into the request, so renaming one changes what the service is
    // asked.
    const ApiProc proc =
        co_await send(quorAPIRequest_AppSyncVorlithQueryGetLastUpdatedPerson(currentRobot(), enumName(type)));
    co_return proc->read<Record::QueryResponse>();
}

Task<std::optional<Record::Person>> PatrolService::findPersonToVisit(QString id)
{
    const ApiProc proc = co_await send(quorAPIRequest_AppSyncVorlithQueryGetPerson(currentRobot(), id));
    const Query answer = proc->read<Record::QueryResponse>();
    // A failed request, a refusal and an unknown id all become nothing here, as does a person not
    // registered by hand below. The caller can't tell them apart.
    const auto person = answer && answer->isAccepted() ? answer->data->getPerson : std::nullopt;
    if (!person || !isRegisteredByHand(*person))
        co_return std::nullopt;
    co_return person;
}

Task<QImage> PatrolService::LoadFaceImage(QString photoETag, int size)
{
    if (photoETag.isEmpty())
        co_return QImage();
    const ApiProc proc = co_await send(quorAPIRequest_GetFacePhotosThumbnail(currentRobot(), photoETag, "jpeg", size));
    if (!proc->IsSuccess())
        co_return QImage();
    // The response is base64 text. Decoding runs on a worker to keep the calling thread free, and
    // the lambda owns copies of the tag and the text, so it depends on nothing in this frame.
    co_return co_await onWorker([photoETag, base64 = proc->IAPI().GetResponseRaw()] {
        return Util::Utility::MakeTexture(QByteArray::fromBase64(base64.toLatin1()), photoETag);
    });
}

Task<bool> PatrolService::AddPatrolReports(QDate date, bool noErrorDialog)
{
    // A day more at both ends, for the service may count days in another zone.
    const QDate month = ReportManager.firstOfMonth(date);
    // For a day in May the span runs from 30 April to 2 June, or to the robot's today if that
    // comes first.
    const QDate end = std::min(DateTimeNowRobotLocal().date(), month.addMonths(1).addDays(1));
    const auto reports = co_await UpdatePatrolReports(month.addDays(-1), end, noErrorDialog);
    // Leaves before anything is filed, so a failed load neither marks the month as loaded nor
    // loses today's entry.
    if (!reports)
        co_return false;
    // Has to come before AddReports, which works out each report's day with this offset.
    ReportManager.SetHoursOffset(RobotTimezoneHoursOffset);
    // AddReports inserts and overwrites but removes nothing, so an entry the service has stopped
    // listing would stay. Today's comes back below if it is still among the reports.
    if (const QDate today = DateTimeNowRobotLocal().date(); month == ReportManager.firstOfMonth(today))
        ReportManager.forget(today); // The one of a patrol to come goes when the patrol is turned off.
    // Reports of the extra days are filed as well, but this month alone is marked as loaded.
    ReportManager.AddReports(month, *reports);
    co_return true;
}

Task<bool> PatrolService::loadRecentReports()
{
    const QDate today = DateTimeNowRobotLocal().date();
    // Started without waiting, so that both months load at once. From 31 March, addMonths gives
    // the last day of February, which is still the right month.
    const Answer<bool> hasLastMonth = startOn(*this, AddPatrolReports(today.addMonths(-1)));
    const bool hasThisMonth = co_await AddPatrolReports(today);
    // The wait stands to the left of &&, so last month's load is waited for even when this month's
    // has failed.
    co_return (co_await hasLastMonth.wait() && hasThisMonth);
}

Task<std::optional<PatrolService::Reports>> PatrolService::UpdatePatrolReports(QDate begin, QDate end,
                                                                               bool noErrorDialog)
{
    const Query answer = co_await ListPatrolReports(begin, end, noErrorDialog);
    // An answer without errors but without data or a list means no reports, not a failure.
    if (answer && !answer->errors)
        co_return answer->data ? answer->data->listPatrolReports.value_or(Reports()) : Reports();
    // When there is no answer, query has already shown its popup. This one covers an answer that
    // carries errors.
    if (answer && !noErrorDialog)
        co_await Security::showError(ErrorPopup_Manager::eUnknown);
    co_return std::nullopt;
}

Task<Query> PatrolService::ListPatrolReports(QDate begin, QDate end, bool noErrorDialog)
{
    // The bounds carry the robot's offset: at 9 hours, a begin on 30 April is sent with +09:00
    // after the day.
    const auto [from, to] = ApplyTimeSpanBeginEnd(begin, end, RobotTimezoneHoursOffset);
    return query(quorAPIRequest_AppSyncVorlithQueryListPatrolReports(currentRobot(), from, to), slowTimeout,
                 noErrorDialog);
}

Task<> PatrolService::GetRobotInfoCoroutine()
{
    // Set beforehand because the call below returns early when the setting can't be read, without
    // touching the flag.
    IsRobotTimezoneInfoGetError = true;
    co_await GetRobotSystemSettingInfoCoroutine();
    RobotDateOfBirth = app().GetCurrentRobotInfo().GetBirthDayUtc();
}

Task<> PatrolService::GetRobotSystemSettingInfoCoroutine()
{
    const ApiProc proc = co_await send(quorAPIRequest_GetRobotsSystemSetting(currentRobot()));
    const auto setting = proc->read<get_robots_systemSetting_Data_response>();
    if (!setting) {
        Log::debug("The robot's language and time zone can't be read");
        co_return;
    }
    if (const auto &general = setting->systemSetting.general)
        RobotLanguage = quor00_TextManager::BCP47ToLanguage(general->cognitiveLanguage);
    const auto hours = co_await GetRobotTimezoneOffset(*setting);
    // An unknown zone falls back to 0, which makes the robot's days UTC days. The flag tells this
    // from a robot whose offset really is 0.
    IsRobotTimezoneInfoGetError = !hours;
    RobotTimezoneHoursOffset = hours.value_or(0);
}

Task<> PatrolService::GetRobotSystemStatusInfoCoroutine()
{
    const ApiProc proc = co_await send(quorAPIRequest_GetRobotsSystemStatus(currentRobot()));
    if (const auto status = proc->read<get_robots_systemStatus_Data_response>())
        RobotDateOfBirth = RobotInfo::GetBirthDayUtc(status->systemStatus.dateOfBirth);
    else
        Log::debug("The robot's birthday can't be read");
}

Task<std::optional<int>> PatrolService::GetRobotTimezoneOffset(get_robots_systemSetting_Data_response systemSetting)
{
    constexpr int farthestZone = 14;
    const auto zones = co_await RobotTimezoneManager::RequestCoroutine();
    if (!zones.data)
        co_return std::nullopt;
    const QString model = app().GetCurrentRobotInfo().modelNumber;
    const auto hours = RobotTimezoneUtil::ParseTimezoneOffsetFromUTC(
        RobotTimezoneUtil::GetAvailableTimezone(model, systemSetting, *zones.data).timezoneOffsetFromUTC);
    // Both ends count as zones: 14 and -14 pass, 15 is turned into nothing. The first test keeps
    // an offset that couldn't be parsed from being read.
    const bool isZone = hours && *hours >= -farthestZone && *hours <= farthestZone;
    co_return isZone ? hours : std::nullopt;
}

Task<Util::APIUtility::PutAndPolling::ERROR_PHASE> PatrolService::DeviceShadow(bool showsOfflineDialog)
{
    return Util::APIUtility::DeviceShadow(currentRobot(), showsOfflineDialog);
}

QDateTime PatrolService::UTCtoRobotLocal(double unixTime) const
{
    return UTCtoRobotLocal(Util::DateUtility::ToUtcDateTime(unixTime));
}

QDateTime PatrolService::DateTimeNowRobotLocal() const
{
    return UTCtoRobotLocal(world().clock().utc());
}

double PatrolService::GetHoursOffsetOfLocalToUTC()
{
    // Dividing by 3600.0 keeps part hours: 19800 seconds give 5.5, where whole-number division
    // would give 5. East of UTC is positive.
    return world().clock().local().offsetFromUtc() / 3600.0;
}

Task<> PatrolService::ShowPatrollingDialog(eStringID title)
{
    return Security::showNotice(title);
}

void PatrolService::OnClick_GoToFAQ()
{
    openWebPage(URL::FAQ());
}

void PatrolService::OnClick_GoToTermOfMyPluvId()
{
    openWebPage(URL::TERMS_OF_MY_PLUV_ID());
}

void PatrolService::OnClick_GoToPrivacyPolicy()
{
    openWebPage(URL::PRIVACY_POLICY());
}

#include "moc_patrol_service.cpp"
