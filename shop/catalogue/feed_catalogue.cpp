/*
 * Loads the three lists of the shop from one data package, then the packages that those lists
 * name. NeededAssets gathers asset names by package from the food list, and they serve twice: to
 * say what to download, and to check afterwards that each loaded package holds them. Food packages
 * are awaited and counted, product icons are awaited but not counted, and the pictures of coin
 * packs are only started. The flags are cleared first and filled in as the load goes on, so read
 * them only after it has ended.
 */
#include "shop/catalogue/feed_catalogue.h"

#include "engine/support/log.h"
#include "server/download/package_download.h"
#include "shop/catalogue/feed_marks.h"

using namespace quorAssetBundles;

namespace {

constexpr auto directory = ServerDirectory::purchase_divided;
constexpr int ASSETBUNDLE_DOWNLOAD_TIMEOUT_SEC = 60;

// What the food that is, or will be, in season needs: asset names by package.
struct NeededAssets {
    // A list that is absent or empty is invalid from the start, and the loop then adds nothing.
    explicit NeededAssets(const FeedUtility::FeedList &list) : isValid(list && !list->data.isEmpty())
    {
        for (const OZLEFeedData &item : list.value_or(OZLEFeedDataList()).data) {
            add(item.itemId, item.defaultBaseData);
            for (const OZLEFeedLimitedData &period : item.limitedDatas) {
                // Periods still to come stay in, so their packages are there when they open. One
                // with an unreadable date doesn't count as expired and stays in too.
                if (FeedUtility::IsExpiredLimitedData(period.startAt, period.endAt))
                    continue;
                for (const OZLEFeedBaseDataWithWeight &variant : period.baseDatasWithWeight)
                    add(item.itemId, variant.baseData);
            }
        }
    }

    void add(const QString &itemId, const OZLEFeedBaseData &data)
    {
        for (const OZLEFeedAssetInfo &info : {data.modelAssetInfo, data.arModelAssetInfo, data.iconSpriteAssetInfo}) {
            if (!AddAssetInfoToDict(info)) {
                Log::debug("[FeedCatalogue] An asset has no name or no package: " + itemId);
                isValid = false;
            }
        }
    }

    bool AddAssetInfoToDict(const OZLEFeedAssetInfo &info)
    {
        if (info.assetBundleName.isEmpty())
            return false;
        for (const QString &name : {info.assetName, info.asset2D ? info.asset2D->assetName2D : QString()}) {
            if (!name.isEmpty())
                names[info.assetBundleName].append(name);
        }
        // Only the main name decides the result. A 2D name found beside an empty main one is still
        // noted, but the list counts as invalid.
        return !info.assetName.isEmpty();
    }

    bool areInLoadedPackages() const
    {
        return std::ranges::all_of(names.keys(), [this](const QString &packageName) {
            const Package package = AssetBundleLoader::Instance().GetLoadedAssetBundle(directory, packageName);
            // A package that isn't loaded passes, since hasAllItems and isDeclined account for it.
            // Only a loaded package that lacks a name fails.
            return !package || std::ranges::all_of(names[packageName], [&](const QString &name) {
                return package->Contains(name);
            });
        });
    }

    QMap<QString, QStringList> names;
    bool isValid;
};

QStringList iconPackages(const auto &list)
{
    QStringList names;
    for (int index = 0; list && index < list->GetItemNum(); ++index) {
        if (!list->GetIconAssetBundleName(index).isEmpty() && !list->GetIconAssetName(index).isEmpty())
            names.append(list->GetIconAssetBundleName(index));
    }
    names.removeDuplicates();
    return names;
}

} // namespace

Task<QStringList> FeedCatalogue::listPackages()
{
    if (!co_await loadLists())
        co_return {};
    co_return NeededAssets(FeedDataList).names.keys() + iconPackages(PurchaseDataList)
        + iconPackages(PurchaseCurrencyDataList);
}

Task<bool> FeedCatalogue::LoadAssetBundle()
{
    // Cleared first, so a load that stops at the lists doesn't keep the flags of the one before.
    isDeclined = isSound = hasAllItems = false;
    if (!co_await loadLists())
        co_return false;
    const NeededAssets needed(FeedDataList);
    PackageDownload download(m_downloadConfirmProgress, directory, m_scopes);
    const QStringList itemIcons = iconPackages(PurchaseDataList), packIcons = iconPackages(PurchaseCurrencyDataList);
    co_await download.ask(needed.names.keys() + itemIcons + packIcons);
    const QStringList missing = co_await download.load(needed.names.keys());
    co_await download.load(itemIcons);
    isDeclined = download.isDeclined();
    for (const QString &name : packIcons) { // Food doesn't wait for the pictures of coins.
        AssetBundleLoader::Instance().LoadAssetBundle(directory, name, AssetBundleLoader::defaultTimeout, isDeclined,
                                                      &m_scopes);
    }
    isSound = needed.isValid && needed.areInLoadedPackages();
    hasAllItems = missing.isEmpty();
    // With one food package failed, the result is false after a yes to the download but true after
    // a refusal, as long as the list is sound.
    co_return isSound && (hasAllItems || isDeclined);
}

Task<bool> FeedCatalogue::loadLists()
{
    const Package data = co_await AssetBundleLoader::Instance().LoadDataPackage(
        directory, FEED_DATA_ASSET_BUNDLE_NAME, m_scopes, ASSETBUNDLE_DOWNLOAD_TIMEOUT_SEC);
    if (!data)
        co_return false;
    if (m_feedDataManager)
        co_await m_feedDataManager->LoadMaster();
    FeedDataList = data->LoadAsset<OZLEFeedDataList>("OZLEFeedDataList");
    PurchaseDataList = data->LoadAsset<OZLEPurchaseItemDataList>("OZLEPurchaseItemDataList");
    PurchaseCurrencyDataList = data->LoadAsset<OZLEPurchaseCurrencyDataList>("OZLEPurchaseCurrencyDataList");
    co_return true;
}

void FeedCatalogue::release()
{
    AssetBundleLoader::Instance().CancelAllLoading(true);
    m_scopes.releaseAll();
}

#include "moc_feed_catalogue.cpp"
