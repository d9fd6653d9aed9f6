/*
 * Holds the list of the owner's items and uses one of them for a meal, alone or with invited
 * friends. Readers await UpdateUserItemCoroutine and then look into the list. putIntoDish quotes
 * the list's transaction id and timestamp, so it needs the list first, and drops it when the use
 * has worked or its outcome is unclear.
 */
#include "feeding/items/belongings.h"

#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "friends/service/friend_calls.h"
#include "friends/service/friend_names.h"
#include "server/device/device_messages.h"
#include "server/graphql/friend_errors.h"
#include "server/graphql/friend_requests.h"
#include "server/shop/feed_utility.h"
#include "server/shop/shop_errors.h"

using namespace AppSync::Friend;
using namespace quor_1072_friend_SM;

Task<bool> Belongings::UpdateUserItemCoroutine(Fetch how)
{
    // Waits for a fetch that is under way, so that a second caller can share its answer instead of
    // asking again.
    co_await m_fetch;
    // The list carries the invited friend's likings, so it counts just for the friend it was
    // fetched with. Inviting another one, or nobody, leads to a new fetch.
    if (how.isUseCache && UserItemListResponse && m_fetchedWithCdid == invitedCdid())
        co_return true;
    co_await (m_fetch = run(fetch(how.isShowLoadingIcon)));
    co_return UserItemListResponse.has_value();
}

Task<> Belongings::fetch(bool isShowLoadingIcon)
{
    // Cleared first, so that a failed request leaves no list and the caller gets false.
    ClearUserItemListResponse();
    // Noted before the request goes out: if the invitation changes meanwhile, the ids differ and
    // the next reader fetches again.
    m_fetchedWithCdid = invitedCdid();
    const Json::Value together = invitedFriend() ? Json::Value(RobotFriendIds{{m_fetchedWithCdid}}) : Json::Value();
    const auto data = co_await RequestFriendQueryCoroutine(
        quorAPIRequest_AppSyncFriendQueryUserItems(app().cuid(), {}, {}, {}, 1,
                                                   quor00_TextManager::GetSystemLanguageToSimple().toUpper(),
                                                   app().cdid(), together),
        {.showLoadingIcon = isShowLoadingIcon});
    if (!data || !data->userItems)
        co_return;
    UserItemListResponse = data->userItems->body;
    if (!UserItemListResponse)
        co_return;
    if (!UserItemListResponse->itemList)
        UserItemListResponse->itemList.emplace(); // She has nothing yet.
    m_isFoodItemOwn |=
        std::ranges::any_of(*UserItemListResponse->itemList, [](const Item &item) { return item.num > 0; });
}

// Returns a copy, which stays usable when the list is dropped.
std::optional<Belongings::Item> Belongings::find(const QString &itemId) const
{
    if (UserItemListResponse && UserItemListResponse->itemList) {
        for (const Item &item : *UserItemListResponse->itemList) {
            if (item.itemId == itemId)
                return item;
        }
    }
    return std::nullopt;
}

// Points into the setting, so the pointer must not be kept once the invitation can change. With
// several friends the first one stands for all.
const RobotFriendProfile *Belongings::invitedFriend() const
{
    const auto &setting = EatWithFriendSettingForUseItem;
    return setting && !setting->profiles.isEmpty() ? &setting->profiles.first() : nullptr;
}

Task<std::optional<Belongings::ItemInfo>> Belongings::putIntoDish(Item item, Serving serving,
                                                                  std::function<Task<bool>()> isInDish)
{
    // A use quotes the latest list, which a meal that ended meanwhile has dropped.
    if (!co_await UpdateUserItemCoroutine({.isShowLoadingIcon = true}))
        co_return std::nullopt;
    UseUserItemParam param{.cdid = app().cdid(),
                           .transactionId = UserItemListResponse->itemsTransactionId,
                           .timestamp = UserItemListResponse->timestamp,
                           .forceLifelog = 1,
                           .itemOpt = serving.itemOpt,
                           .feedOpt = serving.feedOpt};
    QString friendName;
    // All invited friends go along with the use, while an error message names the first.
    if (serving.forFriend && invitedFriend()) {
        friendName = GetMivoName(*invitedFriend(), true);
        param.together = {QStringList(), EatWithFriendSettingForUseItem->isRemote};
        for (const RobotFriendProfile &profile : std::as_const(EatWithFriendSettingForUseItem->profiles))
            param.together->cdids->append(profile.cdid);
    }

    const ApiProc proc =
        co_await sendWithLoadingIcon(quorAPIRequest_AppSyncFriendMutationUseUserItem(app().cuid(), item.itemId, param));
    const auto answer = proc->read<MutationResponse>();
    const auto use =
        answer && answer->data && answer->data->useUserItem ? answer->data->useUserItem->body : std::nullopt;
    if (use && Util::APIUtility::IsFriendOperationSuccess(*answer)) {
        callRobot();
        ClearUserItemListResponse();
        co_return quorAPIResponse_PurchasePutUsersItemId::FromFriend(*use);
    }
    // A refusal may bring a new transaction id. Taking it over lets the next try use the list that
    // is held. The list is checked again because it may have been dropped during the request.
    if (answer && Util::APIUtility::GetErrorFriendOperation(*answer)) {
        if (use && !use->transactionId.isEmpty() && UserItemListResponse) {
            UserItemListResponse->itemsTransactionId = use->transactionId;
            UserItemListResponse->timestamp = use->timestamp;
        }
        co_await Util::APIUtility::ShowFriendOperationError(*answer, friendName);
        co_return std::nullopt;
    }

    ClearUserItemListResponse(); // The item may have been used all the same.
    // From here on the outcome is unclear. Unless the network failed, the dish is asked, and food
    // found there counts as success with an empty info. Otherwise the owner is told and the caller
    // gets none.
    if (!proc->IsNetworkError() && co_await isInDish()) {
        callRobot();
        co_return ItemInfo();
    }
    if (answer)
        co_await Util::APIUtility::ShowFriendOperationError(*answer, friendName);
    else
        co_await Util::APIUtility::ShowPurchaseOperationError(proc, FeedUtility::nameInOneLine(item.name));
    co_return std::nullopt;
}

void Belongings::callRobot()
{
    quorAPIController::Instance().Request(quorAPIRequest_DevicesMessageNorvalePutFeed(app().cdid()));
}

#include "moc_belongings.cpp"
