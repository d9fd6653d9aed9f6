#pragma once

#include "server/packages/release_scope.h"
#include "shop/popup/shop_list.h"
#include "shop/purchase/purchase_item_popup.h"
#include "shop/store/iap_store_listener.h"
#include "ui/lists/row_model.h"
#include "ui/loading/loading_icon.h"

// The shop: packs of coins for money (purchase_popup_coins.cpp), and goods for coins. See PurchasePopup.qml.
//
// A paid purchase stays pending in the store until the shop server has credited it. The app keeps no record of its
// own: whatever goes wrong in between, the store delivers it again when it is next started.
class PurchasePopupController : public Component {
    Q_OBJECT
    QML_ELEMENT
    // For the one that only settles pending purchases, unseen: no loading icon and no popup.
    SCENE_FIELD(bool, noPopupForCheckOnly, false)
    SCENE_OPTIONAL_REF(PurchaseItemPopupController, purchaseItemPopupController)
    SCENE_OPTIONAL_REF(SimplePopup_Manager, purchaseCationPopupManager)
    VIEW_STATE(bool, isShown, false)
    VIEW_STATE(QString, title, {})
    VIEW_STATE(QString, currencyText, {})
    // Each has a `kind` ("label", "item" or "pack") and a `name`; products also `detail` and `price`.
    VIEW_ROWS(rows)
    VIEW_STATE(QString, emptyMessage, {})
    VIEW_STATE(bool, hasFailed, false)
    VIEW_STATE(bool, hasDepartButton, false)
    VIEW_STATE(bool, hasLegalNotices, false)
    VIEW_STATE(bool, hasPulldowns, false)
    VIEW_STATE(QStringList, sortOptions, {})
    VIEW_STATE(QStringList, filterOptions, {})
    VIEW_STATE(int, sortType, ShopList::SORT_TYPE_DEFAULT)
    VIEW_STATE(int, filterType, ShopList::FILTER_ALL)
    // The packs' icons may come after their rows. Until then they have a default one.
    VIEW_STATE(bool, hasPackIcons, false)

public:
    enum class DispType { Currency, Item };
    using ItemProductType = PurchaseFeedDefine::ItemProductType;
    using DataLists = QMap<ItemProductType, OZLEPurchaseItemDataList>;
    using CoinCallback = std::function<void(bool isSuccess, int currency, int freeCurrency)>;
    using ItemCallback = std::function<void(const std::optional<Shop::ItemPurchase> &)>;

    struct Opening {
        QString title;
        QList<DispType> dispTypes;
        QList<ItemProductType> itemProdTypes;
        QStringList itemProdIds;                // When there are any, only these are listed.
        int filterType = ShopList::FILTER_NONE; // A row of the food's or the fashion's filter.
        DataLists dataListDict;
        std::function<void(const std::optional<Shop::Balance> &)> updateCurrencyResultCallback;
        bool enableDepartButton = false;
        CoinCallback purchaseCoinResultCallback;
        ItemCallback purchaseItemResultCallback;
        std::function<void()> closeCallback;
    };

    static constexpr double RETRY_TIME_MAX = 20;
    static constexpr double RETRY_WAIT = 1;

    void Open(Opening opening);
    // While it is open. The callbacks stay, and the way back leads to the floor that it was.
    void turnToCoinShop();
    // Receipts that are on their way go on, and a payment that comes late is credited all the same.
    void Close();
    bool IsOpen() const { return isShown; }
    const QList<DispType> &DispTypes() const { return m_opening.dispTypes; }
    const QList<ItemProductType> &ItemProdTypes() const { return m_opening.itemProdTypes; }
    void EnablePulldownButtons(bool enable) { hasPulldowns = enable; }
    // The sort, and the filter of that type if it has one.
    void EnablePulldownButtons(ItemProductType type);
    void SetCurrency(int currency, int currencyFree);
    void SetCurrencyEmpty();

    // Has the store deliver what is paid and not yet credited, without opening the shop.
    void SetupIAPCheckOnly(CoinCallback purchaseCoinResultCallback = {});

    Q_INVOKABLE QImage iconOf(int row) const;
    Q_INVOKABLE void OnClickPurchase(int row);
    Q_INVOKABLE void ReloadItemList(int index);
    Q_INVOKABLE void ChangeItemFilter(int index);
    Q_INVOKABLE void OnClickRetry() { restartSetup(); }
    Q_INVOKABLE void OnClickReturn();
    Q_INVOKABLE void OnClickDepart();
    Q_INVOKABLE void OpenCationPopup() { run(purchaseCationPopupManager->Ask()); }
    Q_INVOKABLE void OnClickCautionLeft();
    Q_INVOKABLE void OnClickCautionRight();

signals:
    // For the scene, which knows how far down the owner was.
    void leavesFloor();
    void isBackOnFloor();

protected:
    void removed() override { endPaymentWait(); }

private:
    using Product = IAPStoreListener::Product;
    using CoinPacks = std::optional<quorAPIResponse_PurchaseGetCurrencyProducts>;
    using Credit = quorAPIResponse_PurchasePostUsersAndroidReceipt;

    void restartSetup();
    Task<> Setup();
    // False when the coin shop was no detour.
    bool goBackToFloor();
    void UpdatePulldownList();
    void reportTransition(const QString &event) const;
    Task<bool> UpdateCurrencyCoroutine();
    void takeBalance(const std::optional<Shop::Balance> &balance);
    // None for an answer that doesn't tell.
    void showCoins(const std::optional<ShopBalance> &coins);
    Task<> LoadPurchaseCurrencyAssets();
    quorAPIRequest_PurchaseGetItemProducts itemProductsRequest() const;
    Task<> readItemProducts(bool isFiltered);
    Task<> rereadItemProducts();
    void takeItemProducts(const std::optional<quorAPIResponse_PurchaseGetItemProducts> &products, bool isFiltered);
    void CreatePurchaseContentList(bool isFiltered);
    QVariantMap viewOf(const ShopList::Row &row) const;
    FeedUtility::ProductList dataListOf(const Shop::ItemProduct &product) const;
    Task<> ProcPurchaseItemPurchaseCheck(Shop::ItemProduct product);

    void installStoreHandlers();
    Task<CoinPacks> PurchaseCurrencyCoroutine();
    Task<> InitializeIAPStoreListener(CoinPacks packs, bool needErrorPopup);
    Task<> ProcPurchaseCurrencyContent(QString productId);
    Task<bool> ProcPurchasePreCheckCoroutine(QString productId);
    void endPaymentWait();
    void OnPurchaseSuccess(const Product &product);
    void OnPurchaseFailed(const Product &product, IAPStoreListener::Failure reason);
    Task<> ProcPurchaseCurrencyToServerCoroutine(Product product);
    Task<ApiProc> postUntilAnswered(quorAPIRequest_PurchasePostUsersAndroidReceipt request);
    Task<> onCredited(Product product, std::optional<ShopBalance> balance);
    Task<> onRefused(Product product, Credit refusal);
    Task<> onUnanswered(Product product, qint64 status);
    // Whether the owner is to hear of it. She is counted as told from now on.
    bool claimTelling(const Product &product, int code);
    void closeIfPaidHere(const Product &product);

    Opening m_opening;
    std::optional<Opening> m_floorBefore; // While it is the coin shop in between.
    TaskHandle m_setup, m_packIcons;
    const ShopList::Filters *m_filters = &ShopList::FilterRec;
    std::optional<Shop::Coins> m_coins;
    Shop::Transaction m_transaction;
    CoinPacks m_resCurrencyProduct;
    std::optional<quorAPIResponse_PurchaseGetItemProducts> m_resItemProduct;
    QList<ShopList::Row> m_rows;
    bool m_purchaseItemEmpty = false;
    FeedUtility::CurrencyList m_currencyDataList;
    quorAssetBundles::ReleaseScopeList m_scopes;
    std::optional<LoadingGuard> m_paymentWait;
    QString m_packAtStore;  // What the owner is paying for.
    QString m_receiptOfNow; // Of what was paid for since the shop has opened.
    QStringList m_receiptsOnTheirWay;
    bool m_isAskedForAll = false; // The owner wants to know of each pending purchase.
};
