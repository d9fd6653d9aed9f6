/*
 * Has the robot delete its map and waits until that shows. The current map is read first for its
 * time, then the message is sent, and the map is read about every second until a newer, empty one
 * has come, a call fails or the time is up. These endings come back as one Outcome, from which the
 * owner's message is chosen.
 */
#include "settings/robot/resets/map_reset.h"

#include "core/analytics/action_log_controller.h"
#include "engine/support/log.h"
#include "security/service/patrol_helpers.h"
#include "server/device/device_messages.h"
#include "server/graphql/patrol_requests.h"
#include "server/queue/api_controller.h"
#include "ui/errors/tell_error.h"
#include "ui/popups/dialog_managers.h"
#include "ui/screen/input_block.h"

using enum eStringID;
using MapReset = quor_1079_hontai_setting_resetmap_SM;

namespace {

// The call is kept in failed only if its answer couldn't be read. With both members empty, the
// answer was good but held no map.
struct MapRead {
    std::optional<PatrolRecord::Map> map;
    ApiProc failed;
};

Task<MapRead> GetCurrentMap(QString cdid)
{
    const ApiProc proc = co_await send(quorAPIRequest_AppSyncVorlithQueryGetCurrentMap(cdid));
    const auto answer = co_await Patrol::readMapAnswer(proc);
    if (!answer)
        co_return {.failed = proc};
    const auto operation = Patrol::MapOperationResultToMapOperation(cdid, *answer);
    co_return {.map = operation ? operation->map : std::nullopt};
}

} // namespace

Task<> MapReset::ExecResetMapButtonCoroutine()
{
    if (!co_await ask(confirmPopup))
        co_return;
    ActionLogController::Instance().SendAction_GeneralSingleAction("MapResetConfirmYesClick");

    co_await pollingPopup->Show();
    std::optional<InputBlock> block(std::in_place); // A link that is followed meanwhile waits for the end, too.
    const Outcome outcome = co_await reset();
    // The messages below wait for the owner's press, so the block has to be gone before they open.
    block.reset();
    co_await pollingPopup->Hide();

    if (outcome.failed) {
        co_await quorAPIController::ProcGeneralErrorDialog(outcome.failed);
        co_return;
    }
    if (outcome.isDone)
        co_await SimplePopupSquareManager::Instance().Tell(
            {.desc = textOf(QUOR_STR_GUD_MAP_DEL_INIT_MAP_FINISH), .isDone = true});
    else
        co_await tellError(QUOR_STR_ERR_MAP_DEL_INIT_MAP_FAIL);
}

Task<MapReset::Outcome> MapReset::reset()
{
    const MapRead before = co_await GetCurrentMap(cdid);
    if (before.failed)
        co_return {.failed = before.failed};
    const ApiProc proc = co_await send(quorAPIRequest_DevicesMessageMapReset(cdid));
    if (!proc->IsSuccess())
        co_return {.failed = proc};
    // If there was no map before, -1 lets a map with a time of 0 or later count as newer.
    co_return co_await AwaitingMapResetCompletion(before.map ? before.map->updatedAt : -1);
}

Task<MapReset::Outcome> MapReset::AwaitingMapResetCompletion(double startUpdateAt)
{
    const double start = world().clock().now();
    do {
        const auto [map, failed] = co_await GetCurrentMap(cdid);
        if (failed)
            co_return {.failed = failed};
        // An empty map may be left from an earlier reset, and a newer one may still have content,
        // so neither test is enough alone.
        if (map && map->updatedAt > startUpdateAt && map->semantics.isEmpty() && map->ogm.isEmpty())
            co_return {.isDone = true};
        co_await seconds(1);
    } while (world().clock().now() - start < ResetMapTimeOutSecond);
    Log::warning(QString("地図削除タイムアウト: %1\n").arg(world().clock().now() - start));
    // Neither done nor failed: the time is up, which the caller tells as a failed reset.
    co_return {};
}

#include "moc_map_reset.cpp"
