#pragma once

#include "shop/cards/message_card_data_manager.h"
#include "ui/popups/simple_popup.h"

// Asks for one of the cards that are in date, whatever the food. See MessageCardSelectPopup.qml.
class MessageCardSelectPopupController : public PopupController {
    Q_OBJECT
    QML_ELEMENT
    VIEW_STATE(QStringList, titles, {})
    VIEW_STATE(int, checkedIndex, -1)

public:
    using Card = MessageCardDataManager::Card;

    // Adds to the rows that are there.
    void Setup(const MessageCardDataManager &manager);
    void AddMessageCard(const Card &card);
    void Clear();
    // Checks the first card.
    void Reset() { SetCheck(0); }
    Q_INVOKABLE void SetCheck(int index) { checkedIndex = index < m_cards.size() ? index : -1; }
    std::optional<Card> GetSelectedMessageCard() const;

    // Ends when the popup has closed. None when the owner cancelled.
    Task<std::optional<Card>> SelectMessageCard();

private:
    QList<Card> m_cards;
};
