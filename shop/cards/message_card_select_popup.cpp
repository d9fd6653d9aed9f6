/*
 * Keeps the cards in the same order as the rows of titles, so that the checked row's number is
 * also the index of the card handed back. Code that adds to one list has to add to the other.
 */
#include "shop/cards/message_card_select_popup.h"

namespace {

constexpr int backKeyId = 1071018;

} // namespace

void MessageCardSelectPopupController::Setup(const MessageCardDataManager &manager)
{
    for (const Card *card : manager.cardsInDate())
        AddMessageCard(*card);
    Reset();
}

void MessageCardSelectPopupController::AddMessageCard(const Card &card)
{
    m_cards.append(card);
    titles = *titles + QStringList{MessageCardDataManager::GetMessageCardTitle(&card)};
}

void MessageCardSelectPopupController::Clear()
{
    m_cards.clear();
    titles = {};
    Reset();
}

std::optional<MessageCardDataManager::Card> MessageCardSelectPopupController::GetSelectedMessageCard() const
{
    return checkedIndex >= 0 ? std::optional(m_cards[checkedIndex]) : std::nullopt;
}

Task<std::optional<MessageCardDataManager::Card>> MessageCardSelectPopupController::SelectMessageCard()
{
    Reset();
    // With the check cleared, the lookup below gives none.
    if (!co_await m_PopupManager->Ask(backKeyId))
        checkedIndex = -1;
    co_return GetSelectedMessageCard();
}

#include "moc_message_card_select_popup.cpp"
