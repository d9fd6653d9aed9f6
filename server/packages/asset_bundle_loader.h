#pragma once

#include "engine/scene/world.h"
#include "server/packages/asset_bundle_utility.h"
#include "server/packages/package_operations.h"

namespace quorAssetBundles {

// The one way to downloadable packages: each directory's master and loaded packages, and the queue of work on them.
//
//     if (const Package data = co_await loader.LoadDataPackage(fashions, "fashions/data", m_scopes))
//         m_items = data->LoadAsset<FashionDataList>("FashionItemDataList");
class AssetBundleLoader : public Service<AssetBundleLoader> {
public:
    static constexpr int OPERATION_LIMIT_NUM = 16;
    static constexpr int OPERATION_LIMIT_SIZE = 10'000'000;
    static constexpr double ASSETBUNDLE_LOAD_TIMEOUT_SEC = 20;
    static constexpr double ASSETBUNDLE_LOAD_INTERVAL_SEC = 1;
    static constexpr int defaultTimeout = AssetBundleUtility::AssetBundleDownloadTimeoutDefaultSec;

    class DownloadStatus;

    static bool HasInstance() { return existing(); }

    // These queue an operation, which can be awaited. A load that succeeds takes one reference; with a list, a new
    // scope in it gives that back. Without one, that is up to the caller.
    std::shared_ptr<AssetBundleDownloadOperation> LoadAssetBundle(ServerDirectory directory, const QString &name,
                                                                  int downloadTimeoutSec = defaultTimeout,
                                                                  bool loadFromCache = false,
                                                                  ReleaseScopeList *autoReleaseList = nullptr);
    Operation UpdateAssetBundleMaster(ServerDirectory directory, int downloadTimeoutSec = defaultTimeout);
    Operation ReleaseAssetBundle(ServerDirectory directory, const QString &name);

    // Tries for 20 seconds. For a directory that has packages loaded, the master that it has will do.
    Task<bool> LoadMaster(ServerDirectory directory);
    int failedMasterTries(ServerDirectory directory) const { return m_failedMasterTries.value(directory); }
    Task<Package> LoadAsset(ServerDirectory directory, QString name, ReleaseScopeList *autoReleaseList,
                            int timeoutSec = defaultTimeout);
    // The same, but at once for a package that is loaded already. The list gets a reference of its own all the same.
    Task<Package> ShareOrLoadAsset(ServerDirectory directory, QString name, ReleaseScopeList autoReleaseList,
                                   int timeoutSec = defaultTimeout);
    // The package with a directory's lists, after its master. A master that is in use needn't be renewed.
    Task<Package> LoadDataPackage(ServerDirectory directory, QString name, ReleaseScopeList autoReleaseList,
                                  int timeoutSec = 60);

    Package GetLoadedAssetBundle(ServerDirectory directory, const QString &name) const;
    const AssetBundleMaster *GetMaster(ServerDirectory directory) const;
    void SetMaster(ServerDirectory directory, const AssetBundleMaster &master) { masterDict[directory] = master; }
    bool IsAvailable(ServerDirectory directory) const { return masterDict.contains(directory); }
    // Whether packages are loaded, so that the master is in use.
    bool IsLoadedAssetBundleMaster(ServerDirectory directory) const { return !RepositoryDict[directory].isEmpty(); }
    AssetBundleRepository &repository(ServerDirectory directory) { return RepositoryDict[directory]; }

    bool IsAllDone() const { return operationQueue.isEmpty() && operationQueueReserve.isEmpty(); }
    // With `loadOnly`, queued releases stay.
    void CancelAllLoading(bool loadOnly);
    void PrintQueue() const;

protected:
    void update() override;

private:
    void UpdateOperationQueue();

    std::map<ServerDirectory, AssetBundleMaster> masterDict;
    QMap<ServerDirectory, AssetBundleRepository> RepositoryDict;
    QList<Operation> operationQueue;
    QList<Operation> operationQueueReserve;
    QMap<ServerDirectory, int> m_failedMasterTries;
};

// What a download of some packages will take, for the popup that asks the owner and then shows the progress.
class AssetBundleLoader::DownloadStatus {
public:
    // Counts the downloads that finish from now on, whoever asked for them.
    explicit DownloadStatus(ServerDirectory directory);

    void AddAssetList(const QStringList &names);
    // Adds those of the listed packages that aren't on the phone yet.
    void AddDownloadCountAndSize();
    int GetTotalCount() const { return m_totalCount; }
    qint64 GetTotalDownloadSize() const { return m_totalSize; }
    int GetDownloadCount() const;
    void SetNewServerDirectory(ServerDirectory directory) { m_directory = directory; }
    ServerDirectory GetServerDirectory() const { return m_directory; }
    // Those that something is missing of.
    const QList<ServerDirectory> &directories() const { return m_directories; }

    static void NotifyDownloadFinish();

private:
    ServerDirectory m_directory;
    QList<ServerDirectory> m_directories;
    QStringList m_assetNameList;
    int m_finishedBefore;
    int m_totalCount = 0;
    qint64 m_totalSize = 0;
};

} // namespace quorAssetBundles
