/*
 * Carries out the three kinds of work on packages: replacing the master, loading a package and
 * giving one back. A load tries the loaded packages first, then the cache, then the network, and
 * at last the version that was recorded at an earlier load. Successful paths end in succeed(),
 * which registers the release scope and sets the state; failures travel back as a value until
 * Execute() reports them. Each wait may see a cancel, so the code looks for one before it changes
 * the loader.
 */
#include "server/packages/package_operations.h"

#include "engine/support/log.h"
#include "server/packages/asset_bundle_loader.h"
#include "server/packages/package_cache.h"
#include "server/queue/plain_request.h"

namespace quorAssetBundles {

using enum AssetBundleOperationErrorType;
using AssetBundleUtility::GetAssetBundleUrl;

UpdateMasterOperation::UpdateMasterOperation(AssetBundleLoader &loader, ServerDirectory directory, int timeoutSec)
    : AssetBundleOperation(Kind::UPDATE, directory, {}), loader(loader), requestTimeout(timeoutSec)
{}

Task<> UpdateMasterOperation::Execute()
{
    State = AssetBundleOperationState::Processing;
    co_await nextFrame();
    if (IsCanceled())
        co_return;
    // Asked before the request, to spare a download that would be refused, and once more after it.
    if (loader.IsLoadedAssetBundleMaster(Dir))
        co_return refuse();

    const PlainAnswer answer = co_await plainRequest(
        "GET", GetAssetBundleUrl(Dir, AssetBundleUtility::AssetBundleMasterFileName), requestTimeout);
    if (IsCanceled())
        co_return;
    if (answer.failed()) {
        Log::debug("[AssetBundleLoader] Failed to download AssetBundleMaster\n" + answer.error);
        // A 403 counts as a missing master just like a 404; other failures get the general error.
        co_return SetError(
            {answer.status == 403 || answer.status == 404 ? UpdateMasterErrorNotFound : UpdateMasterError});
    }
    const auto master = AssetBundleMaster::Deserialize(answer.bytes());
    if (!master) {
        Log::debug("[AssetBundleLoader] Invalid downloaded AssetBundleMaster data\n");
        co_return SetError({UpdateMasterError});
    }
    // A load may have ended meanwhile, and its package must not be mixed with those of another master.
    if (loader.IsLoadedAssetBundleMaster(Dir) && master->GetValues() != loader.GetMaster(Dir)->GetValues())
        co_return refuse();

    // Set before the state becomes Done, so whoever waits for the end finds the new master.
    loader.SetMaster(Dir, *master);
    State = AssetBundleOperationState::Done;
    Log::debug("[AssetBundleLoader] AssetBundleMaster updated.");
}

// Ends the operation with an error and logs the names of the packages that stand in the way.
void UpdateMasterOperation::refuse()
{
    Log::debug("[AssetBundleLoader] Cannot update manifest because AssetBundles are loaded.\n"
               + loader.repository(Dir).names().join('\n'));
    SetError({UpdateMasterError});
}

AssetBundleDownloadOperation::AssetBundleDownloadOperation(AssetBundleLoader &loader, ServerDirectory directory,
                                                           const QString &name, int timeoutSec, bool loadFromCache,
                                                           ReleaseScopeList *scopes)
    : AssetBundleOperation(Kind::LOAD, directory, name),
      loader(loader),
      assetBundleUrl(GetAssetBundleUrl(directory, name)),
      requestTimeout(timeoutSec),
      LoadFromCache(loadFromCache)
{
    // The copy shares its list with the caller's, so scopes added here show up there too, even if
    // the caller's object is gone by then.
    if (scopes)
        autoReleaseList = *scopes;
    // Without a master, or for an unknown name, size and limiter keep their defaults; Execute()
    // reports the error.
    const AssetBundleMaster *master = loader.GetMaster(directory);
    if (const auto info = master ? master->GetAssetBundleInfo(name) : std::nullopt) {
        Size = info->Size;
        // Decided once and by file size. If read() finds damage later, the operation may still
        // download with this set.
        OmitLimiter = PackageCache::Instance().holds(assetBundleUrl, *info);
    }
}

// Ends at the first source that has the package. Even when the fallback to an older version works,
// the operation ends with the first failure.
Task<> AssetBundleDownloadOperation::Execute()
{
    if (!loader.IsAvailable(Dir))
        co_return SetError({MasterNotLoaded});
    // Takes one more reference to a package that is loaded already; neither cache nor network is
    // asked.
    if (const Package loaded = loader.repository(Dir).RetainAssetBundle(AssetBundleName))
        co_return succeed(loaded);
    const auto info = loader.GetMaster(Dir)->GetAssetBundleInfo(AssetBundleName);
    if (!info)
        co_return SetError({UnknownAssetBundle, AssetBundleName});

    State = AssetBundleOperationState::Processing;
    // The cache may still be deleting leftovers and trimming on its worker.
    co_await until(AssetBundleUtility::IsCacheReady);
    const Failure failure = co_await DownLoadOrReadFromCache(*info);
    // No failure means that the package was added or that the operation was canceled; neither
    // needs more work.
    if (!failure)
        co_return;

    // A file that isn't cached is an expected end for a load from the cache only, so it isn't
    // logged as a download error. The older version is tried all the same.
    if (failure->Type != SkipUncachedFile) {
        Log::debug("[AssetBundleDownloadOperation] DownloadError " + AssetBundleName
                   + " Try to read cache using previous info");
    }
    if (const auto previous = CachedAssetBundleInfo::GetAssetBundleCacheInfo(AssetBundleName)) {
        // The caller will see a failure and release nothing, and a package left loaded would block every update.
        if (!autoReleaseList)
            autoReleaseList.emplace();
        co_await readFromCache({AssetBundleName, previous->hash, previous->crc});
    }
    // Comes after the fallback on purpose: add() may just have set the state to Done, but the
    // caller must learn that the wanted version is missing.
    SetError(*failure);
}

// Has no result of its own: a hit shows in the state, which add() sets to Done. A missing or
// damaged file or a cancel adds nothing.
Task<> AssetBundleDownloadOperation::readFromCache(AssetBundleInfo info)
{
    if (PackageCache::Instance().holds(assetBundleUrl, info)) {
        Log::debug("[WebRequest] downloaded cahded file: " + assetBundleUrl);
        if (auto archive = co_await PackageCache::Instance().read(assetBundleUrl, info); archive && !IsCanceled())
            add(std::move(*archive), info);
    }
}

Task<AssetBundleDownloadOperation::Failure> AssetBundleDownloadOperation::DownLoadOrReadFromCache(AssetBundleInfo info)
{
    co_await readFromCache(info);
    if (hasEnded())
        co_return std::nullopt;
    if (LoadFromCache) {
        Log::debug("[WebRequest] skip download: " + assetBundleUrl);
        co_return AssetBundleOperationError{SkipUncachedFile, AssetBundleName};
    }
    Log::debug("[WebRequest] downloaded: " + assetBundleUrl);
    co_return co_await download(info);
}

// Returns the failure instead of setting it, because Execute() still wants to try the older
// version. Nothing comes back after a success or a cancel.
Task<AssetBundleDownloadOperation::Failure> AssetBundleDownloadOperation::download(AssetBundleInfo info)
{
    // A known size caps the answer: with a Size of 5000, no more than 5000 bytes are asked for. A
    // Size of 0 leaves only the general limit.
    const qint64 mostBytes =
        info.Size > 0 ? std::min(info.Size, HttpExchange::largestAnswer) : HttpExchange::largestAnswer;
    const PlainAnswer answer = co_await plainRequest("GET", assetBundleUrl, requestTimeout, mostBytes);
    std::optional<PackageArchive> archive;
    if (!answer.failed()) // Also after a cancel: what has been fetched needn't be fetched again.
        archive = co_await PackageCache::Instance().admit(assetBundleUrl, info, answer.bytes());
    if (IsCanceled())
        co_return std::nullopt;

    const QString detail = AssetBundleName + "\nurl: " + assetBundleUrl + '\n';
    if (answer.failed()) {
        const bool isOffline = phone().network() == Phone::Network::None;
        // The order matters. A status from 400 up proves that a server answered, so the network
        // isn't to blame. Being offline comes before the timeout, since a request without network
        // may time out as well.
        const auto type = answer.status >= 400 ? DownloadError
                          : isOffline          ? NetworkNotReachableError
                          : answer.timedOut    ? DownloadTimeoutError
                                               : DownloadError;
        co_return AssetBundleOperationError{type, detail + "error: " + answer.error
                                                      + "\nresponseCode: " + QString::number(answer.status) + '\n'};
    }
    // admit() doesn't say why it gave nothing, so its comparison with the free space is made again
    // here. If there is room now, the content counts as corrupt.
    if (!archive)
        co_return AssetBundleOperationError{phone().freeBytes() < answer.bytes().size() ? NotEnoughStrage : CRCMismatch,
                                            detail};

    AssetBundleLoader::DownloadStatus::NotifyDownloadFinish();
    add(std::move(*archive), info);
    co_return std::nullopt;
}

void AssetBundleDownloadOperation::add(PackageArchive archive, const AssetBundleInfo &info)
{
    Log::debug("[AssetBundleDownloadOperation] AssetBundle downloaded: " + AssetBundleName);
    // The type needs its namespace here, because the member LoadedAssetBundle hides it.
    const auto package = std::make_shared<quorAssetBundles::LoadedAssetBundle>(std::move(archive));
    loader.repository(Dir).AddAssetBundle(AssetBundleName, package);
    succeed(package);
    // Records the version that Execute() falls back to when a later one can't be had. It runs on
    // the loader and isn't awaited, so the load doesn't wait for it.
    loader.run(CachedAssetBundleInfo::SetAssetBundleCacheInfo(AssetBundleName, info.Hash, info.Crc));
}

// Registers one scope for each success, which will hand back one reference. The package is stored
// before the state changes, so whoever sees Done can use it.
void AssetBundleDownloadOperation::succeed(const Package &package)
{
    if (autoReleaseList)
        autoReleaseList->add(Dir, AssetBundleName);
    LoadedAssetBundle = package;
    State = AssetBundleOperationState::Done;
}

AssetBundleReleaseOperation::AssetBundleReleaseOperation(AssetBundleLoader &loader, ServerDirectory directory,
                                                         const QString &name)
    : AssetBundleOperation(Kind::RELEASE, directory, name), loader(loader)
{
    OmitLimiter = true;
}

Task<> AssetBundleReleaseOperation::Execute()
{
    loader.repository(Dir).ReleaseAssetBundle(AssetBundleName);
    State = AssetBundleOperationState::Done;
    // Nothing here waits; this statement is what makes the function a coroutine.
    co_return;
}

} // namespace quorAssetBundles
