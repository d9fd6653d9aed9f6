/*
 * Locks the map for an edit and unlocks it afterwards, and runs the two jobs that need the lock:
 * editing the territory and turning the map. Territory editing holds the lock from
 * enterTerritoryEdit to leaveTerritoryEdit, with isTerritoryEditMode as its sign. A turn works
 * under that lock if it is held, and otherwise takes one for itself and gives it back. Polling
 * stops with the lock and resumes with the unlock.
 */
#include "core/analytics/action_log_controller.h"
#include "security/home_map/home_map.h"
#include "security/home_map/territory_editor.h"
#include "security/service/patrol_dialogs.h"
#include "security/service/patrol_service.h"
#include "server/device/device_messages.h"
#include "server/queue/api_controller.h"
#include "ui/loading/loading_icon.h"
#include "ui/popups/message_popup.h"

// What the home map does while the robot has its map locked. The map is then polled only to see a change arrive.

using namespace Patrol;
using namespace Security;
using enum eStringID;

namespace {

// Coordinates may differ by up to 1e-8, so rounding in a map that was read again doesn't pass for
// a change.
bool GridEquals(const Record::Grid &p, const Record::Grid &q)
{
    return p.hasNode == q.hasNode && p.value == q.value && std::abs(p.x - q.x) <= 1e-8 && std::abs(p.y - q.y) <= 1e-8;
}

} // namespace

// After true, polling stays stopped and the caller owes an UnlockMapCoroutine. After false,
// polling runs again and there is nothing to undo.
Task<bool> HomeMap::LockMapCoroutine()
{
    MapOperationPollingApiProc().Stop();
    if (co_await lockMap())
        co_return true;
    co_await unlockMap(); // The owner has been told already.
    MapOperationPollingApiProc().Start();
    co_return false;
}

Task<> HomeMap::UnlockMapCoroutine()
{
    // A null proc brings neither a dialog nor a wait for the robot, but polling restarts on every
    // path.
    const ApiProc proc = co_await unlockMap();
    if (proc && proc->IsSuccess())
        co_await robotAnswers();
    else if (proc)
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
    MapOperationPollingApiProc().Start();
}

// Chili peppers

Task<> HomeMap::enterTerritoryEdit()
{
    ActionLogController::Instance().SendAction_MapTerritoryTransition({"EnterTerritoryEdit"});
    co_await closeMenu();
    if (!co_await hasReadMap())
        co_return;
    const LoadingGuard loading;
    // This and the next check come before the lock, so leaving here needs no unlock.
    if (co_await RequestPatrolling(currentRobot(), false))
        co_return co_await PatrolService::ShowPatrollingDialog();
    if (!m_map->ogmSet().HasSemanticSettable()) {
        co_return co_await showError(
            text(QUOR_STR_ERR_MAP_POINT_SET_NG).replace("[REPL_POINT]", text(REPL_POINT_REDCHILI)) + "\n\n\n"
            + text(QUOR_STR_ERR_MAP_POINT_SET_NG_NOTE));
    }
    if (co_await robotAnswers() && co_await LockMapCoroutine())
        SetTerritoryEditMode(true);
}

Task<> HomeMap::leaveTerritoryEdit()
{
    territoryEditor->OnClick_EditCancel();
    const LoadingGuard loading;
    co_await UnlockMapCoroutine();
    SetTerritoryEditMode(false);
}

void HomeMap::SetTerritoryEditMode(bool on)
{
    isTerritoryEditMode = on;
    m_map->SetEditMode(on, on);
    // Dropping the old entry first leaves at most one handler for the back key, and none outside
    // edit mode.
    m_territoryEntry.reset();
    if (!on)
        return;
    m_territoryEntry.emplace(BackKeyId_Popup, [this] { OnClick_TerritorySettingExit(); });
}

Task<> HomeMap::removeAllPeppers()
{
    co_await closeMenu();
    co_await territoryEditor->ConfirmRemoveAllRedChili();
}

Task<> HomeMap::tellOfPatrol()
{
    return PatrolService::ShowPatrollingDialog();
}

// Turning the map upright

Task<> HomeMap::AdjustMapRotate()
{
    ActionLogController::Instance().SendAction_GeneralSingleAction("MapAdjust");
    territoryEditor->OnClick_EditCancel();
    co_await closeMenu();
    if (!co_await hasReadMap())
        co_return;
    const LoadingGuard loading;
    // Remembered before the waits below, so that the unlock at the end matches the lock taken
    // here.
    const bool isLocked = isTerritoryEditMode;
    if (!isLocked && m_map->IsBlankMap())
        co_return co_await showError(QUOR_STR_ERR_MAP_SEND_TURN);
    if (!isLocked && !co_await LockMapCoroutine())
        co_return;
    const Turn turn = co_await turnLockedMap();
    if (!isLocked)
        co_await UnlockMapCoroutine();
    if (turn.failed)
        co_await quorAPIController::ProcGeneralErrorDialog(turn.failed);
    else if (!turn.isSeen)
        co_await ShowMapOperationErrorDialog(true);
    else
        MessagePopupManager::Instance().TellDone(textOf(QUOR_STR_STU_GENERAL_SET));
}

// Needs a locked map. A call that failed comes back in `failed`; an empty Turn means that no new
// map came in time or that the edit was not accepted.
Task<HomeMap::Turn> HomeMap::turnLockedMap()
{
    // Must be read before the request, since WaitUpdateMap knows the new map by its different id.
    const QString idBefore = map()->id;
    const ApiProc prepare = co_await send(quorAPIRequest_DevicesMessagePrepareRotate(currentRobot()));
    if (!prepare->IsSuccess())
        co_return {.failed = prepare};
    if (!co_await WaitUpdateMap(idBefore))
        co_return {};

    // All of the view's turn counts, also what the last visit left of it.
    constexpr double rounding = 1e-4;
    // Rounds up, but forgives a tiny excess: 90.00005 gives 90, while 90.3 gives 91.
    const int degrees = int(std::ceil(m_map->GetRotate() - rounding));
    // Copied after the prepared map has arrived and before the edit, so that a difference found
    // later comes from the turn.
    const QList<Record::Grid> before = map()->ogm;
    const Record::MapEdit edit{map()->id, enumName(Record::EditOperation::ROTATE),
                               QString(R"({"degree":%1})").arg(degrees)};
    const ApiProc proc = co_await send(quorAPIRequest_AppSyncVorlithMutationEditMyMap(currentRobot(), edit));
    const auto answer = proc->read<Record::MutationResponse>();
    if (!answer)
        co_return {.failed = proc};
    if (!answer->isAccepted())
        co_return {};

    const auto differs = [&](const Record::Map &now) { return !std::ranges::equal(before, now.ogm, GridEquals); };
    // A whole turn, such as 359.5 rounded up to 360, leaves the grid as it was, so waiting for a
    // difference would be in vain.
    const bool isTurned = degrees % 360 == 0 || co_await waitForMap(differs);
    m_map->SetRotate(0);
    if (isTerritoryEditMode)
        m_map->RestartAnimateFloor();
    co_return {.isSeen = isTurned};
}

// Lets polling run just for this wait and leaves it stopped again, found or not, as the lock
// expects. The id is taken by value because it must outlive the suspensions.
Task<bool> HomeMap::WaitUpdateMap(QString mapId)
{
    co_await seconds(1);
    MapOperationPollingApiProc().Start();
    const bool isNew = co_await until([&] { return map()->id != mapId; }, 10);
    MapOperationPollingApiProc().Stop();
    co_return isNew;
}
