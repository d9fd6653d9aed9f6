/*
 * Lets the owner edit the patrol's destination on the map. Show() subscribes to the polled map,
 * which reaches the view through UpdateMapView(). enterEditMode() stops the polling and locks the
 * map; leaveEditMode() unlocks it and polls again. In between, taps and drags change only the
 * view's markers until confirm() sends the result or cancel() drops it. refresh() derives what the
 * page shows from the view, so it has to follow each change there.
 */
#include "security/map_editor/map_editor.h"

#include "security/service/patrol_dialogs.h"
#include "server/device/device_messages.h"
#include "server/queue/api_controller.h"
#include "ui/loading/loading_icon.h"
#include "ui/popups/dialog_managers.h"
#include "ui/popups/message_popup.h"

using namespace Patrol;
using namespace Security;
using enum eStringID;
using MapEditor = quor_1063_hontai_security_editor;

namespace {

Task<> tell(eStringID title, std::optional<eStringID> note = {})
{
    co_await SimplePopupSquareManager::Instance().Tell({text(title), note ? text(*note) : QString()});
}

Task<> tellOfNoPlace()
{
    return tell(QUOR_STR_ERR_SECURITY_CONF_POINT_SET_NG, QUOR_STR_ERR_SECURITY_CONF_POINT_SET_NG_NOTE);
}

// A null answer counts as a failure too. The error dialog is awaited here, so a caller that gets
// false has only to leave.
Task<bool> succeeded(ApiProc proc)
{
    if (proc && proc->IsSuccess())
        co_return true;
    co_await quorAPIController::ProcGeneralErrorDialog(proc);
    co_return false;
}

// Such a marker exists only in the view. With no semantic on record, isChanged(),
// sendDestination() and deleteDestination() each treat it apart.
bool isTemporary(const MapMarker &marker)
{
    return marker.Id == SecurityMap::TempPinnedSemanticId;
}

} // namespace

// Opening and closing

Task<bool> MapEditor::Show()
{
    // The wait below is for IsSetuped(), which a map kept from an earlier visit would satisfy
    // before a new one has come.
    m_map->Clear();
    SetEditMode(false);
    const LoadingGuard loading;
    const quorAPIRequest_DevicesMessageMapUnlock unlock(currentRobot()); // Whoever may have locked it.
    if (!co_await robotAnswers() || !co_await succeeded(co_await send(unlock))
        || !co_await succeeded(co_await service->StartMapUploadingCoroutine()))
        co_return false;

    subscribe();
    if (!co_await until([this] { return m_map->IsSetuped(); }, MapSubscribeWaitingSec)) {
        // The page hasn't appeared yet, so no back key can reach close(); the polling has to be
        // ended here.
        stopPolling();
        co_await service->ShowMapOperationErrorDialog(false);
        co_return false;
    }
    appear();
    co_return true;
}

void MapEditor::goBack()
{
    if (isEditMode)
        OnClick_EditModeCancel();
    else if (!isBusy())
        close();
}

void MapEditor::subscribe()
{
    service->SubscribeToMapOperation(this, [this] { UpdateMapView(); });
}

void MapEditor::stopPolling()
{
    service->UnsubscribeToMapOperation(this);
    service->StopMapUploadingPolling();
}

void MapEditor::close()
{
    // Not awaited, so the page closes even if the robot doesn't answer. close() also runs from
    // view mode, where this page holds no lock.
    service->unlockMapWithoutWaiting();
    stopPolling();
    m_map->SaveToPlayerPref();
    m_map->Clear();
    SetEditMode(false);
    Hide();
}

// What the page shows

void MapEditor::UpdateMapView()
{
    // Taps go through begin(), so one made while another flow runs, say with the name dialog open,
    // is dropped.
    m_map->SetupOrUpdate(*service->MapOperation, *service->OgmSet,
                         {.robotLanguage = service->RobotLanguage,
                          .onTapped = [this](QPointF screenPoint) { begin(tap(screenPoint)); },
                          .onChangeSemantic = [this] { refresh(); }});
    refresh();
}

void MapEditor::SetEditMode(bool on)
{
    isEditMode = on;
    m_map->SetEditMode(on);
    refresh();
}

void MapEditor::refresh()
{
    // Fetched anew each time, since markers come and go. isModified and the guidance are worked
    // out from it, so it comes first.
    destination = m_map->GetActivePinnedSemanticGo();
    isModified = isEditMode && *destination && isChanged(**destination);
    hasNoMap = m_map->IsSetuped() && m_map->IsBlankMap();
    // IsBlankMap() is also true while the view has no map at all, so only a real map ends the
    // notice.
    if (!m_map->IsBlankMap())
        m_isCreatingMap = false;

    if (m_fromMainScreen)
        guidance = text(QUOR_STR_GUD_SECURITY_PATROL_ACTION);
    else if (isEditMode && !*destination)
        guidance = text(QUOR_STR_GUD_SECURITY_CONF_MAP_GUIDE_01);
    else if (!isEditMode && !m_map->IsBlankMap() && !markersOfAnotherMap().isEmpty())
        guidance = text(QUOR_STR_GUD_SECURITY_CONF_POINT_OTHER_MAP);
    else
        guidance = QString();
}

bool MapEditor::isChanged(const MapMarker &marker) const
{
    const auto semantic = m_map->GetPatrolSemantic(marker);
    // With nothing on record to compare with, a temporary marker counts as a change and any other
    // as none.
    if (!semantic)
        return isTemporary(marker);
    const WrappedOgmSet &grid = m_map->ogmSet();
    // Cells are compared, not coordinates: a marker moved within its cell counts as unmoved, as
    // sendDestination() sends the cell's centre anyway.
    return grid.cellAt(m_map->positionOf(marker)) != grid.cellAt({semantic->x, semantic->y})
           || *marker.name != GetPinnedName(*semantic, service->RobotLanguage);
}

QStringList MapEditor::markersOfAnotherMap() const
{
    QStringList ids;
    for (const Record::Semantic &semantic : service->map()->semantics) {
        if (semantic.groupID != service->map()->groupID)
            ids.append(semantic.id);
    }
    return ids;
}

Task<> MapEditor::createMap()
{
    const LoadingGuard loading;
    if (!co_await robotAnswers()
        || !co_await succeeded(co_await send(quorAPIRequest_DevicesMessageMapCreate(currentRobot()))))
        co_return;
    // Set only once the request has succeeded, so a failed one leaves no notice. If a map is
    // already there, the next refresh() clears the flag, hence the popup.
    m_isCreatingMap = true;
    if (!m_map->IsBlankMap()) // Otherwise the page says so.
        MessagePopupManager::Instance().TellDone(text(QUOR_STR_GUD_MAP_CREATE_MAP_OPERATION));
}

// Into edit mode and out

Task<> MapEditor::enterEditMode()
{
    if (!m_map->ogmSet().HasSemanticSettable())
        co_return co_await tellOfNoPlace();
    if (!markersOfAnotherMap().isEmpty() && !co_await RemoveAllRemovalTargetSemantic())
        co_return;

    const LoadingGuard loading;
    // Ends before the lock is taken, as a new map could undo the owner's changes. If the lock then
    // fails, the page closes rather than stay with a map that no longer updates.
    stopPolling();
    if (!co_await service->lockMap())
        co_return close();
    UpdateMapView();
    // Asked again because the grid may have changed while the owner and the lock were awaited. The
    // map is locked by now, so the way out is leaveEditMode().
    if (m_map->ogmSet().HasSemanticSettable())
        co_return SetEditMode(true);
    co_await tellOfNoPlace();
    co_await leaveEditMode();
}

Task<bool> MapEditor::RemoveAllRemovalTargetSemantic()
{
    if (!co_await SimplePopupSquareManager::Instance().Ask({text(QUOR_STR_ERR_SECURITY_CONF_POINT_OTHER_MAP),
                                                            text(QUOR_STR_ERR_SECURITY_CONF_POINT_OTHER_MAP_NOTE),
                                                            {},
                                                            text(QUOR_STR_BTN_SECURITY_CONF_POINT_OTHER_MAP)})
        || !co_await service->knowsMission())
        co_return false;
    // Read before removeMarkers() turns the patrol off; afterwards it would no longer show whether
    // the owner must be told.
    const bool wasPatrolOn = service->EnableMissionActivity();
    if (!co_await removeMarkers(markersOfAnotherMap()))
        co_return false;
    if (wasPatrolOn)
        co_await tell(QUOR_STR_GUD_SECURITY_CONF_PATROL_OFF);
    co_return true;
}

// Turns the patrol off first, or it might stay on without a destination.
Task<bool> MapEditor::removeMarkers(QStringList ids)
{
    const bool wasPatrolOn = service->EnableMissionActivity();
    if (wasPatrolOn && !co_await service->DisableMissionActivity())
        co_return false;
    for (const QString &id : ids) {
        if (co_await service->RemoveSemantic(id))
            continue;
        // The patrol is already off and stays so, though this marker remains. Markers removed
        // earlier in the loop stay removed.
        if (wasPatrolOn)
            co_await tell(QUOR_STR_STU_SECURITY_PATROL_OFF);
        co_return false;
    }
    co_return true;
}

Task<> MapEditor::leaveEditMode()
{
    using Phase = Util::APIUtility::PutAndPolling::ERROR_PHASE;
    const LoadingGuard loading;
    const Phase phase = co_await PatrolService::DeviceShadow(false);
    // Only a failure in the polling phase is reported here, but each failure closes the page, and
    // close() tries once more to unlock.
    if (phase == Phase::POLLING)
        co_await showError(QUOR_STR_ERR_SECURITY_CONF_EDIT_MAP_CLOSE);
    if (phase != Phase::SUCCESS || !co_await succeeded(co_await service->unlockMap()))
        co_return close();
    // Nothing is awaited from here to SetEditMode(false), because update() takes edit mode without
    // a lock for a timeout.
    subscribe();
    service->StartMapUploading();
    UpdateMapView();
    SetEditMode(false);
}

void MapEditor::update()
{
    if (!isEditMode || service->isMapLocked())
        return;
    service->unlockMapWithoutWaiting(); // Whatever still waits for the owner.
    // While another flow runs, begin() drops this one, but a later update() tries again as long as
    // edit mode lasts. Once timeOut() runs, it keeps itself from being started twice.
    begin(timeOut());
}

Task<> MapEditor::timeOut()
{
    co_await tell(QUOR_STR_GUD_SECURITY_CONF_OZLE_TIMEOUT);
    close();
}

// Editing

Task<> MapEditor::tap(QPointF screenPoint)
{
    if (!isEditMode)
        co_return;
    const QPointF position = m_map->ogmSet().ToCenterPos(m_map->ScreenPointToOgmCoord(screenPoint));
    const bool isJapanese = service->RobotLanguage == Language::Japanese;
    const auto askName = [&](const QString &name) {
        const auto guide =
            isJapanese ? QUOR_STR_GUD_SECURITY_CONF_POINT_NAME_JP : QUOR_STR_GUD_SECURITY_CONF_POINT_NAME_EN;
        return askReading(m_editName, name, QUOR_STR_LBL_SECURITY_CONF_POINT_NAME, guide, isJapanese);
    };

    // The marker may be deleted while the name dialog is open. The QPointer then turns null, and
    // the new name is dropped.
    if (const QPointer tapped = m_map->GetPatrolSemanticGo(screenPoint)) {
        if (const auto name = co_await askName(tapped->name); name && tapped)
            tapped->name = *name;
    } else if (!m_map->CanAddSemantic(position)) {
        co_return;
    } else if (MapMarker *marker = destination) {
        marker->SetPosForDragging(m_map->OgmCoordToImageRootCoord(position));
    } else if (const auto name = co_await askName(GetPinnedDefaultName(service->RobotLanguage))) {
        m_map->AddTempPinnedSemantic(position, *name);
        // Sets destination and isModified, which confirm() reads. Without it isModified would
        // still be false, and the new place would not be sent.
        refresh();
        co_await confirm();
    }
    refresh();
}

Task<> MapEditor::confirm()
{
    if (isModified && !co_await sendDestination(destination))
        co_return close();
    co_await leaveEditMode();
}

Task<bool> MapEditor::sendDestination(MapMarker *marker)
{
    const auto request = MakeSemanticRequestInputForPinned(
        service->map()->id, m_map->ogmSet().ToCenterPos(m_map->positionOf(*marker)), marker->name);
    if (isTemporary(*marker)) {
        const auto id = co_await service->AddSemantic(request);
        if (id)
            m_map->SetTempPinnedSemanticId(*id);
        co_return id.has_value();
    }

    // Needs no check: confirm() comes here only if isModified, and isChanged() counts a marker
    // that isn't temporary as changed only if it has a semantic.
    const Record::Semantic before = *m_map->GetPatrolSemantic(*marker);
    const auto hasChanged = [&](const Record::Map &) {
        const auto now = service->GetSemantic(before.id);
        const Language language = service->RobotLanguage;
        // Any difference from the old state will do, not just the values sent. A semantic that is
        // missing counts as not changed yet.
        return now
               && (now->x != before.x || now->y != before.y
                   || GetPinnedName(*now, language) != GetPinnedName(before, language));
    };
    co_return co_await service->changeMarker(
        quorAPIRequest_AppSyncVorlithMutationUpdateSemanticRequest(currentRobot(), before.id, request), hasChanged);
}

Task<> MapEditor::cancel()
{
    if (isModified && !co_await SimplePopupSquareManager::Instance().AskDiscardChange())
        co_return;
    m_map->ResetModifiedSemanticInfo();
    refresh();
    co_await leaveEditMode();
}

Task<> MapEditor::deleteDestination()
{
    const MapMarker *marker = destination;
    if (!marker)
        co_return;
    // Copied before the question, as the marker may be gone by the time of the answer. A temporary
    // marker gets an empty id and is removed from the view alone, with the map still locked.
    const QString id = isTemporary(*marker) ? QString() : marker->Id;
    removalQuestion = text(QUOR_STR_GUD_SECURITY_CONF_CONFIRM_DEL).replace("[PLACE_NAME]", *marker->name);
    if (!co_await m_confirmRemoval_Popup->Ask(BackKeyId_Popup))
        co_return;
    if (id.isEmpty()) {
        m_map->RemoveTempPinnedSemantic();
        co_return refresh();
    }

    if (!co_await service->knowsMission())
        co_return;
    const bool wasPatrolOn = service->EnableMissionActivity();
    if (!co_await removeMarkers({id}))
        co_return close();
    // Polling is stopped in edit mode, so the view loses the deleted marker only by being handed
    // the service's map here.
    UpdateMapView();
    co_await SimplePopupSquareManager::Instance().Tell(
        {.title = text(QUOR_STR_GUD_SECURITY_CONF_DELETE), .isDone = true});
    if (wasPatrolOn)
        co_await tell(QUOR_STR_GUD_SECURITY_CONF_PATROL_OFF);
    co_await leaveEditMode();
}

#include "moc_map_editor.cpp"
