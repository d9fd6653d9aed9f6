#pragma once

#include "server/graphql/friend_requests.h"

// The queries that could also ask for what isn't published yet, as the app sends them: without it.
namespace Util::APIUtility::AppSyncWrapper {

inline auto new_quorAPIRequest_AppSyncFriendQueryHomeAreaAndRegion()
{
    return quorAPIRequest_AppSyncFriendQueryHomeAreaAndRegion(false);
}

inline auto new_quorAPIRequest_AppSyncFriendQueryRobotAbilityContentProgress(const QString &cdid,
                                                                             const QString &afterUpdatedAt)
{
    return quorAPIRequest_AppSyncFriendQueryRobotAbilityContentProgress(cdid, afterUpdatedAt, false);
}

inline auto new_quorAPIRequest_AppSyncFriendQueryRobotFriendAbilityContentProgress(const QString &cdid,
                                                                                   const QString &targetCdid)
{
    return quorAPIRequest_AppSyncFriendQueryRobotFriendAbilityContentProgress(cdid, targetCdid, false);
}

} // namespace Util::APIUtility::AppSyncWrapper
