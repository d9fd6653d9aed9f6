/*
 * Sends purchases and finds out how they ended. An answer with a status settles the matter;
 * without one, the balance is read again and compared with the coins that the caller held before.
 * buyItem builds on this and turns every failure into a popup, while the caller's transaction is
 * kept current for the next attempt.
 */
#include "shop/coins/shop_calls.h"

#include "core/analytics/action_log_controller.h"
#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "ui/errors/tell_error.h"
#include "ui/popups/dialog_managers.h"

namespace Shop {

Coins Coins::of(const std::optional<ShopBalance> &balance)
{
    return balance ? Coins{balance->currency.value_or(0), balance->freeCurrency.value_or(0)} : Coins();
}

QString ownerId()
{
    return app().cuid();
}

QString countText(std::optional<int> count)
{
    return count ? QString::number(*count) : QString();
}

Task<std::optional<Balance>> lookAtBalance()
{
    return lookAt(quorAPIRequest_PurchaseGetUsersCurrency(ownerId()));
}

Task<SentPurchase> sendPurchase(ItemProduct product, int count, Coins coins, Transaction *transaction)
{
    SentPurchase sent{co_await sendWithLoadingIcon(quorAPIRequest_PurchasePostUsersItemProductId(
        ownerId(), product.id, count, coins.paid, coins.free, 0, transaction->id, transaction->timestamp))};
    sent.answer = sent.proc->read<ItemPurchase>();
    // Done before any return, so that a refused purchase also leaves a usable transaction. An
    // answer without an id leaves the earlier pair untouched.
    if (sent.answer && !sent.answer->transactionId.isEmpty())
        *transaction = {sent.answer->transactionId, sent.answer->timestamp.value_or(0)};
    // After a network error the balance isn't asked for, and the purchase doesn't count as unsure.
    if (sent.proc->IsNetworkError() || (sent.answer && sent.answer->statusInfo))
        co_return sent;

    const auto balance = co_await lookAtBalance();
    if (!balance) {
        sent.mayHaveGoneThrough = true;
        co_return sent;
    }
    // With 500 coins before, 260 after and two items at 120, the 240 spent match the price and the
    // purchase counts as done. This holds only if `coins` is the balance from just before sending.
    // The test for 0 keeps a free item from passing as bought because nothing changed.
    const qint64 spent = coins.total() - Coins::of(balance->currency).total();
    if (spent != 0 && spent == qint64(product.price) * count) {
        sent.answer = ItemPurchase();
        sent.answer->statusInfo = {.isSuccess = 1, .code = ItemPurchase::Success};
        sent.answer->user = balance->currency;
    } else {
        // Coins may have come or gone elsewhere meanwhile, and a slow shop may still be at it.
        sent.mayHaveGoneThrough = spent != 0 || sent.proc->IsTimeout();
    }
    co_return sent;
}

Task<std::optional<ItemPurchase>> buyItem(ItemProduct product, int count, Coins coins, Transaction *transaction)
{
    const SentPurchase sent = co_await sendPurchase(product, count, coins, transaction);
    if (sent.answer && sent.answer->IsSuccess())
        co_return sent.answer;
    // A status brings the shop's own reason; without one there is only what the balance could
    // tell.
    if (sent.answer && sent.answer->statusInfo)
        co_await PurchaseStaticMessageManager::Instance().CheckAndShowErrorPopup(*sent.answer);
    else
        co_await tellLost(sent);
    co_return std::nullopt;
}

Task<> tellLost(SentPurchase purchase)
{
    // Doubt comes first, since it can go together with an answer that has no status, and the owner
    // should then not hear of a plain failure.
    if (purchase.mayHaveGoneThrough)
        co_await tellError(eStringID::QUOR_STR_ERR_SHOP_TRADE_UNSURE);
    else if (purchase.answer)
        co_await tellError(eStringID::QUOR_STR_ERR_FOOD_TOP_UNKNOWN_ERR);
    else
        co_await quorAPIController::ProcGeneralErrorDialog(purchase.proc);
}

Task<> tellTraded()
{
    co_await SimplePopupSquareManager::Instance().Tell(
        {.desc = textOf(eStringID::QUOR_STR_GUD_SHOP_INTRO_03), .isDone = true});
}

Task<bool> offerCoinShop(bool reportsAnswer)
{
    const bool wantsCoins =
        co_await SimplePopupSquareManager::Instance().Ask({.title = textOf(eStringID::QUOR_STR_ERR_SHOP_SWAP),
                                                           .desc = textOf(eStringID::QUOR_STR_ERR_SHOP_SWAP_NOTE),
                                                           .yesLabel = textOf(eStringID::QUOR_STR_BTN_SHOP_PURCHASE)});
    if (reportsAnswer)
        ActionLogController::Instance().LogScreenView(wantsCoins ? "1004/905/208" : "1004/905/209");
    co_return wantsCoins;
}

} // namespace Shop
