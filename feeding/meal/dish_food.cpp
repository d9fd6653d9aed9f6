/*
 * Decides which food model goes with an item and puts it into the dish. The choice is kept per
 * item in the screen's dictSelectedFeedBaseData: a draw from the catalogue fills it, and PutFeed
 * may overwrite it with the food of a message card or with the variant that the record's feedOpt
 * names. PutFeed settles that entry before it asks for the model, and afterwards has the card made
 * for the new food. The options written for a new meal carry either a card's id or the drawn
 * model.
 */
#include "feeding/meal/dish_food.h"

#include "feeding/meal/dish_states.h"
#include "feeding/scene/feed_mode_manager.h"

using namespace PurchaseFeedDefine;

// While the catalogue hasn't been loaded, earlier draws stay as they are.
void DishFood::CreateSelectedFeedDataDict(const QString &itemId)
{
    const FeedUtility::FeedList &list = screen->catalogue->FeedDataList;
    if (!list)
        return;
    for (const OZLEFeedData &item : list->data) {
        // An empty id lets all items through, so each gets a new draw.
        if (!itemId.isEmpty() && item.itemId != itemId)
            continue;
        // An item without variants may still hold the food of the last meal's card.
        if (item.limitedDatas.isEmpty())
            screen->dictSelectedFeedBaseData.remove(item.itemId);
        else
            screen->dictSelectedFeedBaseData.insert(item.itemId, *FeedUtility::GetItemData(list, item.itemId, true));
    }
}

std::optional<DishFood::FeedOpt> DishFood::CreateFeedOptEatRandom(const QString &itemId, const QString &messageCardId,
                                                                  EatType eatType) const
{
    // A card outranks the draw and needs no catalogue entry, so the item isn't even looked up.
    if (!messageCardId.isEmpty())
        return FeedOpt{.eatType = eatType, .resumeMessageCardId = messageCardId};
    const FeedUtility::FeedList &list = screen->catalogue->FeedDataList;
    const OZLEFeedData *item = list ? list->find(itemId) : nullptr;
    if (!item)
        return std::nullopt;
    FeedOpt options{.eatType = eatType};
    // Only these two types record the drawn model. For HistoryRandom with package "a" and model
    // "b", eatRandom becomes {HistoryRandom, "a", "b"}, which PutFeedOptIntoDict can read back.
    if (item->limitedDataType == OZLELimitedDataType::ARRandom
        || item->limitedDataType == OZLELimitedDataType::HistoryRandom) {
        const OZLEFeedAssetInfo model = screen->baseDataOf(itemId)->modelAssetInfo;
        options.eatRandom = {item->limitedDataType, model.assetBundleName, model.assetName};
    }
    return options;
}

void DishFood::PutFeed(const QString &itemTypeId)
{
    // The record can ask for the same food again, as when OCCUPIED turns into TARGETED, and that
    // must not lay a second one on top.
    DogBowlController &dish = *screen->dogBowlController;
    if (dish.IsPutFeed())
        return;
    // The card that the screen knows of goes first. The options are read only when it gave no
    // food.
    const bool withCard =
        SetMessageCardFoodFromCardId(itemTypeId, screen->givenCardId()) || PutFeedOptIntoDict(itemTypeId);
    // The popup for a missing model takes the food back, so it is raised only for a card's food
    // and only when the dish had none in the state before.
    if (const Prefab model = FeedUtility::GetItemModelObject(screen->baseDataOf(itemTypeId)))
        dish.PutFeed(model, screen->startDateTime, screen->cakeRandomSeed);
    else if (withCard && !FeedState::hasFood(screen->preDishState))
        screen->states->run(screen->states->ShowErrorPopupCoroutine(DishStates::ErrorType::MSG_SELECT_NO_FOOD));

    // This resets the flag that would otherwise keep the last call here from making a card.
    ClearMessageCard();
    // The options tell of a card before the shop does, and the food must not swing round when that news comes.
    const auto options = FeedOpt::read(screen->dishDataResponse->feedOpt);
    if (options && !options->resumeMessageCardId.isEmpty())
        turnForCard();
    UpdatePreferenceMessageCard();
}

void DishFood::turnForCard()
{
    // The angle is set, not added: a second call leaves the food at 180 degrees instead of turning
    // it back to 360.
    if (Transform3D *food = Transform3D::of(screen->dogBowlController->GetPutFeedObj()))
        food->setLocalEulerAngles({0, 180, 0});
}

// True when it gave the item the food of a card.
bool DishFood::PutFeedOptIntoDict(const QString &itemId)
{
    const QString &text = screen->dishDataResponse->feedOpt;
    if (text.isEmpty())
        return false;
    const auto options = FeedOpt::read(text);
    // Options that can't be read drop the item's entry, whereas empty ones above leave it alone.
    if (!options) {
        screen->dictSelectedFeedBaseData.remove(itemId);
        return false;
    }
    if (!options->eatRandom)
        return SetMessageCardFoodFromCardId(itemId, options->resumeMessageCardId);

    // Without a package, the name would be looked for among the app's own resources.
    const auto &[type, folder, model] = *options->eatRandom;
    if (type == OZLELimitedDataType::HistoryRandom && !folder.isEmpty()) {
        // Only the models come from the options. Icon and clips are the catalogue's, or empty for
        // an unknown item.
        const auto usual =
            FeedUtility::GetItemData(screen->catalogue->FeedDataList, itemId).value_or(OZLEFeedBaseData());
        // The AR model has the same name with "AR" behind it: "cake" goes with "cakeAR".
        screen->dictSelectedFeedBaseData.insert(
            itemId, {{folder, model}, {folder, model + "AR"}, usual.iconSpriteAssetInfo, usual.clipsInfo});
    }
    // Also after an insert, since a variant is no card's food and mustn't lead to the popup in
    // PutFeed.
    return false;
}

bool DishFood::SetMessageCardFoodFromCardId(const QString &itemId, const QString &cardId)
{
    const auto *card = cardId.isEmpty() ? nullptr : screen->m_messageCardDataManager->GetMessageCard(cardId);
    if (!card)
        return false;
    const MessageCardList::MessageCardFeedData &food = card->messageFeedData;
    const FeedUtility::BaseData usual = FeedUtility::GetItemData(screen->catalogue->FeedDataList, itemId);
    // A card's food needs its package and both model names. If one is missing, the entry goes, so
    // that no earlier choice is left in it.
    if (!usual || food.assetBundleName.isEmpty() || food.assetName.isEmpty() || food.arAssetName.isEmpty()) {
        screen->dictSelectedFeedBaseData.remove(itemId);
        return false;
    }
    screen->dictSelectedFeedBaseData.insert(itemId, {{food.assetBundleName, food.assetName},
                                                     {food.assetBundleName, food.arAssetName},
                                                     usual->iconSpriteAssetInfo,
                                                     usual->clipsInfo});
    return true;
}

void DishFood::ClearFeed()
{
    // Effects that are playing aren't touched here and end by their own time.
    screen->dogBowlController->ClearFeed();
    ClearFeedItem2D();
    ClearMessageCard();
}

void DishFood::SetActiveDogBowlType(ItemType itemType)
{
    using enum DogBowlController::DogBowType;
    screen->dogBowlController->SetDogBowlType(itemType == ItemType::Drink ? Water : Feed, false);
}

#include "moc_dish_food.cpp"
