/*
 * Keeps the owner's accessories for all robots and picks out the current robot's only when asked,
 * so a change of robot needs no new fetch.
 */
#include "robot3d/fashion/feed_self_accessory_manager.h"

#include "core/state/global_params.h"
#include "server/shop/purchase_messages.h"
#include "server/shop/shop_requests.h"

TaskHandle FeedSelfAccessoryManager::GetSelfAccessory()
{
    if (IsEnd())
        m_getSelfAccessory = run(fetch());
    return m_getSelfAccessory;
}

QList<FashionDataManager::WornItem> FeedSelfAccessoryManager::wornItems() const
{
    QList<FashionDataManager::WornItem> worn;
    for (const Item &item : m_items.value_or(QList<Item>())) {
        // An item without a type gets 0, which GetFashionAttachNodeName sends to the collar's
        // node.
        if (item.cdid == app().cdid())
            worn.append({item.itemId, item.itemType.value_or(0)});
    }
    return worn;
}

Task<> FeedSelfAccessoryManager::fetch()
{
    const ApiProc proc = co_await send(
        quorAPIRequest_PurchaseGetUsersUserItemListPurchase(app().cuid(), PurchaseFeedDefine::ItemKind::Accessory));
    // Replaced only by a good answer, so a failed fetch keeps the earlier items.
    if (const auto answer = co_await Shop::readOrExplain<quorAPIResponse_PurchaseGetUsersUserItemListPurchase>(proc))
        m_items = answer->itemList;
}

#include "moc_feed_self_accessory_manager.cpp"
