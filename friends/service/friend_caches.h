#pragma once

#include "owner/session/until_sign_out.h"
#include "server/graphql/friend_records.h"
#include "server/shop/shop_requests.h"

// What the friends screen last read about one robot. The tutorial comes back to the screen on these alone.
struct FriendCaches {
    static FriendCaches &get() { return untilSignOut<FriendCaches>(); }

    QString m_cachedCdid;
    std::optional<AppSync::Friend::RobotProfile> myProfileCache;
    QImage myProfileIconCache; // Null without a photo.
    // Both as they were shown, with their total rows.
    QList<AppSync::Friend::RobotFriend> normalFriendListCache, hiddenFriendListCache;
    QString m_friendListOrderIdCache;
    bool m_friendListNearOnlyCache = false;
    bool linkageSettingCache = false;
    QString tutorialStatusCache;
    quorAPIResponse_PurchaseGetUsersItems allAccessoryResponseCache;
    quorAPIResponse_PurchaseGetUsersUserItemListPurchase myAccessoryResponseCache;
    AppSync::Friend::RobotQRCodeKey m_qrCodeKeyCache;
};

namespace quor_1072_friend_SM {

inline void UpdateLinkageSettingCache(bool enabled)
{
    FriendCaches::get().linkageSettingCache = enabled;
}

} // namespace quor_1072_friend_SM
