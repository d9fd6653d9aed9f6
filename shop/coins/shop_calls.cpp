#include "shop/coins/shop_calls.h"

#include "core/analytics/action_log_controller.h"
#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "ui/popups/dialog_managers.h"

namespace Shop {

Coins Coins::of(const std::optional<ShopBalance> &balance)
{
    return balance ? Coins{balance->currency.value_or(0), balance->freeCurrency.value_or(0)} : Coins();
}

QString ownerId()
{
    return GlobalParams::GetInstance().cuid();
}

QString countText(std::optional<int> count)
{
    return count ? QString::number(*count) : QString();
}

Task<ApiProc> sendPurchase(QString productId, int count, Coins coins, Transaction *transaction)
{
    const ApiProc proc = co_await sendWithLoadingIcon(quorAPIRequest_PurchasePostUsersItemProductId(
        ownerId(), productId, count, coins.paid, coins.free, 0, transaction->id, transaction->timestamp));
    if (const auto answer = proc->read<ItemPurchase>(); answer && !answer->transactionId.isEmpty())
        *transaction = {answer->transactionId, answer->timestamp.value_or(0)};
    co_return proc;
}

Task<std::optional<ItemPurchase>> buyItem(QString productId, int count, Coins coins, Transaction *transaction)
{
    co_return co_await readOrExplain<ItemPurchase>(co_await sendPurchase(productId, count, coins, transaction));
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
