/*
 * Reads a setting from the cloud as on, off or nothing, so that callers can tell a failed read
 * from a setting that is off.
 */
#include "settings/robot/setting_reads.h"

#include "friends/service/friend_calls.h"
#include "owner/robots/status_pollers.h"
#include "server/device/device_requests.h"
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
    // A mode other than MODE_QUIET comes out as false, not as nothing.
    co_return mode == Shadow::MODE_QUIET;
}

Task<std::optional<bool>> readIsLinked(QString cdid, bool tellsFailure)
{
    using namespace quor_1072_friend_SM;
    // A caller that passes tellsFailure = false gets the same empty result, but the request is
    // told to ignore the error.
    const auto data = co_await RequestFriendQueryCoroutine(quorAPIRequest_AppSyncFriendQueryRobotLinkageSetting(cdid),
                                                           {.showLoadingIcon = false, .ignoreError = !tellsFailure});
    if (!data)
        co_return std::nullopt;
    // Comparing with true leaves the empty result to mean a failed query.
    co_return bodyOf(data->robotLinkageSetting).isEnabled == true;
}
