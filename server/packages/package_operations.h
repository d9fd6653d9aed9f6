/*
 * Declares the operations that update the master, load a package and release one. Each is built
 * with its loader, directory and name, does its work in Execute() and leaves the outcome in the
 * state and error of its base class. They refer to the loader without owning it, so it must
 * outlive them.
 */
#pragma once

#include "server/packages/asset_bundle_operation.h"
#include "server/packages/loaded_asset_bundle.h"
#include "server/packages/release_scope.h"

namespace quorAssetBundles {

class AssetBundleLoader;

class UpdateMasterOperation final : public AssetBundleOperation {
public:
    UpdateMasterOperation(AssetBundleLoader &loader, ServerDirectory directory, int timeoutSec);
    Task<> Execute() override;

private:
    void refuse();

    AssetBundleLoader &loader;
    int requestTimeout;
};

class AssetBundleDownloadOperation final : public AssetBundleOperation {
public:
    AssetBundleDownloadOperation(AssetBundleLoader &loader, ServerDirectory directory, const QString &name,
                                 int timeoutSec, bool loadFromCache, ReleaseScopeList *autoReleaseList);
    Task<> Execute() override;

    // After a failure this may be an older version, which stays loaded until the scene ends.
    Package LoadedAssetBundle;

private:
    using Failure = std::optional<AssetBundleOperationError>;

    // The steps of a load, from the cache to the network. They take the info by value, since a
    // reference could dangle while a coroutine waits.
    Task<> readFromCache(AssetBundleInfo info);
    Task<Failure> DownLoadOrReadFromCache(AssetBundleInfo info);
    Task<Failure> download(AssetBundleInfo info);
    void add(PackageArchive archive, const AssetBundleInfo &info);
    void succeed(const Package &package);

    AssetBundleLoader &loader;
    QString assetBundleUrl;
    int requestTimeout;
    bool LoadFromCache;
    // Empty if the caller releases by itself; Execute() creates one when it falls back to an older
    // version.
    std::optional<ReleaseScopeList> autoReleaseList;
};

class AssetBundleReleaseOperation final : public AssetBundleOperation {
public:
    AssetBundleReleaseOperation(AssetBundleLoader &loader, ServerDirectory directory, const QString &name);
    Task<> Execute() override;

private:
    AssetBundleLoader &loader;
};

} // namespace quorAssetBundles
