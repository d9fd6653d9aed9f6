/*
 * Keeps the robot's map and carries out changes to it. Polled maps and those read once by
 * readMap() both go through ApplyMapOperationApiProc(), which replaces the stored map and then
 * calls the listeners. An answered request doesn't yet count as a change: changeMarker() and
 * sendRobotTo() wait until a newer map shows the effect. MapApiProc keeps the last attempt to read
 * a map, for the error dialog.
 */
#include "security/service/map_source.h"

#include "security/service/patrol_dialogs.h"
#include "server/device/remote_control_messages.h"
#include "server/queue/api_controller.h"
#include "server/rest/robot_requests.h"
#include "ui/loading/loading_icon.h"

#include <QScopeGuard>

using namespace Patrol;
using Security::currentRobot;

// Gives a copy, which stays usable after the next answer has replaced the map.
std::optional<Record::Semantic> MapSource::GetSemantic(const QString &id) const
{
    if (!map())
        return std::nullopt;
    const auto found = std::ranges::find(map()->semantics, id, &Record::Semantic::id);
    return found == map()->semantics.end() ? std::nullopt : std::optional(*found);
}

void MapSource::SubscribeToMapOperation(const void *listener, OnMapOperationHandler handler)
{
    // One entry for each listener: subscribing again replaces its handler, so it isn't called
    // twice for one map.
    OnMapOperation.removeIf([&](const auto &entry) { return entry.first == listener; });
    OnMapOperation.append({listener, std::move(handler)});
    MapOperationPollingApiProc().Start();
}

void MapSource::UnsubscribeToMapOperation(const void *listener)
{
    OnMapOperation.removeIf([&](const auto &entry) { return entry.first == listener; });
    // Polling lasts as long as somebody listens. The poller is made on first use, so there may be
    // none to stop.
    if (OnMapOperation.isEmpty() && m_mapPoller)
        m_mapPoller->Stop();
}

Task<bool> MapSource::ApplyMapOperationApiProc(ApiProc proc)
{
    // Kept before the answer is checked, as a failed read is just what
    // ShowMapOperationErrorDialog() has to look at.
    MapApiProc = proc;
    const auto answer = co_await readMapAnswer(proc);
    // A trial conversion whose result is dropped. An answer that can't be converted thus leaves
    // the old map in place and calls nobody.
    if (!answer || !MapOperationResultToMapOperation({}, *answer))
        co_return false;
    SetMapOperation(currentRobot(), *answer);
    mapApplied();
    // Goes over a copy, so a handler may subscribe or unsubscribe without disturbing the loop.
    for (const auto handlers = OnMapOperation; const auto &[listener, handler] : handlers)
        handler();
    co_return true;
}

void MapSource::SetMapOperation(const QString &cdid, const Record::QueryResponse &answer)
{
    MapOperation = MapOperationResultToMapOperation(cdid, answer);
    // Derived from the map, so it can't outlive the old one. It stays empty if there is no new
    // map.
    OgmSet.reset();
    if (map())
        OgmSet.emplace(map()->ogm, map()->selfPosition);
}

PollingAPIProc &MapSource::MapUploadingPollingApiProc()
{
    // Made once, for the robot that is current at the first call.
    if (!m_uploadKeeper)
        m_uploadKeeper = MakeMapUploadingPollingApiProc(*this, currentRobot());
    return *m_uploadKeeper;
}

PollingAPIProc &MapSource::MapOperationPollingApiProc()
{
    if (!m_mapPoller) {
        const auto apply = [this](ApiProc proc) -> Task<> { co_await ApplyMapOperationApiProc(proc); };
        m_mapPoller = MakeMapOperationPollingApiProc(*this, currentRobot(), apply);
    }
    return *m_mapPoller;
}

Task<ApiProc> MapSource::StartMapUploadingCoroutine()
{
    const ApiProc first = co_await MapUploadingPollingApiProc().StartCoroutine();
    // If even the first upload fails, there is nothing to keep up. The caller still gets the
    // answer, to tell of the failure.
    if (!first || !first->IsSuccess())
        StopMapUploadingPolling();
    co_return first;
}

Task<bool> MapSource::readMap()
{
    const ApiProc proc = co_await send(quorAPIRequest_AppSyncVorlithQueryGetCurrentMap(currentRobot()));
    co_return co_await ApplyMapOperationApiProc(proc);
}

// Succeeds once the robot has begun a new map: it takes the lock, notes the id of the present map,
// starts the upload and reads until the id changes. Each failure shows its own dialog, so a caller
// needs only the result.
Task<bool> MapSource::lockMap()
{
    const Clock &clock = world().clock();
    const ApiProc lock = co_await m_lock.take([cdid = currentRobot()] { return RobotHold::lockedMap(cdid); });
    if (!lock || !lock->IsSuccess()) {
        co_await quorAPIController::ProcGeneralErrorDialog(lock);
        co_return false;
    }
    m_lockedAt = clock.real(); // The robot's own limit runs on while the app is in the background.
    co_await seconds(MapLockWaitingSec);
    if (!co_await readMap()) {
        co_await ShowMapOperationErrorDialog(false);
        co_return false;
    }

    const QString idBefore = map()->id;
    const ApiProc upload =
        co_await send(quorAPIRequest_DevicesMessageMapStart(currentRobot(), MapUploadingDurationSec));
    if (!upload->IsSuccess()) {
        co_await quorAPIController::ProcGeneralErrorDialog(upload);
        co_return false;
    }
    for (const double began = clock.now(); clock.now() - began <= MapIdWaitingSec;) {
        co_await seconds(MapOperationResendingSec);
        // The lock can run out during the wait. That ends it early, with a message of its own.
        if (!isMapLocked()) {
            co_await Security::showError(eStringID::QUOR_STR_GUD_SECURITY_CONF_OZLE_TIMEOUT);
            co_return false;
        }
        // A failed read doesn't end the wait; the next round tries again.
        if (co_await readMap() && map()->id != idBefore)
            co_return true;
    }
    co_await Security::showError(ErrorPopup_Manager::eRetry);
    co_return false;
}

bool MapSource::isMapLocked() const
{
    // Has to use the same clock as lockMap(), which sets m_lockedAt.
    return world().clock().real() - m_lockedAt < MapLockDurationSec;
}

// Only maps that arrive after the call are tested: one already stored doesn't count, even if it
// would pass.
Task<bool> MapSource::waitForMap(MapTest test)
{
    bool hasPassed = false;
    // The address of the local variable is the listener's key, so waits can run side by side. Once
    // a map has passed, later ones can't undo it.
    SubscribeToMapOperation(&hasPassed, [&] { hasPassed = hasPassed || test(*map()); });
    // The handler refers to locals, so it must go however the coroutine ends. By then the
    // MapSource itself may be gone, hence the QPointer.
    const auto leave = qScopeGuard([&, self = QPointer(this)] {
        if (self)
            self->UnsubscribeToMapOperation(&hasPassed);
    });
    co_await until([&] { return hasPassed; }, MapApplyWaitingSec);
    co_return hasPassed;
}

Task<bool> MapSource::changeMarker(AnyRequest request, MapTest showsChange)
{
    const LoadingGuard loading;
    const ApiProc proc = co_await send(std::move(request));
    const bool isAnswered = proc->read<Record::MutationResponse>().has_value();
    // The second request goes out only if the answer to the first calls for it.
    const bool isPatrolling =
        isAnswered && ShouldRequestPatrolling(proc) && co_await RequestPatrolling(currentRobot(), false);
    // With a patrol on, the wait is skipped, as it would only run out.
    if (isAnswered && !isPatrolling && co_await waitForMap(std::move(showsChange)))
        co_return true;
    if (isPatrolling)
        co_await tellOfPatrol();
    else if (isAnswered)
        co_await ShowMapOperationErrorDialog(true);
    else
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
    co_return false;
}

Task<std::optional<QString>> MapSource::AddSemantic(Record::SemanticRequest semantic)
{
    // Copied before the request, because the stored map is replaced during the wait.
    const QList<Record::Semantic> before = map() ? map()->semantics : QList<Record::Semantic>();
    std::optional<QString> newId;
    const auto findNew = [&](const Record::Map &now) {
        for (const Record::Semantic &marker : now.semantics) {
            // The new marker is found by comparison: with ids 1 and 2 before and 1, 2 and 3 now,
            // it is 3, provided that its category is the one asked for.
            if (marker.category == semantic.category
                && std::ranges::count(before, marker.id, &Record::Semantic::id) == 0)
                newId = marker.id;
        }
        return newId.has_value();
    };
    // The result can be dropped, as newId stays empty unless a map has passed the test.
    co_await changeMarker(quorAPIRequest_AppSyncVorlithMutationAddSemanticRequest(currentRobot(), semantic), findNew);
    co_return newId;
}

Task<bool> MapSource::RemoveSemantic(QString id)
{
    // Can ask GetSemantic() instead of the map passed in, since listeners are called after the
    // stored map has been replaced.
    return changeMarker(quorAPIRequest_AppSyncVorlithMutationRemoveSemanticRequest(currentRobot(), id),
                        [this, id](const Record::Map &) { return !GetSemantic(id); });
}

Task<> MapSource::ShowMapOperationErrorDialog(bool isApply)
{
    // If the change was accepted and the last read shows no error, the map just doesn't show the
    // change. Otherwise the failed read is what the owner hears of.
    if (isApply && !quorAPIController::GetErrorState(MapApiProc))
        co_await Security::showError(changeNotShownText());
    else
        co_await quorAPIController::ProcGeneralErrorDialogForPolling(MapApiProc);
}

// Needs a map to have been read, as its id goes into the request.
Task<bool> MapSource::sendRobotTo(QPointF goal, MapTest hasSetOff, eStringID failureText)
{
    constexpr double patience = 30;
    const LoadingGuard loading;
    const ApiProc proc =
        co_await send(quorAPIRequest_DevicesMessageMoveToMarker(currentRobot(), map()->id, goal.x(), goal.y()));
    if (!proc->IsSuccess()) {
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
        co_return false;
    }

    const Clock &clock = world().clock();
    const double began = clock.now();
    PollingAPIProc &poller = MapOperationPollingApiProc();
    poller.Stop(); // A map from before the order could show an earlier destination.
    {
        // Starts the poller again on any way out, even if the coroutine is dropped during the
        // pause. Otherwise the listeners would get no more maps.
        const auto resume = qScopeGuard([&] { poller.Start(); });
        co_await seconds(MapOperationResendingSec);
    }
    // Looks at one fresh map at least. If an answer after 29 seconds fails the test, another round
    // follows; after 31 it doesn't.
    do {
        // `seen` is taken anew in each round, so the same answer isn't tested twice.
        co_await until([&, seen = poller.ResponseCnt()] { return poller.ResponseCnt() != seen; });
        if (hasSetOff(*map()))
            co_return true;
    } while (clock.now() - began <= patience);
    co_await Security::showError(failureText);
    co_return false;
}

std::optional<MapOperationSelfPositionWalkAroundState> MapSource::walkState() const
{
    if (!map() || !map()->selfPosition)
        return std::nullopt;
    return enumFromName<MapOperationSelfPositionWalkAroundState>(
        GetWalkAroundState(map()->selfPosition->walkAroundState));
}

Task<ApiProc> MapSource::readRobotLanguage()
{
    const ApiProc proc = co_await send(quorAPIRequest_GetRobotsSystemSetting(currentRobot()));
    // An answer that can't be read, or has no general part, leaves RobotLanguage as it was. The
    // caller gets the answer either way.
    const auto setting = proc->read<get_robots_systemSetting_Data_response>();
    if (setting && setting->systemSetting.general)
        RobotLanguage = quor00_TextManager::BCP47ToLanguage(setting->systemSetting.general->cognitiveLanguage);
    co_return proc;
}

#include "moc_map_source.cpp"
