/*
 * Fetches what the friends screen needs in one round: the requests go out together, and the
 * answers are then read in a fixed order. The first needed answer that fails ends it with false.
 * The home areas, FriendCaches and the lists are filled here after the last check, so a failure on
 * the way skips that step as a whole.
 */
#include "friends/screen/friends_fetch.h"

#include "core/state/global_params.h"
#include "friends/icons/own_icon.h"
#include "friends/lists/friend_lists.h"
#include "friends/service/friend_caches.h"
#include "friends/service/home_areas.h"
#include "owner/robots/robot_timezone_manager.h"
#include "server/graphql/public_friend_queries.h"
#include "shop/coins/shop_calls.h"

using namespace AppSync::Friend;
using namespace quor_1072_friend_SM;

namespace {

// Empty while it isn't known. Only the own QR code needs it, and then asks again.
RobotQRCodeKey keyIn(const ApiProc &query)
{
    const auto data = dataOf(query);
    return data ? bodyOf(data->robotQRCodeKey) : RobotQRCodeKey();
}

// Waits for the time zone that fetchFriendsScreen has asked for. On failure it returns after the
// error dialog.
Task<bool> awaitTimeZone()
{
    const RobotTimezoneManager &zones = RobotTimezoneManager::Instance();
    co_await until([&] { return !zones.IsProcessing(); });
    if (!zones.IsLastSuccess())
        co_await quorAPIController::ProcGeneralErrorDialog(zones.LastErrorApiProc());
    co_return zones.IsLastSuccess();
}

} // namespace

Task<bool> fetchFriendsScreen(FriendLists *lists)
{
    using namespace PurchaseFeedDefine;
    // Copied once, so the ids stay those of one robot through the waits below.
    const RobotInfo robot = app().GetCurrentRobotInfo();
    const QString cuid = app().cuid(), cdid = robot.cdid;

    quorAPIController &api = quorAPIController::Instance();
    const ApiProc normal = api.Request(lists->normal->view().pageFrom(0));
    const ApiProc hidden = api.Request(lists->hidden->view().pageFrom(0));
    const ApiProc items =
        api.Request(quorAPIRequest_PurchaseGetUsersItems(cuid, cdid, 1, ItemType::Unknown, ItemKind::Accessory));
    const ApiProc uses = api.Request(quorAPIRequest_PurchaseGetUsersUserItemListPurchase(cuid, ItemKind::Accessory));
    const ApiProc areas =
        api.Request(Util::APIUtility::AppSyncWrapper::new_quorAPIRequest_AppSyncFriendQueryHomeAreaAndRegion());
    const ApiProc link = api.Request(quorAPIRequest_AppSyncFriendQueryRobotLinkageSetting(cdid));
    const ApiProc tutorial = api.Request(quorAPIRequest_AppSyncFriendQueryTutorialStatus(cdid));
    const ApiProc key = api.Request(quorAPIRequest_AppSyncFriendQueryRobotQRCodeKey(cdid));
    RobotTimezoneManager::Instance().RequestAndSetup(cdid);

    // The requests above are already under way while this one is waited for.
    const auto own = co_await LoadIconCoroutine(robot, true);
    if (!own)
        co_return false;
    // `key` isn't in this wait, so its failure doesn't stop the screen: keyIn then gives an empty
    // key.
    if (!co_await awaitArrival({normal, hidden, items, uses, areas, link, tutorial})
        || !co_await checkFriendAnswers({normal, hidden}))
        co_return false;
    const auto all = co_await Shop::readOrExplain<quorAPIResponse_PurchaseGetUsersItems>(items);
    if (!all)
        co_return false;
    const auto worn = co_await Shop::readOrExplain<quorAPIResponse_PurchaseGetUsersUserItemListPurchase>(uses);
    // These checks come before dataOf is dereferenced below, which needs answers that have arrived
    // with their data.
    if (!worn || !co_await checkFriendAnswers({areas, link, tutorial}) || !co_await awaitTimeZone())
        co_return false;

    FriendHomeAreaManager::Instance().Setup(*dataOf(areas));
    // Replaced as a whole, so a field not named here falls back to its default and nothing of an
    // earlier robot stays.
    FriendCaches::get() = {
        .m_cachedCdid = cdid,
        .myProfileCache = own->profile,
        .myProfileIconCache = own->icon.image,
        .linkageSettingCache = bodyOf(dataOf(link)->robotLinkageSetting).isEnabled.value_or(false),
        .tutorialStatusCache = bodyOf(dataOf(tutorial)->tutorialStatus).tutorialStatus,
        .allAccessoryResponseCache = *all,
        .myAccessoryResponseCache = *worn,
        .m_qrCodeKeyCache = keyIn(key),
    };
    lists->showFirstPages(*dataOf(normal), *dataOf(hidden));
    co_return true;
}
