/*
 * Reads the robot's mission into the choices of hour and sound, and sends them back as a new or
 * changed mission. Setup keeps each choice twice, as shown and as read, so that a change can be
 * told. turnOn checks people, destination, mission and time zone before anything is sent, because
 * the hour is chosen in the robot's time but stored in UTC.
 */
#include "security/patrol_settings/mission_schedule.h"

#include "security/patrol_settings/patrol_hours.h"
#include "security/service/patrol_dialogs.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/screens.h"
#include "ui/popups/dialog_managers.h"

using namespace Patrol;
using namespace Security;
using enum eStringID;
using MissionSchedule = quor_1063_hontai_security_mission;

Task<> MissionSchedule::Setup()
{
    // The time zone comes first, for the mission's UTC hour can't be matched to a window without
    // it.
    if (service->IsRobotTimezoneInfoGetError)
        co_await service->GetRobotInfoCoroutine();
    co_await service->GetAndUpdateNowMissionCoroutine(true);
    if (service->IsNowMissionGetError || service->IsRobotTimezoneInfoGetError)
        co_return; // Or the usual hours would be saved over the owner's.

    const auto &mission = service->LatestMission;
    // Nothing when there is no mission or its hour fits no window. The default hour is then
    // chosen, with sound on.
    const auto window = service->NowMission && mission
                            ? PatrolHours::windowOf(mission->occurrenceUTC, service->RobotTimezoneHoursOffset)
                            : std::nullopt;
    QStringList texts;
    for (int each = 0; each < PatrolHours::count; ++each)
        texts.append(text(PatrolHours::textOf(each)));
    windows = texts;
    m_scheduleIdx = m_scheduleIdxInit = window.value_or(PatrolHours::DEFAULT_SCHEDULE_INDEX);
    m_soundFlag = m_soundFlagInit = !window || (mission->option && !mission->option->sound.isEmpty());
    isPatrolOn = service->EnableMissionActivity();
}

bool MissionSchedule::IsChangeScheduleOrSoundFlag() const
{
    return *m_scheduleIdx != m_scheduleIdxInit || *m_soundFlag != m_soundFlagInit;
}

void MissionSchedule::OnClick_Schedule()
{
    // While the list is open, the back key closes it instead of leaving the page.
    m_choiceEntry.emplace(Screens::Patrol, [this] { OnClick_ScheduleOutArea(); });
    m_changeSchedulePopup->Show();
}

void MissionSchedule::OnClick_ScheduleItem(int index)
{
    m_scheduleIdx = index;
    OnClick_ScheduleOutArea();
}

void MissionSchedule::OnClick_ScheduleOutArea()
{
    m_changeSchedulePopup->Hide();
    m_choiceEntry.reset();
}

Task<bool> MissionSchedule::turnOn(QStringList personIds)
{
    auto &dialog = SimplePopupSquareManager::Instance();
    // Needs no request, so a missing person or destination is told before the server is asked.
    const auto destination = service->map() ? GetPinnedSemantic(*service->map()) : std::nullopt;
    if (personIds.isEmpty() || !destination) {
        co_await dialog.Tell({.title = text(QUOR_STR_ERR_SECURITY_CONF_WORK_SETTING)});
        co_return false;
    }
    if (!co_await knowsMissionAndTimezone()) {
        co_await showError(QUOR_STR_ERR_SECURITY_CONF_CONNECT_ERR);
        co_return false;
    }
    // With window 6, 13:00, and a robot nine hours ahead of UTC, this is 04:00.
    const QTime start = PatrolHours::startUtcOf(m_scheduleIdx, service->RobotTimezoneHoursOffset);
    if (!co_await ScheduleAddOrUpdateCoroutine({start, m_soundFlag, personIds, {destination->id}}))
        co_return false;
    co_await dialog.Tell({.title = text(QUOR_STR_GUD_SECURITY_CONF_WORK_SETTING), .isDone = true});
    co_return true;
}

Task<bool> MissionSchedule::knowsMissionAndTimezone()
{
    const LoadingGuard loading;
    // A missing mission is read again too, for another may have been added since. If it is still
    // missing after a good read, that is no failure: a new one will be added.
    if (service->IsNowMissionGetError || !service->NowMission)
        co_await service->GetAndUpdateNowMissionCoroutine(true);
    if (!service->IsNowMissionGetError && service->IsRobotTimezoneInfoGetError)
        co_await service->GetRobotInfoCoroutine();
    co_return !service->IsNowMissionGetError && !service->IsRobotTimezoneInfoGetError;
}

Task<bool> MissionSchedule::ScheduleAddOrUpdateCoroutine(PatrolService::Schedule schedule)
{
    // A copy, because Setup below replaces the service's own. Only a READY mission may be changed.
    const auto mission = service->NowMission;
    if (mission && !is(mission->state, MISSION_STATE::READY)) {
        co_await showError(QUOR_STR_ERR_SECURITY_CONF_UNKNOWN_ERR);
        co_return false;
    }

    const LoadingGuard loading;
    const auto answer =
        co_await (mission ? service->UpdateMission(mission->id, schedule) : service->AddNewMission(schedule));
    if (answer && answer->isAccepted())
        co_return true;
    if (answer) {
        using enum Util::AppSyncUtility::MissionErrorResponseType;
        const bool isPatrolling = IsMissionErrorResponse(*answer, MissionUpdateFailByPatrolling);
        co_await showError(isPatrolling ? QUOR_STR_ERR_SECURITY_CONF_PATROL_ACTION : QUOR_STR_ERR_GENERAL_SYSTEM_ERR);
    }
    // Goes back to what the server holds, which also drops the owner's unsaved choices. After a
    // failed first registration they are kept.
    if (mission)
        co_await Setup();
    co_return false;
}

#include "moc_mission_schedule.cpp"
