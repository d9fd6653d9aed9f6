/*
 * Takes the screen into destination mode and out again. ToEditModeCoroutine() gets the robot's
 * remote mode first and the stream second, and turns editing on only once the stream runs. A tap
 * then leads to RequestMoveToMarkerCoroutine(), while watchEditMode(), called from lateUpdate()
 * when no flow is running, ends the mode on arrival, on a blank map or when time is up. These
 * endings pass through ToViewMode(), which gives back both the stream and the remote mode.
 */
#include "security/home_map/home_map.h"
#include "security/home_map/territory_editor.h"
#include "security/service/patrol_dialogs.h"
#include "security/stream/video_stream_controller.h"
#include "server/queue/api_popup_manager.h"
#include "ui/popups/message_popup.h"

// Sending the robot to a spot of the home map. It takes such orders only in its remote mode with the camera running,
// so a stream is started too, though nobody watches it.

using namespace Patrol;
using namespace Security;
using enum eStringID;
using Stream = quorVideoStreamController;
using WalkState = MapOperationSelfPositionWalkAroundState;

Task<> HomeMap::ToEditModeCoroutine()
{
    if (!co_await hasReadMap())
        co_return;
    if (m_map->IsBlankMap()) {
        co_await m_noHasNode_Popup->Ask(BackKeyId_Popup);
        co_return;
    }
    Stream &stream = Stream::Instance();
    // Lets suspended() undo a half-finished start, while isDestinationMode is still false.
    m_isEnteringDestinationMode = true;
    if (co_await stream.StartPatrolExecute()) {
        stream.ClearParam();
        if (co_await stream.StartStream({.type = Stream::FunctionType::EMERGENCY, .quality = "low", .brain = false}))
            SetEditMode(true);
        else
            ToViewMode();
        // Taken after the waits above, so a slow start doesn't shorten the owner's time.
        m_editModeStartTime = world().clock().real();
    }
    m_isEnteringDestinationMode = false;
}

void HomeMap::ToViewMode()
{
    Stream &stream = Stream::Instance();
    m_isEnteringDestinationMode = false;
    SetEditMode(false);
    stream.StopPatrolExecute();
    stream.StopStream();
}

void HomeMap::SetEditMode(bool on)
{
    m_map->setBlinksOnAnyFloor(on);
    m_map->SetEditMode(on);
    isDestinationMode = on;
    // Cleared both ways, so that a walk from before can't set off the arrival message.
    m_isSetPointedSemantic = false;
}

// This screen's view never shows that marker, so the map's own record is asked.
std::optional<QPointF> HomeMap::destination() const
{
    for (const Record::Semantic &marker : map()->semantics) {
        if (is(marker.category, ESemanticCategory::pointed) && marker.groupID == map()->groupID)
            return QPointF(marker.x, marker.y);
    }
    return std::nullopt;
}

Task<> HomeMap::RequestMoveToMarkerCoroutine(QPointF goal)
{
    m_isSetPointedSemantic = false;
    m_goal = goal;
    // The order counts as taken in two cases: the robot has arrived in the goal's cell, or the
    // marker is on the map along with some walk state. Cells are compared because the robot
    // needn't stop at the exact centre.
    const auto hasSetOff = [this](const Record::Map &now) {
        const bool isThere = now.selfPosition && walkState() == WalkState::arrived
                             && OgmSet->cellAt({now.selfPosition->x, now.selfPosition->y}) == OgmSet->cellAt(m_goal);
        return isThere || (destination() && walkState()); // It may be quicker than the answer to the order.
    };
    m_isSetPointedSemantic = co_await sendRobotTo(goal, hasSetOff, QUOR_STR_ERR_MAP_SET_DESTINATION);
}

// Also watches over the editing of chili peppers.
void HomeMap::watchEditMode()
{
    if (m_isSetPointedSemantic && !destination() && walkState() == WalkState::arrived)
        return begin(ToViewModeCoroutineWithMessagePopup(QUOR_STR_GUD_MAP_DESTINATION_ARRIVAL));
    if (m_map->IsBlankMap())
        return begin(ToViewModeCoroutineWithMessagePopup(QUOR_STR_GUD_MAP_WALL_NO_MAP_DATA));
    // Peppers may be edited as long as the map's lock lasts, sending as long as its own clock
    // allows. An open error popup only puts the message off, as this is asked again at later
    // updates.
    const bool isOverdue =
        isTerritoryEditMode ? !isMapLocked() : world().clock().real() - m_editModeStartTime >= MapLockDurationSec;
    if (isOverdue && !quorAPIPopupManager::Instance().IsShowErrorPopup())
        begin(ToViewModeCoroutineWithMessagePopup(QUOR_STR_GUD_SECURITY_CONF_OZLE_TIMEOUT));
}

Task<> HomeMap::ToViewModeCoroutineWithMessagePopup(eStringID message)
{
    ToViewMode();
    territoryEditor->OnClick_EditCancel();
    co_await closeMenu();
    if (isTerritoryEditMode) {
        MapOperationPollingApiProc().Stop();
        co_await showError(message);
        co_await leaveTerritoryEdit();
    } else {
        m_MessagePopupText = text(message);
        co_await Util::Utility::ShowMessagePopupCoroutine(m_MessagePopup);
    }
}
