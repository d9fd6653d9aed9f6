#include "settings/robot/setting_reads.h"

#include "core/robots/status_pollers.h"
#include "server/device/device_requests.h"
#include "server/graphql/friend_errors.h"
#include "server/graphql/friend_requests.h"
#include "server/polling/setting_change.h"
#include "server/queue/api_controller.h"

Task<std::optional<bool>> readIsQuiet(QString cdid)
{
    using Shadow = quorAPIRequest_DeviceShadowState;
    const ApiProc proc = co_await send(Shadow(cdid));
    auto shadow = proc->read<Shadow::ResponseBody>();
    if (!shadow)
        co_return std::nullopt;
    const QString mode = branch(branch(shadow->state).custom).mode;
    PollingDeviceShadowStateManager::Instance().SetForce(cdid, mode);
    co_return mode == Shadow::MODE_QUIET;
}

Task<std::optional<bool>> readIsLinked(QString cdid)
{
    const ApiProc proc = co_await send(quorAPIRequest_AppSyncFriendQueryRobotLinkageSetting(cdid));
    auto answer = proc->read<AppSync::Friend::QueryResponse>();
    if (answer && Util::APIUtility::IsFriendOperationSuccess(*answer))
        co_return branch(branch(answer->data->robotLinkageSetting).body).isEnabled == true;
    if (answer)
        co_await Util::APIUtility::ShowFriendOperationError(*answer);
    else
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
    co_return std::nullopt;
}
