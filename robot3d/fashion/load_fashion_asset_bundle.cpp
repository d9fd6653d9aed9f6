/*
 * Fetches the packages of wearable models and icons ahead of use. LoadAssetBundle() reads two
 * master lists, collects the package names from them, asks for consent and then downloads.
 * Overlapping calls share the status, the running flag and the run counter, so that one can wait
 * for another's run and take over its result.
 */
#include "robot3d/fashion/load_fashion_asset_bundle.h"

#include "engine/support/log.h"
#include "server/download/package_download.h"

#include <QScopedValueRollback>

using namespace quorAssetBundles;

namespace {

constexpr auto fashions = ServerDirectory::fashions;

bool fail(const QString &reason)
{
    Log::error("[LoadFashion:Error] " + reason);
    return false;
}

} // namespace

Task<LoadFashionAssetBundle::LoadStatus> LoadFashionAssetBundle::LoadAssetBundle()
{
    // Tells a waiting call whether a run came to its end meanwhile. With 3 here and 4 after the
    // wait, that run's status is returned. Still 3 means that none was going or that it was cut
    // off, and this call does the run itself.
    const int finishedBefore = m_finishedRuns;
    co_await until([this] { return !m_isAssetBundleLoading; });
    if (m_finishedRuns > finishedBefore)
        co_return m_loadStatus;

    // Falls back to false however the coroutine ends, even when its frame is destroyed halfway;
    // otherwise later calls would wait for good.
    const QScopedValueRollback loading(m_isAssetBundleLoading, true);
    m_loadStatus = LoadStatus::Successed;
    if (co_await loadMaster())
        m_loadStatus = co_await download();
    else
        m_loadStatus = LoadStatus::LoadError;
    ++m_finishedRuns;
    co_return m_loadStatus;
}

Task<QStringList> LoadFashionAssetBundle::listPackages()
{
    // A failure is ignored: the lists of an earlier load are used again, or empty ones.
    co_await loadMaster();
    co_return modelPackages() + iconPackages();
}

Task<bool> LoadFashionAssetBundle::loadMaster()
{
    // The leading :: picks the type, which the member of the same name hides.
    const QString name = ::FashionDataList::FASHION_DATA_ASSET_BUNDLE_NAME;
    const Package master = co_await AssetBundleLoader::Instance().LoadDataPackage(fashions, name, m_scopes,
                                                                                  ASSETBUNDLE_DOWNLOAD_TIMEOUT_SEC);
    if (!master)
        co_return fail("AssetBundle:" + name + " is not load.");

    FashionDataList = master->LoadAsset<::FashionDataList>(::FashionDataList::FASHION_ITEM_DATA_ASSET_NAME);
    PurchaseDataList = master->LoadAsset<OZLEPurchaseItemDataList>(::FashionDataList::FASHION_PROD_DATA_ASSET_NAME);
    co_return true;
}

Task<LoadFashionAssetBundle::LoadStatus> LoadFashionAssetBundle::download()
{
    const QStringList models = modelPackages();
    const QStringList icons = iconPackages();
    PackageDownload download(m_downloadConfirmProgress, fashions, m_scopes);
    const auto answer = co_await download.ask(models + icons);
    if (answer != PackageDownload::ConfirmStatus::ConfirmDownload)
        co_return download.isDeclined() ? LoadStatus::Canceled : LoadStatus::Successed;

    QStringList missing = co_await download.load(models);
    // This only logs; a package without its model doesn't change the status.
    checkModels(models);
    missing += co_await download.load(icons);
    // A refusal outranks missing packages, so it is tested first.
    if (download.isDeclined())
        co_return LoadStatus::Canceled;
    co_return missing.isEmpty() ? LoadStatus::Successed : LoadStatus::LoadError;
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
    // Wearables may share a package, which is then asked for once.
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
        // A package that isn't loaded is passed over here without a message.
        const Package package = AssetBundleLoader::Instance().GetLoadedAssetBundle(fashions, name);
        if (package && !package->Contains(name))
            fail(QString("Asset:%1 is not in AssetBundle:%1.").arg(name));
    }
}

#include "moc_load_fashion_asset_bundle.cpp"
