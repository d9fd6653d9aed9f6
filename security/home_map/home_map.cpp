/*
 * Loads the home map, passes its updates to the view and turns taps and menu choices into flows.
 * load() starts the upload and then the polling; mapApplied() hands what arrives to m_map, and
 * lateUpdate() looks after the edit modes. Flows given to begin() share m_flow, so they never
 * overlap, whereas help, closing the menu and ToViewMode() don't wait for it.
 */
#include "security/home_map/home_map.h"

#include "core/analytics/action_log_controller.h"
#include "core/state/global_params.h"
#include "security/home_map/territory_editor.h"
#include "security/service/patrol_dialogs.h"
#include "server/device/device_messages.h"
#include "server/queue/api_controller.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/transition_manager.h"
#include "ui/popups/message_popup.h"

using namespace Patrol;
using namespace Security;

void HomeMap::start()
{
    m_mainEntry.emplace(BackKeyId_Main, [this] { GoToScene(Screens::RobotPage); });
    isInNormalMode = !app().GetCurrentRobotInfo().IsNotNormalMode();
    begin(load());
}

void HomeMap::begin(Task<> flow)
{
    if (!m_flow.isRunning())
        m_flow = run(std::move(flow));
}

Task<> HomeMap::load()
{
    const LoadingGuard loading;
    hasFailed = false;
    co_await readRobotLanguage();
    const ApiProc upload = co_await StartMapUploadingCoroutine();
    if (!upload || !upload->IsSuccess()) {
        hasFailed = true;
        co_await quorAPIController::ProcGeneralErrorDialog(upload);
        co_return;
    }
    // Emptied so that, after a wait in vain, it tells an answer to this polling from no answer at
    // all.
    MapApiProc.reset();
    MapOperationPollingApiProc().Start();
    if (co_await until([this] { return OgmSet.has_value(); }, MapSubscribeWaitingSec))
        co_return;
    MapOperationPollingApiProc().Stop();
    StopMapUploadingPolling();
    hasFailed = true;
    if (MapApiProc)
        co_await quorAPIController::ProcGeneralErrorDialogForPolling(MapApiProc);
    else // The server hasn't answered at all.
        co_await showError(ErrorPopup_Manager::eTimeoutServer);
}

Task<bool> HomeMap::hasReadMap()
{
    // load() returns no result, so the view itself is asked before and after it.
    if (!m_map->IsSetuped())
        co_await load();
    co_return m_map->IsSetuped();
}

void HomeMap::mapApplied()
{
    m_map->SetupOrUpdate(*MapOperation, *OgmSet,
                         {.robotLanguage = RobotLanguage, .onTapped = [this](QPointF point) { OnClick_Map(point); }});
    hasFailed = false;
    hasNoMap = OgmSet->IsBlankMap();
    // While the map is still blank the robot may only just have begun, so the flag stays.
    if (!hasNoMap)
        m_isCreatingMap = false;
}

void HomeMap::lateUpdate()
{
    // Worked out anew at each update, because turning or zooming the map moves the goal within the
    // view.
    if (m_isSetPointedSemantic)
        goalPlace = m_map->placeOf(m_goal);
    // Done even while a flow runs, since that flow may be the one waiting for the owner's reply.
    if (isTerritoryEditMode && !isMapLocked()) {
        territoryEditor->withdrawQuestion(); // Whatever still waits for the owner.
        unlockMapWithoutWaiting();
    }
    if (m_map->IsEditMode() && !m_flow.isRunning())
        watchEditMode();
}

void HomeMap::suspended(bool inBackground)
{
    if (!inBackground)
        return;
    m_map->SaveToPlayerPref();
    if (!isDestinationMode && !m_isEnteringDestinationMode)
        return;
    // Stopping the flow matters too: a start still under way would otherwise go on to turn edit
    // mode on in the background. Pepper editing has returned above and goes on.
    ToViewMode();
    m_flow.stop();
}

void HomeMap::GoToScene(int screen)
{
    m_map->SaveToPlayerPref();
    Util::Utility::GoToScene(screen);
}

void HomeMap::OnClick_Help()
{
    run(m_help_Popup->Ask(BackKeyId_Popup));
}

void HomeMap::OnClick_MenuOpen()
{
    m_menuEntry.emplace(isTerritoryEditMode ? TERRITORY_MENU_POPUP_ID : MAP_MENU_POPUP_ID,
                        [this] { OnClick_MenuClose(); });
    menu->Show();
}

Task<> HomeMap::closeMenu()
{
    // The entry doubles as the sign that the menu is open, so flows may call this without asking
    // first.
    if (!m_menuEntry)
        co_return;
    m_menuEntry.reset();
    co_await menu->Hide();
}

Task<> HomeMap::explore()
{
    ActionLogController::Instance().SendAction_GeneralSingleAction("MapCreate");
    co_await closeMenu();
    const LoadingGuard loading;
    m_isCreatingMap = false;
    if (!co_await robotAnswers())
        co_return;
    const ApiProc proc = co_await send(quorAPIRequest_DevicesMessageMapCreate(currentRobot()));
    if (!proc->IsSuccess()) {
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
        co_return;
    }
    m_isCreatingMap = true;
    hasFailed = false;
    hasNoMap = m_map->IsBlankMap();
    if (!hasNoMap) // Otherwise the page says so.
        MessagePopupManager::Instance().TellDone(textOf(eStringID::QUOR_STR_GUD_MAP_CREATE_MAP_OPERATION));
    // A start that failed has stopped both.
    StartMapUploading();
    MapOperationPollingApiProc().Start();
}

void HomeMap::OnClick_Map(QPointF screenPoint)
{
    if (!m_map->IsEditMode() || m_flow.isRunning())
        return;
    const QPointF position = m_map->ScreenPointToOgmCoord(screenPoint);
    if (isTerritoryEditMode)
        return territoryEditor->OnClick_Map(position);
    // The robot is sent to the middle of the tapped cell, so a second tap within the same cell
    // gives the same goal and no new order. Peppers above get the exact point instead.
    const QPointF goal = OgmSet->ToCenterPos(position);
    const bool isGoalAlready = destination() && OgmSet->cellAt(*destination()) == OgmSet->cellAt(goal);
    if (m_map->CanAddPointedSemantic(position) && !isGoalAlready)
        begin(RequestMoveToMarkerCoroutine(goal));
}

#include "moc_home_map.cpp"
