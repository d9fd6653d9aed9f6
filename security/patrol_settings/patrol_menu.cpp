/*
 * Opens the patrol settings, fills their rows and turns the patrol on. The page appears only once
 * the map, the people, the notification and the schedule have been taken. Rows that lead to other
 * pages go through goTo; ShowFromChild then refreshes what may have changed there and passes the
 * current people on to a patrol that is already on. The people list is shared: the row's text,
 * that update and turnOn depend on it.
 */
#include "security/patrol_settings/patrol_menu.h"

#include "core/state/global_params.h"
#include "security/service/patrol_dialogs.h"
#include "server/queue/api_controller.h"
#include "server/rest/user_requests.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/transition_manager.h"
#include "ui/popups/dialog_managers.h"

using namespace Patrol;
using namespace Security;
using enum eStringID;
using PatrolMenu = quor_1063_hontai_security_menu;

// All reads start together, and are judged in their order.
Task<bool> PatrolMenu::Show()
{
    const LoadingGuard loading;
    const ErrorsToldOnce errors = ErrorsToldOnce::begin();
    const ErrorsToldOnce::Cover cover(errors);
    auto &queue = quorAPIController::Instance();
    const ApiProc map = queue.Request(quorAPIRequest_AppSyncVorlithQueryGetCurrentMap(currentRobot()));
    const TaskHandle persons = run(UpdatePersonListCoroutine());
    const ApiProc notification = queue.Request(quorAPIRequest_GetUsersSettingsPatrol(app().cuid()));
    const TaskHandle schedule = run(m_missionObj->Setup());

    // Asked before the answers are taken: during a patrol the settings stay shut, whatever the map
    // or the schedule say.
    if (co_await RequestPatrolling(currentRobot(), false)) {
        co_await PatrolService::ShowPatrollingDialog();
        co_return false;
    }
    if (!co_await takeMap(map))
        co_return false;
    // A failed read of the people doesn't stop the opening, unlike the others: the result is
    // dropped here and the row says unknown.
    co_await persons;
    UpdateSemanticText();
    if (!co_await takeNotification(notification))
        co_return false;
    // The two flags tell how the reads of the schedule went, so they are looked at only after it
    // has ended.
    co_await schedule;
    if (service->IsNowMissionGetError || service->IsRobotTimezoneInfoGetError) {
        co_await showError(QUOR_STR_ERR_SECURITY_CONF_CONNECT_ERR);
        co_return false;
    }
    appear();
    co_return true;
}

// An answer can arrive without data. That counts as a failure too, with a message of its own, and
// the service then gets no map.
Task<bool> PatrolMenu::takeMap(ApiProc proc)
{
    co_await proc->WaitUntilDone();
    const auto answer = co_await readMapAnswer(proc);
    if (!answer)
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
    else if (!answer->data)
        co_await showError(ErrorPopup_Manager::eUnknown);
    else
        service->SetMapOperation(currentRobot(), *answer);
    co_return answer && answer->data;
}

Task<bool> PatrolMenu::takeNotification(ApiProc proc)
{
    co_await proc->WaitUntilDone();
    const auto settings = proc->read<UserPatrolSettings>();
    if (!settings) {
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
        co_return false;
    }
    const auto &entries = settings->patrolSetting.unseenPersonNotificationIntervals;
    const auto entry = std::ranges::find_if(entries, [](const auto &each) { return each.cdid == currentRobot(); });
    // No entry for this robot and an entry without days both become 0, which the row shows as off.
    UpdatePushText(entry == entries.end() ? 0 : entry->intervalDays.value_or(0));
    co_return true;
}

// The result says whether the read worked. The list alone can't: it is empty both after a failure
// and when there is nobody to visit, and only the text differs.
Task<bool> PatrolMenu::UpdatePersonListCoroutine(bool noErrorDialog)
{
    const auto people = co_await service->listPeopleToVisit(noErrorDialog);
    m_personList = people.value_or(QList<Record::Person>());
    m_personText = !people                  ? text(QUOR_STR_STU_GENERAL_UNKNOWN)
                   : m_personList.isEmpty() ? text(QUOR_STR_STU_SECURITY_CONF_TARGET_NONE)
                                            : QString::number(m_personList.size());
    co_return people.has_value();
}

void PatrolMenu::UpdateSemanticText()
{
    const Record::Map *map = service->map();
    if (!map || map->groupID.isNull() || map->groupID == "-1")
        m_semanticText = text(QUOR_STR_STU_GENERAL_UNKNOWN);
    else
        m_semanticText = text(HasPinnedSemantic(*map) ? QUOR_STR_STU_GENERAL_SET : QUOR_STR_STU_GENERAL_NOT_SET);
}

void PatrolMenu::OnClick_OpenPerson()
{
    // The menu comes in as an argument because a coroutine keeps its arguments but not the
    // captures of its lambda, and this lambda is gone after the statement.
    begin([](PatrolMenu *menu) -> Task<> {
        if (co_await menu->m_changePersonCanvas->Ask(Screens::Patrol))
            co_await menu->goTo(menu->m_personObj);
    }(this));
}

void PatrolMenu::OnClick_ToMap()
{
    m_editorObj->m_fromMainScreen = false;
    begin(goTo(m_editorObj));
}

void PatrolMenu::OnClick_Push()
{
    begin(m_pushCanvasController->Show([this](int intervalDays) { UpdatePushText(intervalDays); }));
}

Task<> PatrolMenu::goTo(PatrolPage *page)
{
    if (co_await visit(page))
        co_await ShowFromChild();
}

Task<> PatrolMenu::ShowFromChild()
{
    const LoadingGuard loading;
    if (co_await RequestPatrolling(currentRobot(), false)) {
        co_await PatrolService::ShowPatrollingDialog();
        co_return co_await leave();
    }
    UpdateSemanticText();
    const auto destination = service->map() ? GetPinnedSemantic(*service->map()) : std::nullopt;
    // NowMission is looked into only once the patrol is known to be on. A mission in another state
    // than READY isn't touched on the way back.
    const bool isPatrolDue = service->EnableMissionActivity() && is(service->NowMission->state, MISSION_STATE::READY);
    // What sent her back may fail this too, and she has read of it.
    if (co_await UpdatePersonListCoroutine(true) && isPatrolDue && destination && !m_personList.isEmpty())
        co_await service->turnMissionOn(m_personList, destination->id);
    m_missionObj->isPatrolOn = service->EnableMissionActivity();
}

Task<> PatrolMenu::turnOn()
{
    if (m_personList.isEmpty()) { // Perhaps only because they couldn't be read.
        const LoadingGuard loading;
        if (!co_await UpdatePersonListCoroutine(true))
            co_return co_await showError(QUOR_STR_ERR_GENERAL_SYSTEM_ERR);
    }
    QStringList personIds;
    for (const Record::Person &person : std::as_const(m_personList))
        personIds.append(person.id);
    // If this fails, the page stays open with what was chosen.
    if (co_await m_missionObj->turnOn(personIds))
        Hide();
}

Task<bool> PatrolMenu::mayLeave()
{
    // The question comes only after a change of the schedule or the sound; otherwise the answer is
    // yes at once.
    co_return !m_missionObj->IsChangeScheduleOrSoundFlag()
        || co_await SimplePopupSquareManager::Instance().AskDiscardChange();
}

Task<> PatrolMenu::leave()
{
    if (co_await mayLeave())
        Hide();
}

void PatrolMenu::OnClick_ToHome()
{
    begin([](PatrolMenu *menu) -> Task<> {
        if (co_await menu->mayLeave())
            Util::Utility::GoToScene(Screens::Home);
    }(this));
}

#include "moc_patrol_menu.cpp"
