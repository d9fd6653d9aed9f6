/*
 * Carries out what the owner chooses to do with an item: check it, confirm it, put it into the
 * dish or buy more of it. For use, callers go through mayUse, confirm and give, and give ends in
 * putIntoDish except in the friend tutorial. A purchase first renews coins and items, because the
 * order quotes both, then asks the owner and sends it. Purchases made here and in the shop meet in
 * ItemPurchaseCallback, which renews the balance and whichever item lists are open.
 */
#include "feeding/menu/item_actions.h"

#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "feeding/meal/dish_food.h"
#include "feeding/meal/dish_watch.h"
#include "feeding/menu/feed_menu.h"
#include "feeding/quick/item_shortcut.h"
#include "feeding/scene/feed_controls.h"
#include "feeding/scene/feed_mode_manager.h"
#include "feeding/scene/feed_start.h"
#include "feeding/tutorial/tutorial_meal.h"
#include "shop/catalogue/feed_marks.h"
#include "ui/errors/tell_error.h"
#include "ui/popups/dialog_managers.h"

#include <QScopedValueRollback>

using enum eStringID;
using namespace PurchaseFeedDefine;

// Works on the response already held and fetches nothing, so callers update the belongings first
// if they need fresh ones.
std::optional<QList<UserItemContent>> ItemActions::foodOwned(int needNum) const
{
    const auto &response = screen->belongings->UserItemListResponse;
    if (!response || !response->itemList)
        return std::nullopt;
    QList<UserItemContent> contents;
    for (const Belongings::Item &item : *response->itemList) {
        // Relies on the order of the enum from Feed to Drink. A kind added between them would pass
        // here, yet show up in the menu only once its table of groups has an entry for it.
        if (ItemType(item.itemType) >= ItemType::Feed && ItemType(item.itemType) <= ItemType::Drink)
            contents.append({item, screen->baseDataOf(item.itemId), needNum});
    }
    return contents;
}

// Runs twice for one item, before the confirmation and again after it. The dish is checked first,
// then the hospital, then the item itself, and the first obstacle is the one the owner hears of.
Task<bool> ItemActions::mayUse(UserItemContent content)
{
    if (!screen->IsCanPutFeed()) {
        co_await SimplePopupSquareManager::Instance().Tell(
            {.desc = textOf(screen->isDrink() ? QUOR_STR_ERR_BAG_DRINK : QUOR_STR_ERR_BAG_FEED)});
        co_return false;
    }
    if (app().GetCurrentRobotInfo().hospitalized) {
        co_await tellError(QUOR_STR_GUD_FOOD_TOP_IN_HOSPITAL);
        co_return false;
    }
    // The check below consults the message cards, so for this food it has to wait until they have
    // arrived.
    if (content.data.itemSubType == int(ItemSubType::MessageFood))
        co_await screen->startUp->untilCardsHaveCome();
    if (FeedUtility::IsEnableUseItem(content.baseData, content.data, screen->m_messageCardDataManager))
        co_return true;
    co_await tellError(QUOR_STR_ERR_FOOD_TOP_NO_IMAGE);
    co_return false;
}

Task<std::optional<QString>> ItemActions::confirm(UserItemContent content)
{
    using enum ItemUseConfirmPopupController::Choice;
    // Both BuyMore and a refusal end in none, so the caller stops there; only Use can return a
    // card.
    const auto [choice, cardId] =
        co_await itemUseConfirmPopupController->Ask(content, screen->m_messageCardDataManager);
    if (choice == BuyMore && !screen->isFriendTutorial) // The pointing hand has no way out of the shop.
        screen->shop->OpenPurchasePopupItemOnly(textOf(QUOR_STR_LBL_SHOP_SCRN_NAME), {ItemProductType::Food}, {}, true);
    // The dish may have been filled while the owner thought about it.
    if (choice == Use && co_await mayUse(content))
        co_return cardId;
    co_return std::nullopt;
}

Task<bool> ItemActions::give(UserItemContent content, QString cardId, bool forFriend)
{
    ItemUseMsgCardSelectPopupController::SaveMsgCardSelectedDate(content.itemId(), cardId);
    // The tutorial sends no request: a prepared answer is set as the item put, and the caller sees
    // success.
    if (screen->isFriendTutorial) {
        screen->setPutItem(content.itemId(), quor_1072_friend_SM::GetTutorialPurchasePutUsersItemInfo());
        co_return true;
    }
    const auto options = screen->food->CreateFeedOptEatRandom(content.itemId(), cardId,
                                                              forFriend ? EatType::TogetherInviting : EatType::Alone);
    co_return co_await putIntoDish(
        content.data, {forFriend, AppSync::Friend::UseUserItemOption{cardId}, options ? options->text() : QString()});
}

Task<bool> ItemActions::putIntoDish(Belongings::Item item, Belongings::Serving serving)
{
    // Trusts the held state if it already shows food, and refreshes it only otherwise. As dish is
    // a reference, the last line sees the refreshed answer.
    const auto isInDish = [this]() -> Task<bool> {
        const auto &dish = screen->dishDataResponse;
        if (!dish || !FeedState::hasFood(FeedState::stateOf(*dish)))
            co_await screen->watch->RefreshDishdataCoroutine(true);
        co_return dish.has_value() && FeedState::hasFood(FeedState::stateOf(*dish));
    };
    // The rollback puts the flag back on each way out of the coroutine, so isGiving can't stay
    // true after a failure.
    const QScopedValueRollback giving(m_isGiving, true);
    screen->mealErrors = ErrorsToldOnce::begin();
    const ErrorsToldOnce::Cover cover(screen->mealErrors);
    if (const auto info = co_await screen->belongings->putIntoDish(item, serving, isInDish)) {
        if (!info->purchaseId.isEmpty())
            screen->setPutItem(item.itemId, *info);
        screen->watch->refresh(true);
        co_return true;
    }
    // The food is there and only the answer got lost, so nobody has told the robot yet.
    if (screen->nowDishState == FeedState::DishState::OCCUPIED)
        Belongings::callRobot();
    co_return false;
}

void ItemActions::start()
{
    // The shop reports its own purchases here, so they renew coins and lists just like those made
    // from a tile.
    screen->shop->itemPurchaseCallback = [this](const auto &bought) { ItemPurchaseCallback(bought.has_value()); };
}

void ItemActions::OpenPurchasePopup()
{
    using enum PurchasePopupController::DispType;
    screen->shop->OpenPurchasePopupWithDispType(textOf(QUOR_STR_BTN_FOOD_TOP_SHOP), {Currency, Item},
                                                {ItemProductType::Food, ItemProductType::Accessory});
}

void ItemActions::ProcUserItemPurchase(const UserItemContent &content)
{
    // Offers that aren't valid are ignored, as are further taps while a purchase is under way.
    if (content.offer().IsValid() && !m_purchase.isRunning())
        m_purchase = run(purchase(content.offer()));
}

Task<> ItemActions::purchase(UserItemContent::Product offer)
{
    using enum PurchaseItemPopupController::Answer;
    Belongings &belongings = *screen->belongings;
    // Both have to succeed. The order quotes the coins, and the transaction id and timestamp come
    // from the item response, which is read without a check below.
    if (!co_await screen->balance->UpdateCurrencyCoroutine(true, true, false)
        || !co_await belongings.UpdateUserItemCoroutine({.isShowLoadingIcon = true}))
        co_return;
    // Taken once, so the popup and the order work with the same amounts even if the balance
    // changes while the owner decides.
    const Shop::Coins coins = screen->balance->coins();
    Shop::Transaction transaction{belongings.UserItemListResponse->itemPurchasesTransactionId,
                                  belongings.UserItemListResponse->timestamp};
    const auto answer = co_await purchaseItemPopupController->Ask(screen->catalogue->PurchaseDataList, *offer.product,
                                                                  offer.buyNum, coins.paid, coins.free);
    if (answer == NotEnoughCoins && co_await Shop::offerCoinShop()) {
        // The quick list is closed before the coin shop opens. The purchase itself ends here, so
        // the owner has to tap the item again afterwards.
        screen->userItemListShortcutController->CloseUserItemListShortcut();
        screen->shop->OpenPurchasePopupCurrencyOnly();
    }
    if (answer != Yes)
        co_return;
    const bool isBought = (co_await Shop::buyItem(*offer.product, offer.buyNum, coins, &transaction)).has_value();
    if (isBought)
        co_await Shop::tellTraded();
    // Runs after a failed order too, since the held balance and items may no longer be right.
    co_await ItemPurchaseCallback(isBought);
}

Task<> ItemActions::ItemPurchaseCallbackCoroutine(bool isBought)
{
    // The counts in the held list predate the attempt, so they are dropped before anything below
    // reads them.
    screen->belongings->ClearUserItemListResponse();
    if (isBought)
        co_await screen->balance->UpdateCurrencyCoroutine(false, true, true);
    else if (phone().network() != Phone::Network::None) // Without one, no coins were spent.
        screen->balance->set(co_await Shop::lookAtBalance());
    if (FeedUtility::IsTutorial()) {
        // The items are loaded before the guidance is shown again, so that it can go by what was
        // just bought.
        co_await screen->belongings->UpdateUserItemCoroutine({.isShowLoadingIcon = true});
        screen->controls->ShowTutorial();
    }
    // UpdateContents also switches the tab, so calling it while the stamps are shown would pull
    // the owner away from them.
    if (screen->feedMenuController->IsOpen() && screen->feedMenuController->GetMenuType() == MenuType::ItemList)
        co_await screen->feedMenuController->UpdateContents(MenuType::ItemList);
    if (screen->userItemListShortcutController->IsOpen())
        co_await screen->userItemListShortcutController->UpdateUserItemContentList();
}

#include "moc_item_actions.cpp"
