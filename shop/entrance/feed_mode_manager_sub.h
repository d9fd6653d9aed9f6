#pragma once

#include "server/download/download_confirm_progress.h"
#include "shop/coins/coin_balance.h"
#include "shop/popup/coin_info_popup.h"

// How any screen opens the shop and the coin information, which it keeps supplied with the balance. See ShopPopups.qml.
//
//     if (co_await shop->LoadFeedList({FeedModeManagerSub::accessories}))
//         shop->OpenPurchasePopupItemOnly(title, {ItemProductType::Accessory});
class FeedModeManagerSub : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(CoinBalance, balance)
    SCENE_REF(PurchasePopupController, purchasePopupController)
    SCENE_REF(CoinInfoPopupController, coinInfoPopupController)
    // Only LoadFeedList() needs it.
    SCENE_OPTIONAL_REF(DownloadConfirmProgress, m_downloadConfirmProgress)

public:
    using DispType = PurchasePopupController::DispType;
    using ItemProductType = PurchaseFeedDefine::ItemProductType;

    // Where a floor's list of product icons lies.
    struct LoadItemParam {
        ServerDirectory dirc;
        const char *dataAssetName, *dataProdName;
    };
    static constexpr LoadItemParam food{ServerDirectory::purchase_divided, "home/feed/data",
                                        "OZLEPurchaseItemDataList"};
    static constexpr LoadItemParam accessories{ServerDirectory::fashions, "fashions/data", "FashionProdDataList"};

    // Gets the floors' icons, asking before a download, and the balance. False when the shop must stay shut: the owner
    // has then been told why, or has declined.
    Task<bool> LoadFeedList(QList<LoadItemParam> params);
    // One floor's icons, for a screen that has asked before.
    Task<> loadIcons(LoadItemParam param, std::shared_ptr<bool> isComplete = std::make_shared<bool>());
    void ReleaseLoadedAssetBundles() { m_scopes.releaseAll(); }

    void OpenPurchasePopupWithDispType(const QString &title, const QList<DispType> &dispTypes,
                                       const QList<ItemProductType> &itemProdTypes, const QStringList &itemProdIds = {},
                                       bool enableDepartButton = false, int filterType = ShopList::FILTER_NONE,
                                       std::function<void()> closeCallback = {});
    void OpenPurchasePopupItemOnly(const QString &title, const QList<ItemProductType> &itemProdTypes,
                                   const QStringList &itemProdIds = {}, bool enableDepartButton = false,
                                   int filterType = ShopList::FILTER_NONE, std::function<void()> closeCallback = {});
    Q_INVOKABLE void OpenPurchasePopupCurrencyOnly();
    Q_INVOKABLE void OpenCoinInfoPopupPopup();
    Q_INVOKABLE void OpenCoinInfoPopupPopupFromPurchasePopup();

    // A screen that has loaded a list for itself puts it here.
    PurchasePopupController::DataLists PurchaseDataListDict;
    // For a screen that has more to read again after a purchase than the balance; that is then up to it as well.
    PurchasePopupController::ItemCallback itemPurchaseCallback;

protected:
    void awake() override;

private:
    using ConfirmStatus = DownloadConfirmProgress::ConfirmStatus;

    Task<FeedUtility::ProductList> loadProductList(LoadItemParam param);
    Task<ConfirmStatus> askBeforeDownload(QList<LoadItemParam> params);
    Task<bool> loadWhileAskingForMaintenance(QList<LoadItemParam> params, bool isDownloading);
    Task<> OpenCoinInfoPopupCoroutine(bool isDispAddButton);
    void OpenPurchasePopupFromCoinInfoPopup();
    void CoinPurchaseCallback(bool isSuccess, int, int);
    void ItemPurchaseCallback(const std::optional<Shop::ItemPurchase> &purchase);
    void showBalance();

    quorAssetBundles::ReleaseScopeList m_scopes;
};
