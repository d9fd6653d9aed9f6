#pragma once

#include "server/shop/shop_answers.h"
#include "shop/catalogue/feed_icons.h"
#include "ui/popups/simple_popup.h"

// What the popups that show one product before it is bought have in common.
class ProductPopupController : public PopupController {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Use that for items or that for coins")
    VIEW_STATE(QString, name, {})
    VIEW_STATE(QString, description, {})
    VIEW_STATE(QImage, icon, {})
    VIEW_STATE(QString, priceText, {})
    VIEW_STATE(QString, coinsText, {})

public:
    void HideImmediately() { m_PopupManager->HideImmediately(); }

protected:
    void showCoins(int currency, int currencyFree)
    {
        coinsText = 'x' + QString::number(qint64(currency) + currencyFree);
    }
};

// Asks whether to trade coins for an item. See PurchaseItemPopup.qml.
class PurchaseItemPopupController : public ProductPopupController {
    Q_OBJECT
    QML_ELEMENT
    VIEW_STATE(QString, countText, {})
    VIEW_STATE(int, priceType, 0)

public:
    using Product = quorAPIResponse_PurchaseGetItemProducts::Product;
    enum class Answer { No, Yes, NotEnoughCoins };

    // Only No closes the popup by itself.
    void Setup(const FeedUtility::ProductList &dataList, const Product &product, int buyNumInit, int currency,
               int currencyFree, std::function<void(int buyNum)> onYesCallback = {},
               Callback onNotEnoughCoinCallback = {}, Callback onNoCallback = {});
    // Sets it up, shows it, and ends when it has closed after any answer.
    Task<Answer> Ask(FeedUtility::ProductList dataList, Product product, int buyNum, int currency, int currencyFree);

    // For one piece, however many are bought: the server has the last word.
    bool IsEnoughCoin() const;
    static QImage iconOf(const FeedUtility::ProductList &dataList, const Product &product);

    Q_INVOKABLE void OnYesCallback();
    Q_INVOKABLE void OnCancel();

private:
    Product m_product;
    int m_buyNum = 0;
    int m_currency = 0, m_currencyFree = 0;
    std::function<void(int)> m_onYes;
    Callback m_onNotEnoughCoin, m_onNo;
};

// The same question for a pack of coins, where a store has no sheet of its own.
class PurchaseCurrencyPopupController : public ProductPopupController {
    Q_OBJECT
    QML_ELEMENT

public:
    using Product = quorAPIResponse_PurchaseGetCurrencyProducts::Product;

    void Setup(const FeedUtility::CurrencyList &dataList, const Product &product, const QString &priceString,
               int currency, int currencyFree, std::function<void(const Product &)> onYesCallback);
    Q_INVOKABLE void OnYesCallback() { m_PopupManager->OnClickYesButton(); }
};
