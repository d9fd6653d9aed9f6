#pragma once

#include "feeding/items/belongings.h"
#include "feeding/items/item_use_popup.h"
#include "feeding/scene/feed_part.h"
#include "shop/purchase/purchase_item_popup.h"

// What a tap on an item does, in the belongings and in the quick list alike.
class ItemActions : public FeedPart {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ItemUseConfirmPopupController, itemUseConfirmPopupController)
    SCENE_REF(PurchaseItemPopupController, purchaseItemPopupController)

public:
    // The food and drink that the owner has, in the server's order. None while it isn't known.
    std::optional<QList<UserItemContent>> foodOwned(int needNum) const;

    // If it can't go into the dish now, the owner is told why.
    Task<bool> mayUse(UserItemContent content);
    // The card that goes with it, empty for other food. None when the owner thought better of it.
    Task<std::optional<QString>> confirm(UserItemContent content);
    // True when it lies in the dish.
    Task<bool> give(UserItemContent content, QString cardId, bool forFriend);
    // The dish follows at once, and doesn't wait for the live message.
    Task<bool> putIntoDish(Belongings::Item item, Belongings::Serving serving);
    // The owner waits to hear whether the food has come into the dish.
    bool isGiving() const { return m_isGiving; }

    Q_INVOKABLE void OpenPurchasePopup();
    Q_INVOKABLE void ProcUserItemPurchase(const UserItemContent &content);
    // After any attempt to buy, here or in the shop: coins and lists are read again.
    TaskHandle ItemPurchaseCallback(bool isBought) { return run(ItemPurchaseCallbackCoroutine(isBought)); }

protected:
    void start() override;

private:
    Task<> purchase(UserItemContent::Product offer);
    Task<> ItemPurchaseCallbackCoroutine(bool isBought);

    TaskHandle m_purchase;
    bool m_isGiving = false;
};
