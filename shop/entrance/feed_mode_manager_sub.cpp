/*
 * Gets the shop ready and ties its popups to one balance. LoadFeedList asks before a download,
 * loads the lists and icons of the floors while it checks for maintenance, and then reads the
 * balance. The lists gather in PurchaseDataListDict, which is handed over when the purchase popup
 * opens, so loading has to come first. Bought coins, and bought items unless a callback takes them
 * over, cause a new read of the balance, and its updated signal refreshes both popups.
 */
#include "shop/entrance/feed_mode_manager_sub.h"

#include "core/analytics/action_log_controller.h"
#include "core/texts/text_manager.h"
#include "server/shop/shop_errors.h"
#include "ui/errors/tell_error.h"

#include <QScopeGuard>

using namespace quorAssetBundles;

namespace {

constexpr int dataTimeoutSeconds = 60;

} // namespace

void FeedModeManagerSub::awake()
{
    connect(balance, &CoinBalance::updated, this, &FeedModeManagerSub::showBalance);
}

Task<bool> FeedModeManagerSub::LoadFeedList(QList<LoadItemParam> params)
{
    const LoadingGuard loading;
    // Runs on every way out, early returns included. It holds its own copy of the popup's handle,
    // so it doesn't reach through this object at the end.
    const auto hideProgress = qScopeGuard([progress = m_downloadConfirmProgress] {
        if (progress)
            progress->EnableProgressPopupCanvas(false);
    });
    const ConfirmStatus answer = co_await askBeforeDownload(params);
    if (answer == ConfirmStatus::ConfirmCancel)
        co_return false;
    co_await PurchaseStaticMessageManager::Instance().UpdateMessage();
    // Any answer but a cancel gets here, but only a confirmed download can be stopped by the owner
    // later.
    if (!co_await loadWhileAskingForMaintenance(params, answer == ConfirmStatus::ConfirmDownload))
        co_return false;
    balance->set(co_await Shop::lookAtBalance()); // The shop that opens next asks again, and tells of a failure.
    co_return true;
}

Task<FeedUtility::ProductList> FeedModeManagerSub::loadProductList(LoadItemParam param)
{
    const Package data = co_await AssetBundleLoader::Instance().LoadDataPackage(param.dirc, param.dataAssetName,
                                                                                m_scopes, dataTimeoutSeconds);
    // A package that doesn't arrive and one that lacks the list look the same to the callers.
    co_return data ? data->LoadAsset<OZLEPurchaseItemDataList>(param.dataProdName) : std::nullopt;
}

// Nofile also when the size can't be learnt. The popup's own status may then be that of an earlier question.
Task<FeedModeManagerSub::ConfirmStatus> FeedModeManagerSub::askBeforeDownload(QList<LoadItemParam> params)
{
    // One status is filled for all floors, so the owner is asked a single question.
    const auto missing = std::make_shared<AssetBundleLoader::DownloadStatus>(ServerDirectory::purchase_divided);
    for (const LoadItemParam &param : std::as_const(params)) {
        missing->SetNewServerDirectory(param.dirc);
        if (const auto list = co_await loadProductList(param)) {
            missing->AddAssetList(ShopList::iconPackagesOf(*list));
            missing->AddDownloadCountAndSize();
        } else if (!AssetBundleLoader::Instance().IsAvailable(param.dirc)) {
            // A missing list is passed over as long as its directory is available. Otherwise the
            // whole question is dropped, also for the floors that were added before.
            co_return ConfirmStatus::Nofile;
        }
    }
    co_return co_await m_downloadConfirmProgress->PopupConfirmDialog(missing, DownloadConfirmProgress::DimBehindBoth);
}

Task<bool> FeedModeManagerSub::loadWhileAskingForMaintenance(QList<LoadItemParam> params, bool isDownloading)
{
    const auto isStopped = [&] {
        // The popup is consulted only after a confirmed download; a StopDownload left from an
        // earlier question would otherwise end this load at once.
        return isDownloading && m_downloadConfirmProgress->GetStatus() == ConfirmStatus::StopDownload;
    };
    if (isStopped())
        co_return false;
    // The loads are tasks of their own, so they share ownership of the flag and don't depend on
    // this coroutine's frame for it.
    const auto isComplete = std::make_shared<bool>(true);
    QList<TaskHandle> loads;
    // Started before the maintenance question, so that the icons load while its answer is awaited.
    for (const LoadItemParam &param : std::as_const(params))
        loads.append(run(loadIcons(param, isComplete)));

    const auto shop = co_await Util::APIUtility::InitGetMaintenanceInfoCoroutine(false);
    const bool isOpen = shop.isSuccess && !shop.isMaintenance;
    if (isOpen)
        co_await until([&] { return isStopped() || std::ranges::none_of(loads, &TaskHandle::isRunning); });
    // If the shop is closed or the owner has stopped the download, loads may still be running, and
    // would go on behind the message that follows.
    for (const TaskHandle &load : std::as_const(loads))
        load.stop();
    m_downloadConfirmProgress->EnableProgressPopupCanvas(false);

    // At most one message is shown, and the state of the shop goes before failed icons. An owner
    // who stopped the download gets none.
    if (!shop.isSuccess)
        co_await quorAPIController::ProcGeneralErrorDialog(shop.proc);
    else if (shop.isMaintenance)
        co_await tellError(eStringID::QUOR_STR_ERR_GENERAL_503_ERR);
    else if (!*isComplete && !isStopped())
        co_await tellError(eStringID::QUOR_STR_ERR_GENERAL_CONNECT_ERR);
    // The flag turns false only when an operation fails. Loads that were cut short leave it true,
    // so a stop and a closed shop need their own tests.
    co_return isOpen && !isStopped() && *isComplete;
}

// A floor whose list can't be had opens with default icons.
Task<> FeedModeManagerSub::loadIcons(LoadItemParam param, std::shared_ptr<bool> isComplete)
{
    AssetBundleLoader &loader = AssetBundleLoader::Instance();
    const ItemProductType type = PurchaseFeedDefine::GetItemProductType(param.dirc);
    // A list that is already held is kept, so loading again doesn't replace it. The icons below
    // follow the held list, even when this attempt brought none.
    if (const auto list = co_await loadProductList(param); list && !PurchaseDataListDict.contains(type))
        PurchaseDataListDict.insert(type, *list);

    // All operations are begun before the first is awaited; awaiting each in the first loop would
    // load the icons one after another.
    QList<Operation> operations;
    for (const QString &name : ShopList::iconPackagesOf(PurchaseDataListDict.value(type))) {
        if (!loader.GetLoadedAssetBundle(param.dirc, name))
            operations.append(
                loader.LoadAssetBundle(param.dirc, name, AssetBundleLoader::defaultTimeout, false, &m_scopes));
    }
    for (const Operation &operation : std::as_const(operations)) {
        // The loop goes on after a failure, so the remaining icons still get their chance.
        if (!co_await operation)
            *isComplete = false;
    }
}

void FeedModeManagerSub::OpenPurchasePopupWithDispType(const QString &title, const QList<DispType> &dispTypes,
                                                       const QList<ItemProductType> &itemProdTypes,
                                                       const QStringList &itemProdIds, bool enableDepartButton,
                                                       int filterType, std::function<void()> closeCallback)
{
    // The callbacks hold bare pointers to the balance and to this object, so both must outlive the
    // popup's use of them.
    purchasePopupController->Open({
        .title = title,
        .dispTypes = dispTypes,
        .itemProdTypes = itemProdTypes,
        .itemProdIds = itemProdIds,
        .filterType = filterType,
        .dataListDict = PurchaseDataListDict,
        .updateCurrencyResultCallback = std::bind_front(&CoinBalance::set, balance.data()),
        .enableDepartButton = enableDepartButton,
        .purchaseCoinResultCallback = std::bind_front(&FeedModeManagerSub::CoinPurchaseCallback, this),
        .purchaseItemResultCallback = std::bind_front(&FeedModeManagerSub::ItemPurchaseCallback, this),
        .closeCallback = std::move(closeCallback),
    });
}

void FeedModeManagerSub::OpenPurchasePopupItemOnly(const QString &title, const QList<ItemProductType> &itemProdTypes,
                                                   const QStringList &itemProdIds, bool enableDepartButton,
                                                   int filterType, std::function<void()> closeCallback)
{
    OpenPurchasePopupWithDispType(title, {DispType::Item}, itemProdTypes, itemProdIds, enableDepartButton, filterType,
                                  std::move(closeCallback));
}

void FeedModeManagerSub::OpenPurchasePopupCurrencyOnly()
{
    OpenPurchasePopupWithDispType(textOf(eStringID::QUOR_STR_LBL_SHOP_COIN_SCRN_NAME), {DispType::Currency}, {});
}

void FeedModeManagerSub::OpenCoinInfoPopupPopup()
{
    ActionLogController::Instance().LogScreenView("1004/905/202");
    run(OpenCoinInfoPopupCoroutine(true));
}

void FeedModeManagerSub::OpenCoinInfoPopupPopupFromPurchasePopup()
{
    ActionLogController::Instance().LogScreenView("1004/905/302");
    // If the shop that is open already sells coins, a button for buying some would only lead back
    // to it.
    const bool sellsCoins =
        purchasePopupController->IsOpen() && purchasePopupController->DispTypes().contains(DispType::Currency);
    run(OpenCoinInfoPopupCoroutine(!sellsCoins));
}

Task<> FeedModeManagerSub::OpenCoinInfoPopupCoroutine(bool isDispAddButton)
{
    // True after a failed read, and after an answer that had only the counts. If this read fails
    // too, the reason is told and the popup still opens, without a balance.
    if (balance->isNeedUpdateCurrencyHistory)
        co_await balance->UpdateCurrencyCoroutine(false, true, false);
    coinInfoPopupController->Setup(balance->UserCurrencyResponse, isDispAddButton,
                                   std::bind_front(&FeedModeManagerSub::OpenPurchasePopupFromCoinInfoPopup, this),
                                   std::bind_front(&FeedModeManagerSub::CoinPurchaseCallback, this));
    coinInfoPopupController->Show();
}

// Whoever opened the shop that this turns into the coin shop still waits to hear that it has closed.
void FeedModeManagerSub::OpenPurchasePopupFromCoinInfoPopup()
{
    // The info popup has to go first, as the coin shop takes its place, either in the shop that is
    // open or in a new one.
    coinInfoPopupController->HideImmediately();
    if (purchasePopupController->IsOpen()) {
        purchasePopupController->hasDepartButton = false;
        purchasePopupController->turnToCoinShop();
    } else {
        OpenPurchasePopupCurrencyOnly();
    }
}

void FeedModeManagerSub::CoinPurchaseCallback(bool isSuccess, int, int)
{
    // The counts that come with the call are ignored. A full read also brings the lots of free
    // coins, which the counts alone would leave outdated.
    if (isSuccess)
        run(balance->UpdateCurrencyCoroutine(false, true, true));
}

void FeedModeManagerSub::ItemPurchaseCallback(const std::optional<Shop::ItemPurchase> &purchase)
{
    // Whoever sets the callback hears of failures too, and has to bring the balance up to date,
    // since no read is started here then.
    if (itemPurchaseCallback)
        itemPurchaseCallback(purchase);
    else if (purchase)
        run(balance->UpdateCurrencyCoroutine(false, true, true));
}

void FeedModeManagerSub::showBalance()
{
    // Both popups are set, whichever is open. A missing balance empties them, so that no old count
    // stays; as clearing the balance emits nothing, that happens only when a read has ended.
    if (balance->UserCurrencyResponse) {
        coinInfoPopupController->SetCoinInfo(balance->UserCurrencyResponse);
        purchasePopupController->SetCurrency(balance->coins().paid, balance->coins().free);
    } else {
        coinInfoPopupController->SetCoinInfoEmpty();
        purchasePopupController->SetCurrencyEmpty();
    }
}

#include "moc_feed_mode_manager_sub.cpp"
