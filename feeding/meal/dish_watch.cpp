/*
 * Keeps the dish record up to date from two sources, the live subscription and refresh requests.
 * Both end in accept(), which drops old records, sorts out whether another meal has begun, starts
 * fetching what was put in, and hands over to DishStates. While the connection is down, after a
 * gap in it, or while food is in the dish, update() also polls. A lost connection, an open gap or
 * a failed fetch of the item makes the polling interval switch. The item is fetched by one shared
 * task, which callers join.
 */
#include "feeding/meal/dish_watch.h"

#include "core/state/global_params.h"
#include "feeding/meal/dish_states.h"
#include "feeding/meal/feed_meal.h"
#include "feeding/menu/item_actions.h"
#include "feeding/scene/feed_mode_manager.h"
#include "server/graphql/dish_requests.h"
#include "server/subscriptions/app_sync_manager.h"

using namespace AppSync::Norvale;

namespace {

constexpr double startTimeoutSeconds = 20;
constexpr double retrySeconds = 1;

double now()
{
    return world().clock().now();
}

} // namespace

Task<bool> DishWatch::InitRefreshDishdataCoroutine()
{
    const auto isKnown = [this] { return screen->dishDataResponse.has_value(); };
    // The limit is checked only between tries. If each refresh fails after 2 seconds, a round
    // takes 3, the last begins at 18 and the wait ends at 21.
    const double end = now() + startTimeoutSeconds;
    while (!isKnown() && now() < end) {
        refresh(false);
        co_await until([&] { return isKnown() || !isRefreshing(); });
        // The pause before the next try ends early if the subscription brings the record.
        co_await until(isKnown, retrySeconds);
    }
    co_return isKnown();
}

Task<bool> DishWatch::SubscribeUpdatedDishData()
{
    const double end = now() + startTimeoutSeconds;
    while (now() < end) {
        // New for each try, so a late callback from an earlier one can't be taken for this one's
        // result.
        const auto outcome = std::make_shared<std::optional<bool>>();
        AppSyncManager::Instance().Subscribe(
            addressOf(quorAPIConst::QUOR_NORVALE_SERVER), SubscriptionQuery::UpdatedDishData, {{"cdid", app().cdid()}},
            AppSyncManager::QoS::OneOrMulti, {this, &DishWatch::SubscribeResultHandler},
            [outcome](bool success, const auto &) { *outcome = success; },
            [this](bool isConnected) { ChangeNetworkHandler(isConnected); });
        // Waits at most for what is left of the 20 seconds.
        co_await until([&] { return outcome->has_value(); }, end - now());
        // No result and a failure both count as not true and lead to another try.
        if (*outcome == true)
            co_return true;
        co_await seconds(retrySeconds);
    }
    co_return false;
}

void DishWatch::Unsubscribe()
{
    // Object and method must be the same pair as in SubscribeUpdatedDishData, as they identify the
    // handler.
    AppSyncManager::Instance().Unsubscribe({this, &DishWatch::SubscribeResultHandler});
}

void DishWatch::SubscribeResultHandler(const QString &message)
{
    if (const auto answer = Json::read<SubscriptionResponse>(message); answer && answer->isAccepted())
        accept(answer->data->updatedDishData);
}

void DishWatch::ChangeNetworkHandler(bool isConnected)
{
    // The exchange comes first, so that a loss is stored too. Only the change from lost to
    // connected catches up, and a repeated "connected" does nothing.
    if (!std::exchange(m_isSubscriptionConnectSuccess, isConnected) && isConnected)
        catchUp();
}

void DishWatch::catchUp()
{
    // Noted even when no refresh can start now. The gap then keeps polling on until a refresh has
    // been answered.
    m_hasGap = true;
    if (isLive())
        refresh(false);
}

Task<bool> DishWatch::RefreshDishdataCoroutine(bool isShowLoadingIcon)
{
    if (isIgnoreRefreshAndUpdateDishData)
        co_return false;
    const quorAPIRequest_AppSyncNorvaleMutationRefreshDishData request(app().cdid(), FeedState::DISH_NUM);
    // Taken before sending, so a gap that opens while the request is under way isn't closed by its
    // answer. If the request fails, the old gap is put back below.
    const bool closesGap = std::exchange(m_hasGap, false);
    const ApiProc proc = co_await (isShowLoadingIcon ? sendWithLoadingIcon(request) : send(request));
    const auto answer = proc->read<MutationResponse>();
    const bool isAnswered = answer && answer->isAccepted() && answer->data->refreshDishData;
    m_hasGap |= closesGap && !isAnswered;
    // False also covers an answer that accept() turned down, for instance because the subscription
    // had already brought it.
    if (!isAnswered || !accept(answer->data->refreshDishData))
        co_return false;
    // OnLicked notes the time only when the state changes. During a meal that goes on, this is
    // what keeps it current.
    if (FeedState::stateOf(*screen->dishDataResponse) == FeedState::DishState::LICKED)
        screen->states->SetReturnToOccupiedFutureAt(*screen->dishDataResponse);
    co_return true;
}

bool DishWatch::accept(const std::optional<FeedState::DishRecord> &record)
{
    // The two sources can overtake each other. With 100 as the latest time, records from 90 and
    // 100 are dropped and one from 101 is taken.
    if (isIgnoreRefreshAndUpdateDishData || !record || record->updatedAt <= m_latestUpdatedAt || !record->response
        || record->response->result != "SUCCESS")
        return false;
    // Has to be set before the calls below, which read the record from the screen.
    screen->dishDataResponse = record;
    m_latestUpdatedAt = record->updatedAt;

    if (FeedState::hasFood(FeedState::stateOf(*record)) && !record->purchaseId.isEmpty()) {
        const QString before = std::exchange(m_lastPurchaseId, record->purchaseId);
        // The first purchase seen has nothing before it and isn't another meal.
        const bool isOtherMeal = !before.isEmpty() && before != record->purchaseId;
        // The screen still shows food of the earlier purchase, so its emptying was never applied.
        if (isOtherMeal && FeedState::hasFood(screen->nowDishState))
            screen->states->forgetMeal();
        if (screen->putItemInfo() && screen->putItemInfo()->purchaseId != record->purchaseId)
            screen->clearPutItem();
        // A fetch under way was begun for the earlier meal, and UpdatePutItemInfo would join it
        // instead of starting one for this meal.
        if (isOtherMeal)
            m_putItemFetch.stop();
    }
    if (record->canPutFeed)
        screen->clearPutItem();
    else
        screen->mealErrors.run(*this, UpdatePutItemInfo(false));
    // Comes last, so that the handlers don't find the item of an earlier purchase.
    screen->states->ApplyNowDishData();
    return true;
}

Task<> DishWatch::UpdatePutItemInfo(bool isShowLoadingIcon)
{
    if (screen->putItemInfo())
        co_return;
    // Later callers share the running fetch, so their wish for a loading icon has no effect.
    if (!m_putItemFetch.isRunning())
        // Or it would look as if the owner's food hadn't come, and she would give it again.
        m_putItemFetch = run(fetchPutItem(isShowLoadingIcon, !screen->actions->isGiving()));
    co_await m_putItemFetch;
}

Task<> DishWatch::UpdateTogetherInfo(bool isShowLoadingIcon)
{
    if (screen->TogetherInfo())
        co_return;
    co_await UpdatePutItemInfo(isShowLoadingIcon);
    // After a failed fetch nothing is set, so a later call tries again.
    if (screen->putItemInfo())
        screen->setTogetherInfo(screen->putItemInfo()->together);
}

Task<> DishWatch::fetchPutItem(bool isShowLoadingIcon, bool explainsFailure)
{
    const quorAPIRequest_PurchaseGetUsersUserItemListPurchase request(app().cuid(), PurchaseFeedDefine::ItemKind::Food);
    const ApiProc proc = co_await (isShowLoadingIcon ? sendWithLoadingIcon(request) : send(request));
    const auto answer = proc->read<quorAPIResponse_PurchaseGetUsersUserItemListPurchase>();
    if (!answer || !answer->IsSuccess()) {
        // Makes poll() ask again, and pollingInterval() change over, until it succeeds.
        m_isPutItemDue = true;
        if (explainsFailure)
            co_await Shop::readOrExplain<quorAPIResponse_PurchaseGetUsersUserItemListPurchase>(proc);
        co_return;
    }
    // The answer to the owner's own tap may have told it meanwhile.
    const FeedState::DishRecord &dish = *screen->dishDataResponse;
    for (const auto &use : answer->itemList) {
        // Counts only if the dish still holds this purchase and nobody has set the item during the
        // wait.
        if (use.purchaseId == dish.purchaseId && !dish.canPutFeed && !screen->putItemInfo())
            screen->setPutItem(dish.itemTypeId, quorAPIResponse_PurchasePutUsersItemId::FromPurchase(use));
    }
}

// Without a word: the owner has heard of the first failure.
Task<> DishWatch::askAgainForPutItem()
{
    // Cleared before the fetch, which sets it again if it fails.
    m_isPutItemDue = false;
    if (!screen->putItemInfo())
        co_await (m_putItemFetch = run(fetchPutItem(false, false)));
    // The friends couldn't be gathered while it wasn't known who eats along, so that is made up
    // for here.
    if (screen->putItemInfo() && !screen->TogetherInfo())
        co_await screen->meal->gatherFriends();
}

// Also while the screen starts, which keeps a record until it can be shown.
bool DishWatch::isLive() const
{
    return screen->modeState != FeedState::ModeState::Init && !screen->isFriendTutorial && GlobalParams::IsSignIn();
}

bool DishWatch::IsNeedPollingRefreshDishData() const
{
    // With a steady connection and an empty dish, the subscription alone is enough.
    return isLive() && screen->IsEnableApplyDishData()
           && (!m_isSubscriptionConnectSuccess || m_hasGap || FeedState::hasFood(screen->nowDishState));
}

double DishWatch::pollingInterval() const
{
    return m_isSubscriptionConnectSuccess && !m_hasGap && !m_isPutItemDue
               ? POLLING_REFRESH_DISH_INTERVAL_SEC
               : SUBSCRIPTION_FAILED_POLLING_REFRESH_DISH_INTERVAL_SEC;
}

void DishWatch::update()
{
    if (!IsNeedPollingRefreshDishData() || m_poll.isRunning())
        return;
    // A shorter interval counts at once.
    m_pollingTimer = std::min(m_pollingTimer, pollingInterval()) - world().clock().delta();
    if (m_pollingTimer < 0)
        m_poll = run(poll());
}

Task<> DishWatch::poll()
{
    co_await RefreshDishdataCoroutine(false);
    // Looked at after the refresh, which may have shown that the dish is empty by now.
    if (m_isPutItemDue && !m_putItemFetch.isRunning() && FeedState::hasFood(screen->nowDishState))
        co_await askAgainForPutItem();
    // Set when all is done, so the interval runs from the end of one poll to the start of the
    // next.
    m_pollingTimer = pollingInterval();
}

void DishWatch::suspended(bool inBackground)
{
    // Messages may have been missed in the background even if the connection never reported a
    // loss.
    if (!inBackground)
        catchUp();
}

#include "moc_dish_watch.cpp"
