/*
 * Shows the owner's coins, paid and free, with a row for each lot of free coins and the day it
 * runs out. Setup keeps the two callbacks and passes the balance on to SetCoinInfo. Buying goes to
 * the first callback, while restoring hands the second to the purchase popup.
 */
#include "shop/popup/coin_info_popup.h"

#include "core/analytics/action_log_controller.h"
#include "core/texts/text_manager.h"
#include "core/time/date_utility.h"

namespace {

QString periodText(const QString &expireYmd)
{
    const auto expiry = Util::DateUtility::Parse(expireYmd);
    // A lot without a readable date still gets its row, with a general caption in place of the
    // day.
    if (!expiry) {
        Log::debug("[CoinInfoContent] Not a date: " + expireYmd);
        return textOf(eStringID::QUOR_STR_VAL_WALLET_MONEY_FREE);
    }
    return textOf(eStringID::QUOR_STR_VAL_WALLET_MONEY_EXP_DATE)
        .replace("[DATE]", Util::DateUtility::ToYYYYMMDD(expiry->toLocalTime()));
}

} // namespace

void CoinInfoPopupController::Setup(const std::optional<Shop::Balance> &balance, bool isDispAddButton,
                                    Callback onClickPurchse,
                                    PurchasePopupController::CoinCallback onPurchaseCoinResultCallback)
{
    m_onClickPurchse = std::move(onClickPurchse);
    m_onPurchaseCoinResultCallback = std::move(onPurchaseCoinResultCallback);
    hasAddButton = isDispAddButton;
    SetCoinInfo(balance);
}

void CoinInfoPopupController::SetCoinInfo(const std::optional<Shop::Balance> &balance)
{
    lots = {};
    // Only a balance that arrived can say that there are no lots. Without one the popup makes no
    // such claim.
    saysNoLots = balance && balance->freeCurrencyInfo.isEmpty();
    if (!balance)
        return;

    const auto [paid, free] = balance->currency.value_or(ShopBalance());
    // The total stays blank unless both counts are known. Widening before the addition keeps two
    // large counts from overflowing an int.
    totalCoinText = paid && free ? QString::number(qint64(*paid) + *free) : QString();
    coinText = Shop::countText(paid);
    freeCoinText = Shop::countText(free);
    QVariantList rows;
    for (const auto &lot : balance->freeCurrencyInfo)
        rows.append(QVariantMap{{"period", periodText(lot.expireYmd)}, {"coins", Shop::countText(lot.freeCurrency)}});
    lots = rows;
}

void CoinInfoPopupController::SetCoinInfoEmpty()
{
    // Without a balance SetCoinInfo returns before it touches the coin texts, so they are cleared
    // here.
    SetCoinInfo(std::nullopt);
    totalCoinText = {};
    coinText = {};
    freeCoinText = {};
}

void CoinInfoPopupController::OnClickPurchase()
{
    ActionLogController::Instance().LogScreenView("1004/905/210");
    if (m_onClickPurchse)
        m_onClickPurchse();
}

void CoinInfoPopupController::RestorePruchase()
{
    ActionLogController::Instance().LogScreenView("1004/905/211");
    purchasePopupController->SetupIAPCheckOnly(m_onPurchaseCoinResultCallback);
}

#include "moc_coin_info_popup.cpp"
