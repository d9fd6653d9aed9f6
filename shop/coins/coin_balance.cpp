/*
 * Keeps the last balance that was read and the text made from it. An update drops the old balance
 * before it waits, so a failed read leaves none. Storing a result rebuilds the text and emits
 * updated, while clearing does neither.
 */
#include "shop/coins/coin_balance.h"

#include "ui/errors/tell_error.h"

Task<bool> CoinBalance::UpdateCurrencyCoroutine(bool isUseCache, bool isShowLoadingIcon, bool isShowUpdateErrorDialog)
{
    if (isUseCache && UserCurrencyResponse)
        co_return true;
    ClearUserCurrencyResponse();
    // After a trade, the general words for a failure would sound as if it were that of the trade.
    const auto balance =
        co_await (isShowUpdateErrorDialog
                      ? Shop::lookAtBalance()
                      : Shop::ask(quorAPIRequest_PurchaseGetUsersCurrency(Shop::ownerId()), isShowLoadingIcon));
    set(balance);
    // The quiet read gives no reason for a failure, so it is told here; the other branch has
    // explained its own already.
    if (!balance && isShowUpdateErrorDialog)
        co_await tellError(eStringID::QUOR_STR_ERR_FOOD_CONNECT_ERR);
    co_return balance.has_value();
}

void CoinBalance::ClearUserCurrencyResponse()
{
    UserCurrencyResponse.reset();
    isNeedUpdateCurrencyHistory = true;
}

void CoinBalance::SetUserCurrencyResponseOnlyCurrencyInfo(int currency, int currencyFree)
{
    isNeedUpdateCurrencyHistory = true;
    if (!UserCurrencyResponse)
        return;
    // The rest of the held answer stays as it was, which is why the history is marked as outdated
    // above.
    UserCurrencyResponse->currency = ShopBalance{currency, currencyFree};
    UpdateAllCoin();
}

void CoinBalance::set(const std::optional<Shop::Balance> &balance)
{
    UserCurrencyResponse = balance;
    isNeedUpdateCurrencyHistory = !balance;
    UpdateAllCoin();
}

Shop::Coins CoinBalance::coins() const
{
    return UserCurrencyResponse ? Shop::Coins::of(UserCurrencyResponse->currency) : Shop::Coins();
}

void CoinBalance::UpdateAllCoin()
{
    // This paid count is a marker and no amount, so it must not reach the total.
    constexpr int tutorialsCount = -1;
    coinText = !UserCurrencyResponse            ? QString()
               : coins().paid == tutorialsCount ? "-"
                                                : QString::number(coins().total());
    emit updated();
}

#include "moc_coin_balance.cpp"
