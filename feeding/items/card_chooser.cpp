/*
 * Offers the message cards for a food and remembers which card a food was given. Setup fills the
 * titles for the view and the ids in the same order, so an index from the view finds its card.
 * Choosing closes the popup and stores nothing; that takes a call of SaveMsgCardSelectedDate.
 */
#include "feeding/items/card_chooser.h"

#include "core/prefs/player_pref_manager.h"
#include "shop/cards/message_card_data_manager.h"

namespace {

constexpr auto selectedCardsKey = "FeedMsgCardSelected";

} // namespace

using Chooser = ItemUseMsgCardSelectPopupController;

Chooser::MsgCardSelectedData Chooser::LoadMsgCardSelectedDate()
{
    return PlayerPref_Manager::GetObjectAsJson<MsgCardSelectedData>(selectedCardsKey);
}

void Chooser::SaveMsgCardSelectedDate(const QString &foodId, const QString &cardId)
{
    MsgCardSelectedData stored = LoadMsgCardSelectedDate();
    const auto entry = std::ranges::find(stored.foods, foodId, &MsgCardSelectedData::Food::foodId);
    // Replacing the entry keeps one card per food.
    if (entry != stored.foods.end())
        entry->cardId = cardId;
    else
        stored.foods.append({foodId, cardId});
    PlayerPref_Manager::SetObjectAsJson(selectedCardsKey, stored);
    PlayerPref_Manager::Save();
}

void Chooser::Setup(const MessageCardDataManager &manager, const QString &itemId)
{
    QStringList offered;
    m_cardIds.clear();
    for (const MessageCardDataManager::Card *card : manager.cardsInDate()) {
        if (manager.IsLoadedMessageCardAsset(card->cardId)) {
            m_cardIds.append(card->cardId);
            offered.append(manager.GetMessageCardTitle(card));
        }
    }
    // Stays at -1 if the food has no stored card, or if that card is no longer offered.
    checkedIndex = -1;
    titles = offered;
    for (const auto &[foodId, cardId] : LoadMsgCardSelectedDate().foods) {
        if (foodId == itemId)
            checkedIndex = int(m_cardIds.indexOf(cardId));
    }
}

void Chooser::choose(int index)
{
    // Set before the popup closes, so that whoever waits for it reads the new choice.
    checkedIndex = index;
    m_PopupManager->OnClickYesButton();
}

#include "moc_card_chooser.cpp"
