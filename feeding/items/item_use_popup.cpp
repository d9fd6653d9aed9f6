/*
 * Asks whether an item is to be used and returns the choice, with a card id if the item needs one.
 * Ask fills the view, waits for the popup to close and works out the answer from how it closed.
 * Leaving to buy more closes it too, so OnItemPurchase sets a mark that Ask checks first.
 */
#include "feeding/items/item_use_popup.h"

#include "core/analytics/action_log_controller.h"
#include "server/shop/feed_utility.h"
#include "shop/catalogue/feed_models.h"

Task<ItemUseConfirmPopupController::Answer> ItemUseConfirmPopupController::Ask(UserItemContent content,
                                                                               const MessageCardDataManager *cards)
{
    title = FeedUtility::GetItemNameRemovedNewLine(content.name());
    description = content.data.detail;
    icon = FeedUtility::GetItemIcon(content.baseData, false);
    canBuyMore = content.isOnSale();
    isEnableUseItem = FeedUtility::IsEnableUseItem(content.baseData, content.data, cards);
    needsCard = content.data.itemSubType == int(PurchaseFeedDefine::ItemSubType::MessageFood);
    // For a message food the cards must not be null.
    if (needsCard)
        chooser->Setup(*cards, content.itemId());

    const bool isUsed = co_await m_PopupManager->Ask();
    ActionLogController &log = ActionLogController::Instance();
    // Clears the mark as it reads it, or the next Ask would end in buying more.
    if (std::exchange(m_wantsMore, false)) {
        log.LogScreenView("1004/905/203");
        co_return {Choice::BuyMore};
    }
    log.LogScreenView(isUsed ? "1004/905/204" : "1004/905/205");
    if (!isUsed)
        co_return {};
    if (!needsCard)
        co_return {Choice::Use};
    log.SendAction_FeedMessageCardId(chooser->GetSelectedCardId());
    co_return {Choice::Use, chooser->GetSelectedCardId()};
}

void ItemUseConfirmPopupController::OnItemPurchase()
{
    m_wantsMore = true;
    m_PopupManager->HideImmediately();
}

#include "moc_item_use_popup.cpp"
