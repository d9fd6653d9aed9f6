/*
 * Works out how many packages of a list still have to be fetched and how many bytes they take, and
 * follows how many downloads have finished since. Finished downloads go into one shared counter,
 * and each status subtracts the reading it took when it was made. Downloads started elsewhere
 * therefore count as well.
 */
#include "engine/support/log.h"
#include "server/packages/asset_bundle_loader.h"
#include "server/packages/package_cache.h"

namespace quorAssetBundles {
namespace {

struct FinishedDownloads {
    int count = 0;
};

} // namespace

AssetBundleLoader::DownloadStatus::DownloadStatus(ServerDirectory directory)
    : m_directory(directory), m_finishedBefore(shared<FinishedDownloads>().count)
{}

void AssetBundleLoader::DownloadStatus::AddAssetList(const QStringList &names)
{
    m_assetNameList.append(names);
    m_assetNameList.removeDuplicates();
}

void AssetBundleLoader::DownloadStatus::AddDownloadCountAndSize()
{
    const AssetBundleMaster *master = Instance().GetMaster(m_directory);
    if (!master)
        return;
    // The totals are added to and not reset, so a second call counts the same names again.
    for (const QString &name : std::as_const(m_assetNameList)) {
        const auto info = master->GetAssetBundleInfo(name);
        if (!info || PackageCache::Instance().holds(AssetBundleUtility::GetAssetBundleUrl(m_directory, name), *info))
            continue;
        ++m_totalCount;
        if (!m_directories.contains(m_directory))
            m_directories.append(m_directory);
        // A package that is loaded but not held by the cache raises the count without adding
        // bytes.
        if (!Instance().GetLoadedAssetBundle(m_directory, name))
            m_totalSize += info->Size;
    }
}

int AssetBundleLoader::DownloadStatus::GetDownloadCount() const
{
    // With a counter of 12 at construction and 15 now, this gives 3.
    return shared<FinishedDownloads>().count - m_finishedBefore;
}

void AssetBundleLoader::DownloadStatus::NotifyDownloadFinish()
{
    const int count = ++shared<FinishedDownloads>().count;
    Log::debug(QString("[AssetBundleDownloadOperation] counter:%1").arg(count));
}

} // namespace quorAssetBundles
