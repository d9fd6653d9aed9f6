#include "robot3d/fashion/load_fashion_asset_bundle.h"

#include "engine/support/log.h"
#include "server/packages/asset_bundle_loader.h"

#include <QScopedValueRollback>

using namespace quorAssetBundles;

namespace {

constexpr auto fashions = ServerDirectory::fashions;
constexpr int packageTimeoutSeconds = 30;

bool fail(const QString &reason)
{
    Log::error("[LoadFashion:Error] " + reason);
    return false;
}

} // namespace

Task<LoadFashionAssetBundle::LoadStatus> LoadFashionAssetBundle::LoadAssetBundle()
{
    const QScopedValueRollback loading(m_isAssetBundleLoading, true);
    m_loadStatus = LoadStatus::Successed;
    if (co_await loadMaster())
        m_loadStatus = co_await download();
    else
        m_loadStatus = LoadStatus::LoadError;
    co_return m_loadStatus;
}

Task<bool> LoadFashionAssetBundle::loadMaster()
{
    AssetBundleLoader &loader = AssetBundleLoader::Instance();
    if (!loader.IsLoadedAssetBundleMaster(fashions) && !co_await loader.LoadMaster(fashions))
        co_return false;
    if (!loader.IsAvailable(fashions))
        co_return fail("Purchase assetBundle loader is not available.");

    const QString name = ::FashionDataList::FASHION_DATA_ASSET_BUNDLE_NAME;
    const Operation operation =
        loader.LoadAssetBundle(fashions, name, ASSETBUNDLE_DOWNLOAD_TIMEOUT_SEC, false, &m_scopes);
    if (!co_await operation)
        co_return fail("AssetBundle:" + name + " is not load.");
    const Package master = loader.GetLoadedAssetBundle(fashions, name);
    if (!master)
        co_return fail("AssetBundle:" + name + " can not be got.");

    FashionDataList = master->LoadAsset<::FashionDataList>(::FashionDataList::FASHION_ITEM_DATA_ASSET_NAME);
    PurchaseDataList = master->LoadAsset<OZLEPurchaseItemDataList>(::FashionDataList::FASHION_PROD_DATA_ASSET_NAME);
    co_return true;
}

Task<LoadFashionAssetBundle::LoadStatus> LoadFashionAssetBundle::download()
{
    using enum DownloadConfirmProgress::ConfirmStatus;
    const QStringList models = modelPackages();
    const QStringList icons = iconPackages();
    const auto missing = std::make_shared<DownloadConfirmProgress::DownloadStatus>(fashions);
    missing->AddAssetList(models + icons);
    missing->AddDownloadCountAndSize();
    co_await m_downloadConfirmProgress->PopupConfirmDialog(missing, DownloadConfirmProgress::DimBehindQuestion
                                                                        | DownloadConfirmProgress::DimBehindProgress);
    if (m_downloadConfirmProgress->GetStatus() == Nofile)
        co_return LoadStatus::Successed;

    const auto isWanted = [this] { return m_downloadConfirmProgress->GetStatus() == ConfirmDownload; };
    bool isComplete = true;
    if (isWanted()) {
        isComplete = co_await loadPackages(models);
        checkModels(models);
    }
    if (isWanted() && !co_await loadPackages(icons))
        isComplete = false;

    const LoadStatus outcome = !isWanted()  ? LoadStatus::Canceled
                               : isComplete ? LoadStatus::Successed
                                            : LoadStatus::LoadError;
    m_downloadConfirmProgress->EnableProgressPopupCanvas(false);
    co_return outcome;
}

Task<bool> LoadFashionAssetBundle::loadPackages(QStringList names)
{
    AssetBundleLoader &loader = AssetBundleLoader::Instance();
    QList<Operation> operations;
    for (const QString &name : std::as_const(names))
        operations.append(loader.LoadAssetBundle(fashions, name, packageTimeoutSeconds, false, &m_scopes));
    co_await until([&loader] { return loader.IsAllDone(); });

    bool isComplete = true;
    for (const Operation &operation : std::as_const(operations)) {
        if (!operation->IsSuccess())
            isComplete = fail("AssetBundle:" + operation->AssetBundleName + " is not load.");
    }
    co_return isComplete;
}

QStringList LoadFashionAssetBundle::modelPackages() const
{
    QStringList names;
    for (const auto &item : FashionDataList.value_or(::FashionDataList()).data) {
        if (item.defaultBaseData.assetBundleName.isEmpty())
            fail(item.itemId + " Model assetBundleName is not set.");
        else
            names.append(item.defaultBaseData.assetBundleName);
    }
    names.removeDuplicates();
    return names;
}

QStringList LoadFashionAssetBundle::iconPackages() const
{
    QStringList names;
    for (const auto &[productId, icon] : PurchaseDataList.value_or(OZLEPurchaseItemDataList()).data) {
        if (icon.assetBundleName.isEmpty() || icon.assetName.isEmpty())
            fail(productId + " Icon assetBundleName is not set.");
        else
            names.append(icon.assetBundleName);
    }
    names.removeDuplicates();
    return names;
}

// A wearable's package holds a model of its own name.
void LoadFashionAssetBundle::checkModels(const QStringList &packages) const
{
    for (const QString &name : packages) {
        const Package package = AssetBundleLoader::Instance().GetLoadedAssetBundle(fashions, name);
        if (package && !package->Contains(name))
            fail(QString("Asset:%1 is not in AssetBundle:%1.").arg(name));
    }
}

#include "moc_load_fashion_asset_bundle.cpp"
