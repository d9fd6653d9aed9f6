/*
 * Offers to buy more of the basic food when the stock has fallen to the level the owner set. A
 * check runs as one chain of awaited steps: the settings, the stock, the product, the owner's
 * consent and the purchase. A step that has nothing to go on with ends the chain, in most cases
 * after telling the owner of a failure. The menus, balance and belongings are those of the
 * surrounding screen, so what is fetched here shows there too.
 */
#include "feeding/top_up/auto_charge_feed.h"

#include "core/prefs/player_pref_manager.h"
#include "core/texts/text_manager.h"
#include "feeding/menu/item_actions.h"
#include "feeding/quick/item_shortcut.h"
#include "feeding/scene/feed_mode_manager.h"
#include "server/queue/api_controller.h"
#include "server/shop/purchase_utility.h"
#include "ui/popups/dialog_managers.h"

using namespace PurchaseFeedDefine;

namespace {

constexpr auto basicFoodProduct = "ITEMPROD_01001000001";

} // namespace

TaskHandle AutoChargeFeedController::AutoChargeFeed()
{
    // A check still under way is dropped, so two never ask at the same time.
    m_check.stop();
    return m_check = run(check());
}

Task<> AutoChargeFeedController::check()
{
    // Holds the check back while the owner is at another page, before the settings are fetched.
    co_await screen->untilRoomIsInSight();
    const ApiProc proc = co_await sendWithLoadingIcon(quorAPIRequest_PurchaseGetUsersChargeSettings(Shop::ownerId()));
    const auto answer = proc->read<ChargeSettings::UserBody>();
    if (!answer) {
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
        co_return co_await tellChargeError();
    }
    const auto settings =
        answer->user && answer->user->settings ? answer->user->settings->feedAutoCharge : std::nullopt;
    // The stock is fetched only when the setting is on. Only the value 1 counts as on.
    if (!settings || settings->isEnabled != 1 || !co_await isRunningLow(*settings))
        co_return;

    using Request = quorAPIRequest_PurchaseGetItemProducts;
    const auto list = co_await Shop::ask(Request(Shop::ownerId(), {ItemProductType::Food}, Request::SORT::priority,
                                                 Request::ORDER::asc, Request::FILTER_TYPE::all));
    if (!list)
        co_return co_await tellChargeError();
    const auto product = std::ranges::find(list->products, basicFoodProduct, &Shop::ItemProduct::id);
    const int count = settings->purchaseNumber.value_or(0);
    // A product missing from the list ends the check without a message.
    if (product != list->products.end() && co_await getsConsent(*product, count))
        co_await buy(*product, count);
}

// An owner who has none at all has no entry, and gets no offer.
Task<bool> AutoChargeFeedController::isRunningLow(ChargeSettings::FeedAutoCharge settings)
{
    // Goes past the cache, as the meal just given may have changed the stock.
    if (!co_await screen->belongings->UpdateUserItemCoroutine({.isUseCache = false, .isShowLoadingIcon = true})) {
        co_await tellChargeError();
        co_return false;
    }
    const auto stock = screen->belongings->find(ITEM_ID_KARIKARI);
    // With 8 pieces left, a trigger of 8 brings the offer and one of 7 doesn't. Without a trigger
    // there is none.
    co_return (stock && settings.triggerNumber && stock->num <= *settings.triggerNumber);
}

// True means buy. An owner who has agreed to unasked purchases sees no question, and the balance
// alone decides. Otherwise the popup's answer counts.
Task<bool> AutoChargeFeedController::getsConsent(Shop::ItemProduct product, int count)
{
    using enum PurchaseItemPopupController::Answer;
    const bool buysUnasked = PlayerPref_Manager::GetBool("AutoChargeApplyCheck", false);
    do {
        // Fetched anew in each round, because the owner may have bought coins since the last one.
        if (!co_await screen->balance->UpdateCurrencyCoroutine(true, true, false))
            co_return false;
        const auto [paid, free] = screen->balance->coins();
        // Compares the price of one piece, not of the whole count. For a larger count the server
        // has the last word.
        auto answer = Util::PurchaseUtility::IsEnoughCoin(paid, free, PriceType(product.priceType), product.price)
                          ? Yes
                          : NotEnoughCoins;
        if (!buysUnasked)
            answer = co_await confirmPopup->Ask(screen->catalogue->PurchaseDataList, product, count, paid, free);
        // Yes, a refusal and a declined coin shop all end here, and only Yes gives true.
        if (answer != NotEnoughCoins || !co_await Shop::offerCoinShop(false))
            co_return answer == Yes;

        // Makes way for the coin shop, which opens next. An owner who is asked each time gets
        // false right after that; with unasked purchases the loop waits for the shop to close and
        // tries again.
        screen->userItemListShortcutController->CloseUserItemListShortcut();
        screen->shop->OpenPurchasePopupCurrencyOnly();
        // Offered again at once, the question would cover the coin shop each time.
        co_await until([&] { return !buysUnasked || !screen->shop->purchasePopupController->IsOpen(); });
    } while (buysUnasked);
    co_return false;
}

Task<> AutoChargeFeedController::buy(Shop::ItemProduct product, int count)
{
    // The purchase needs the transaction id and timestamp from this list, so without it nothing is
    // bought.
    if (!co_await screen->belongings->UpdateUserItemCoroutine({.isShowLoadingIcon = true}))
        co_return;
    const auto &owned = *screen->belongings->UserItemListResponse;
    Shop::Transaction transaction{owned.itemPurchasesTransactionId, owned.timestamp};
    // Read before the purchase, so the result popup can show the coins as they were.
    const Shop::Coins before = screen->balance->coins();
    const bool isBought = (co_await Shop::buyItem(product, count, before, &transaction)).has_value();
    if (isBought)
        co_await resultPopup->Ask(screen->catalogue->PurchaseDataList, product, count, before.paid, before.free);
    // Runs after a failed purchase too, which it learns of from the flag.
    co_await screen->actions->ItemPurchaseCallback(isBought);
}

Task<> AutoChargeFeedController::tellChargeError()
{
    co_await SimplePopupNormalManager::Instance().Tell(
        {.descCenter = textOf(eStringID::QUOR_STR_ERR_SHOP_AUTO_CHARGE_FOOD)});
}

#include "moc_auto_charge_feed.cpp"
