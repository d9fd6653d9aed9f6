/*
 * Runs the first page of the patrol screen. Show starts the page's flow: settings and firmware are
 * checked, a new owner is greeted, and loadAll fills the service and this page's members.
 * SetPatrolStateUI turns those into what the view shows, so it has to come after the reads it
 * depends on. The switch, the stop button and the ways to other pages run as the same single flow,
 * and read anew what they may have changed.
 */
#include "security/patrol_home/patrol_home.h"

#include "core/prefs/player_pref_manager.h"
#include "core/state/global_params.h"
#include "owner/robots/robot_firmware_version.h"
#include "owner/robots/status_pollers.h"
#include "security/service/patrol_dialogs.h"
#include "server/device/device_messages.h"
#include "server/queue/api_controller.h"
#include "server/rest/robot_requests.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/transition_manager.h"
#include "ui/popups/dialog_managers.h"

using namespace Patrol;
using namespace Security;
using enum eStringID;
using PatrolHome = quor_1063_hontai_security_main;

namespace {

// The greeting is remembered under this text, so with another one the flag already stored would no
// longer be found.
constexpr auto firstVisitKey = "SecurityMapMessageOnce";

} // namespace

// Answers true at once, for whether the robot can be used here only comes out later, in the flow.
Task<bool> PatrolHome::Show()
{
    appear();
    begin(SetupCoroutine());
    co_return true;
}

void PatrolHome::goBack()
{
    Util::Utility::GoToScene(Screens::RobotPage);
}

void PatrolHome::OnClick_ToEditor()
{
    // Set ahead of the flow, so that the editor knows it by the time it opens.
    m_editorObj->m_fromMainScreen = true;
    begin(goTo(m_editorObj));
}

void PatrolHome::OnClick_ToReport()
{
    m_reportObj->IsPatrolOn = isPatrolOn;
    begin(goTo(m_reportObj));
}

// After a visit everything is set up again, for the other page may have changed map, people or
// mission. When the page didn't open, a reload is due only if the robot now patrols and this page
// doesn't know it yet: the stop button would be missing otherwise.
Task<> PatrolHome::goTo(PatrolPage *page)
{
    if (co_await visit(page))
        co_await SetupCoroutine();
    else if (!m_nowPatrolingMission && app().GetCurrentRobotInfo().patrolling)
        co_await loadAll(); // The robot has set off meanwhile, and can be stopped.
}

// Setting up

Task<> PatrolHome::SetupCoroutine()
{
    // Also runs on retry and after a visit, so each step has to bear being repeated.
    const RobotInfo robot = app().GetCurrentRobotInfo();
    isInBrovanMode = robot.brovanMode();
    isInPrimMode = robot.primMode();
    isInUS = UserRegion::GetCurrRegion() == UserRegion::US;
    // A failed check has already sent the owner elsewhere, so the second isn't made after the
    // first fails, and nothing is loaded.
    if (!co_await readBackupSetting() || !co_await checkFirmware())
        co_return;
    co_await greetFirstVisit();
    if (!isBackupOff)
        co_await loadAll();
}

Task<bool> PatrolHome::readBackupSetting()
{
    // Cleared first, or a robot that doesn't need the feature would keep the answer of an earlier
    // round.
    isBackupOff = false;
    if (!Util::Utility::IsNeedBackupBioInfoFeature())
        co_return true;
    const ApiProc proc = co_await sendWithLoadingIcon(quorAPIRequest_GetRobotsBackupBioInfo(currentRobot()));
    if (const auto backup = proc->read<RobotBackupBioInfo>()) {
        isBackupOff = !backup->enableBackupBioInfo;
        co_return true;
    }
    co_await quorAPIController::ProcGeneralErrorDialog(proc);
    Util::Utility::GoToScene(Screens::RobotSettings);
    co_return false;
}

Task<bool> PatrolHome::checkFirmware()
{
    using namespace RobotFirmwareVersion;
    if (co_await hasFirmwareFor(currentRobot(), eAvailableType::Security, Screens::RobotPage))
        co_return true;
    // Goes back only when no change of scene is under way, so that two don't compete.
    if (!transitionManager::isLeaving())
        goBack();
    co_return false;
}

Task<> PatrolHome::greetFirstVisit()
{
    if (PlayerPref_Manager::GetBool(firstVisitKey))
        co_return;
    isFirstVisit = true;
    co_await m_explainObj->Ask(Screens::Patrol);
    co_await m_cautionObj->Ask(Screens::Patrol);
    isFirstVisit = false;
    // Stored after both popups, so an owner who leaves between them is greeted again.
    PlayerPref_Manager::SetBool(firstVisitKey, true);
    PlayerPref_Manager::Save();
}

Task<> PatrolHome::loadAll()
{
    const LoadingGuard loading;
    // A server that hangs fails several of these reads together, and the owner is to hear of it
    // once.
    const ErrorsToldOnce errors = ErrorsToldOnce::begin();
    const ErrorsToldOnce::Cover cover(errors);
    const TaskHandle robotInfo = run(service->GetRobotInfoCoroutine());
    const TaskHandle map = run(UpdateCurrentMapCoroutine());
    const TaskHandle persons = run(UpdatePersonListNumCoroutine());
    const TaskHandle missions = run(service->GetAndUpdateNowMissionCoroutine());
    // Cleared before its read starts, because that read only ever sets it: a failure leaves it
    // false.
    m_hasReadPatrol = false;
    const TaskHandle running = run(UpdatePatrollingMissionCoroutine());
    co_await robotInfo; // The reports go by the robot's time zone.
    const TaskHandle reports = run(summary->SetupReportCoroutine(missions));
    // The page's state needs both the missions and the running patrol. The reports are awaited
    // after it, so that slow ones don't hold up the switch.
    for (const TaskHandle &read : {map, persons, missions, running})
        co_await read;
    SetPatrolStateUI();
    co_await reports;
}

Task<> PatrolHome::UpdateCurrentMapCoroutine()
{
    const ApiProc proc = co_await send(quorAPIRequest_AppSyncVorlithQueryGetCurrentMap(currentRobot()));
    const auto answer = co_await readMapAnswer(proc);
    // Tells a robot without a map from a map that couldn't be read. isReadyToPatrol words the two
    // differently.
    m_hasReadMap = answer && answer->isAccepted();
    if (answer && answer->data)
        service->SetMapOperation(currentRobot(), *answer);
    else
        Log::debug("UpdateCurrentMapCoroutine Fail. But NoError Skip");
}

Task<> PatrolHome::UpdatePersonListNumCoroutine()
{
    m_people = co_await service->listPeopleToVisit();
}

Task<> PatrolHome::UpdatePatrollingMissionCoroutine()
{
    // A failed read leaves the known patrol as it was, so one under way can still be stopped.
    const auto answer = co_await service->ListCurrentMissions();
    if (!answer || !answer->isAccepted())
        co_return;
    m_hasReadPatrol = true;
    m_nowPatrolingMission = GetPatrolingMission(*answer);
    PollingPatrolManager::Instance().SetForce(currentRobot(), m_nowPatrolingMission.has_value());
}

// A patrol under way decides first: ONGOING gives Patroling, another state such as START gives
// PatrolPreparing. Without one, a latest mission means WaitingPatrol, whether active or not, and
// its active flag sets the switch.
void PatrolHome::SetPatrolStateUI()
{
    // A patrol under way can be stopped whatever else can't be read.
    hasFailed = !m_nowPatrolingMission && (service->IsNowMissionGetError || !m_hasReadPatrol);
    if (m_nowPatrolingMission)
        patrolState = is(m_nowPatrolingMission->state, MISSION_STATE::ONGOING) ? Patroling : PatrolPreparing;
    else
        patrolState = service->LatestMission ? WaitingPatrol : NotRegisterPatrol;
    isPatrolOn = service->LatestMission && service->LatestMission->active;
    isLoaded = true;
}

// The switch

Task<> PatrolHome::PatrolOnOffCoroutine()
{
    const auto &mission = service->NowMission;
    if (mission && is(mission->state, MISSION_STATE::START))
        co_return co_await showError(QUOR_STR_ERR_SECURITY_CONF_UNKNOWN_ERR);
    if (!mission || *patrolState != WaitingPatrol)
        co_return co_await showError(QUOR_STR_ERR_GENERAL_SYSTEM_ERR);
    // Kept from the start, for SetPatrolStateUI changes isPatrolOn before the last step asks which
    // way the switch went.
    const bool turnsOn = !isPatrolOn;
    const LoadingGuard loading;
    if (turnsOn && !co_await isReadyToPatrol())
        co_return;
    // People, map and destination are dereferenced only when turning on, where isReadyToPatrol has
    // just found all three. Turning off needs none of them.
    if (!co_await (turnsOn ? service->turnMissionOn(*m_people, GetPinnedSemantic(*service->map())->id)
                           : service->DisableMissionActivity())) {
        // The robot may have set off since the page was read. Loading again brings up the stop
        // button in place of the switch.
        if (app().GetCurrentRobotInfo().patrolling) {
            co_await PatrolService::ShowPatrollingDialog();
            co_await loadAll();
        }
        co_return;
    }
    SetPatrolStateUI();
    summary->followSwitch(isPatrolOn);
    if (turnsOn) { // Within its hours, the patrol begins at once.
        co_await UpdatePatrollingMissionCoroutine();
        SetPatrolStateUI();
    }
}

// Reads all anew, for another phone may have changed it. What couldn't be read isn't missing.
Task<bool> PatrolHome::isReadyToPatrol()
{
    // Both reads run side by side, and the map's has to end before m_hasReadMap is looked at.
    const TaskHandle map = run(UpdateCurrentMapCoroutine());
    m_people = co_await service->listPeopleToVisit(true);
    co_await map;
    if (!m_people || !m_hasReadMap) {
        co_await showError(QUOR_STR_ERR_GENERAL_SYSTEM_ERR);
        co_return false;
    }
    // Here both reads have worked, so an empty list or a missing destination is real, and the
    // owner is sent to set it up.
    const bool isReady = !m_people->isEmpty() && service->map() && HasPinnedSemantic(*service->map());
    if (!isReady)
        co_await SimplePopupSquareManager::Instance().Tell({.title = text(QUOR_STR_ERR_SECURITY_CONF_WORK_SETTING)});
    co_return isReady;
}

// Stopping today's patrol

Task<> PatrolHome::MissionCancelCoroutine()
{
    auto &dialog = SimplePopupSquareManager::Instance();
    if (!m_nowPatrolingMission
        || !co_await dialog.Ask({.title = text(QUOR_STR_GUD_SECURITY_CONFIRM_STOP),
                                 .yesLabel = text(QUOR_STR_BTN_SECURITY_PATROL_STOP_ST)}))
        co_return;

    const LoadingGuard loading;
    if (!co_await robotAnswers())
        co_return;
    const QString id = m_nowPatrolingMission->id;
    const ApiProc cancel = co_await send(quorAPIRequest_DevicesMessageMissionCancel(currentRobot(), id));
    if (!cancel->IsSuccess()) {
        co_await quorAPIController::ProcGeneralErrorDialog(cancel);
        co_return;
    }
    // An accepted cancel doesn't mean that the robot has stopped, so the mission is watched until
    // it ends. Until then it stays in m_nowPatrolingMission, and the owner can try again.
    const auto ending = co_await awaitEndOf(id);
    if (!ending)
        co_return;

    m_nowPatrolingMission.reset();
    PollingPatrolManager::Instance().SetForce(currentRobot(), false);
    co_await dialog.Tell({.title = text(*ending), .isDone = true});
    // Reads the missions afresh for today's line, and before SetPatrolStateUI, which goes by the
    // latest one.
    co_await summary->SetupReportCoroutine(run(service->GetAndUpdateNowMissionCoroutine()));
    SetPatrolStateUI();
}

// Words for how it has ended, for it may also have come to its end by itself. None once the owner has heard that it
// goes on, or that nobody can tell.
Task<std::optional<eStringID>> PatrolHome::awaitEndOf(QString missionId)
{
    const Clock &clock = world().clock();
    bool isRead = false;
    // The time is checked before each read, so one begun just in time may still bring the answer
    // after the deadline.
    for (const double deadline = clock.now() + missionCancelTimeOut; clock.now() <= deadline;) {
        const auto answer = co_await service->listRecentMissions(true);
        isRead = answer && answer->isAccepted();
        if (isRead) {
            const auto missions = answer->data->listUnfinishedMissions.value_or(QList<Record::Mission>());
            const auto mission = std::ranges::find(missions, missionId, &Record::Mission::id);
            // A mission that is no longer listed gets no state, and so counts below as ended by
            // itself.
            const QString state = mission == missions.end() ? QString() : mission->state;
            if (is(state, MISSION_STATE::STOP))
                co_return QUOR_STR_GUD_SECURITY_PATROL_STOP;
            if (!is(state, MISSION_STATE::START) && !is(state, MISSION_STATE::ONGOING))
                co_return QUOR_STR_STU_SECURITY_LOG_PATROL_END;
        }
        co_await seconds(missionCancelCheckInterval);
    }
    // The last read decides: if it worked, the patrol is still going on; if not, nobody knows.
    co_await showError(isRead ? QUOR_STR_ERR_SECURITY_PATROL_STOP : QUOR_STR_ERR_GENERAL_CLOUD_ERR);
    co_return std::nullopt;
}

Task<> PatrolHome::GoToEmergencyCoroutine()
{
    if (co_await streamCheck->passes(RobotFirmwareVersion::IsEmergencyAvailableRobot, Screens::Patrol))
        Util::Utility::GoToScene(Screens::RemoteConsole);
}

#include "moc_patrol_home.cpp"
