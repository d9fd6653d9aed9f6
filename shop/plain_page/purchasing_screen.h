#pragma once

#include "shop/coins/shop_calls.h"
#include "shop/store/iap_store_listener.h"

// The whole shop on one plain page, with fewer checks than the shop popup. No screen leads here.
class quor_1064_purchasing_SM : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1064PurchasingSM)
    VIEW_STATE(QString, paidText, {})
    VIEW_STATE(QString, freeText, {})
    // Rows with a `name` and a `detail`; products also have `amount` and `priceType`, owned items an `amount`.
    VIEW_STATE(QVariantList, packRows, {})
    VIEW_STATE(QVariantList, productRows, {})
    VIEW_STATE(QVariantList, itemRows, {})

public:
    Q_INVOKABLE void Setup();
    Q_INVOKABLE void buyPack(int row) { IAPStoreListener::Instance().Purchase(m_packs.value(row).productId); }
    Q_INVOKABLE void buyProduct(int row) { run(buy(m_products.value(row))); }
    Q_INVOKABLE void useItem(int row) { run(use(m_items.value(row))); }

protected:
    void start() override;

private:
    using Item = quorAPIResponse_PurchaseGetUsersItems::Item;

    Task<> readAll();
    Task<ApiProc> readBalance();
    Task<> readPacks();
    Task<> readProducts();
    Task<> readItems();
    void showBalance(const std::optional<ShopBalance> &balance);
    Task<> postReceipt(IAPStoreListener::Product product);
    Task<> buy(Shop::ItemProduct product);
    Task<> use(Item item);

    TaskHandle m_setup;
    std::optional<ShopBalance> m_balance;
    QList<Shop::CoinPack> m_packs;
    QList<Shop::ItemProduct> m_products;
    QList<Item> m_items;
    Shop::Transaction m_purchases, m_uses;
};
