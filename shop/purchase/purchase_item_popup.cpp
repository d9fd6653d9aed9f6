#include "shop/purchase/purchase_item_popup.h"

#include "core/analytics/action_log_controller.h"
#include "core/texts/text_manager.h"
#include "server/shop/feed_utility.h"
#include "server/shop/purchase_utility.h"
#include "ui/popups/scene_popup.h"

using namespace PurchaseFeedDefine;

void PurchaseItemPopupController::Setup(const FeedUtility::ProductList &dataList, const Product &product,
                                        int buyNumInit, int currency, int currencyFree,
                                        std::function<void(int)> onYesCallback, Callback onNotEnoughCoinCallback,
                                        Callback onNoCallback)
{
    m_product = product;
    m_buyNum = buyNumInit;
    m_currency = currency;
    m_currencyFree = currencyFree;
    m_onYes = std::move(onYesCallback);
    m_onNotEnoughCoin = std::move(onNotEnoughCoinCallback);
    m_onNo = std::move(onNoCallback);

    name = FeedUtility::GetProductNameRemovedNewLine(product.name);
    description = product.detail;
    icon = iconOf(dataList, product);
    priceText = QString::number(qint64(product.price) * m_buyNum);
    priceType = product.priceType;
    countText = textOf(eStringID::QUOR_STR_VAL_SHOP_NUMER).replace("[NUMBER]", QString::number(m_buyNum));
    showCoins(currency, currencyFree);
}

Task<PurchaseItemPopupController::Answer> PurchaseItemPopupController::Ask(FeedUtility::ProductList dataList,
                                                                           Product product, int buyNum, int currency,
                                                                           int currencyFree)
{
    const auto answer = std::make_shared<Answer>(Answer::No);
    const auto onYes = [=, this](int) {
        *answer = Answer::Yes;
        Hide();
    };
    const auto onNotEnoughCoin = [=, this] {
        *answer = Answer::NotEnoughCoins;
        HideImmediately();
    };
    Setup(dataList, product, buyNum, currency, currencyFree, onYes, onNotEnoughCoin);
    Show();
    co_await untilClosed(this);
    co_return *answer;
}

bool PurchaseItemPopupController::IsEnoughCoin() const
{
    return Util::PurchaseUtility::IsEnoughCoin(m_currency, m_currencyFree, PriceType(m_product.priceType),
                                               m_product.price);
}

QImage PurchaseItemPopupController::iconOf(const FeedUtility::ProductList &dataList, const Product &product)
{
    return FeedUtility::GetItemProductIcon(GetItemServerDirctory(ItemType(product.category)), dataList, product.id);
}

// The callbacks are copied first: each may set the popup up anew.
void PurchaseItemPopupController::OnYesCallback()
{
    ActionLogController::Instance().LogScreenView("1004/905/206");
    if (!IsEnoughCoin()) {
        if (const auto callback = m_onNotEnoughCoin)
            callback();
    } else if (const auto callback = m_onYes) {
        callback(m_buyNum);
    }
}

void PurchaseItemPopupController::OnCancel()
{
    ActionLogController::Instance().LogScreenView("1004/905/207");
    if (const auto callback = m_onNo)
        callback();
    Hide();
}

void PurchaseCurrencyPopupController::Setup(const FeedUtility::CurrencyList &dataList, const Product &product,
                                            const QString &priceString, int currency, int currencyFree,
                                            std::function<void(const Product &)> onYesCallback)
{
    name = product.name;
    description = product.detail;
    icon = FeedUtility::GetCurrencyProductIcon(dataList, product.productId);
    priceText = priceString;
    showCoins(currency, currencyFree);
    m_PopupManager->Setup(onYesCallback ? Callback(std::bind(onYesCallback, product)) : Callback(), {});
}

#include "moc_purchase_item_popup.cpp"
