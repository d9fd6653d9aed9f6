#pragma once

#include "feeding/items/card_chooser.h"
#include "feeding/items/user_item_content.h"

// Shows an item before it goes into the dish. A message food also needs a card chosen.
class ItemUseConfirmPopupController : public PopupController {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ItemUseMsgCardSelectPopupController, chooser)
    VIEW_STATE(QString, title, {})
    VIEW_STATE(QString, description, {})
    VIEW_STATE(QImage, icon, {})
    VIEW_STATE(bool, canBuyMore, false)
    VIEW_STATE(bool, isEnableUseItem, false)
    VIEW_STATE(bool, needsCard, false)

public:
    enum class Choice { Cancel, Use, BuyMore };
    struct Answer {
        Choice choice = Choice::Cancel;
        QString cardId;
    };

    // Ends when the popup has closed.
    Task<Answer> Ask(UserItemContent content, const MessageCardDataManager *cards);
    Q_INVOKABLE void OnItemPurchase();

private:
    bool m_wantsMore = false;
};
