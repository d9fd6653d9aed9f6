/*
 * Queues work on asset bundles and runs it within a limit on number and total size. The public
 * methods only append an operation to operationQueueReserve; update moves what fits into
 * operationQueue and starts it there, so nothing proceeds unless update keeps being called. The
 * loading coroutines wait for their operation and then fetch the package from the repository.
 * Operations are shared between the queues, the callers and the running task.
 */
#include "server/packages/asset_bundle_loader.h"

#include "engine/support/log.h"

namespace quorAssetBundles {
namespace {

// How much the active operations ask of the network and the memory.
struct Load {
    float count = 0;
    float size = 0;

    void add(const AssetBundleOperation &operation)
    {
        // An operation that omits the limiter counts as a twentieth in both sums: ten of them with
        // size 100 add 0.5 to the count and 50 to the size.
        const float weight = operation.OmitLimiter ? 0.05f : 1.0f;
        count += weight;
        size += weight * float(operation.Size);
    }

    bool hasRoom() const
    {
        // Looks at the load before the next operation is added, so the one let in may exceed the
        // size limit. A very large bundle therefore still gets its turn.
        return size < AssetBundleLoader::OPERATION_LIMIT_SIZE && count < AssetBundleLoader::OPERATION_LIMIT_NUM;
    }
};

bool holdsSameWork(const QList<Operation> &queue, const AssetBundleOperation &operation)
{
    // Type, directory and name must all match, so a release and a load of the same bundle are
    // different work.
    return std::any_of(queue.begin(), queue.end(), [&](const Operation &other) {
        return other->Type == operation.Type && other->Dir == operation.Dir
               && other->AssetBundleName == operation.AssetBundleName;
    });
}

// Keeps the operation alive while it works: a cancelled one leaves the queue earlier.
Task<> execute(Operation operation)
{
    co_await operation->Execute();
}

QString describe(const QString &title, QList<Operation> queue)
{
    // Sorts its own copy, so the real queue keeps its order. Operations of the same type stay in
    // queue order.
    std::stable_sort(queue.begin(), queue.end(), [](const auto &a, const auto &b) { return a->Type < b->Type; });
    QString text = QString("==== AssetBundleLoader %1(%2) ====\n").arg(title).arg(queue.size());
    for (const Operation &each : std::as_const(queue))
        text += QString("[%1] [%2] : %3\n").arg(enumName(each->Type), enumName(each->Dir), each->AssetBundleName);
    return text + "====";
}

} // namespace

std::shared_ptr<AssetBundleDownloadOperation>
AssetBundleLoader::LoadAssetBundle(ServerDirectory directory, const QString &name, int downloadTimeoutSec,
                                   bool loadFromCache, ReleaseScopeList *autoReleaseList)
{
    auto operation = std::make_shared<AssetBundleDownloadOperation>(*this, directory, name, downloadTimeoutSec,
                                                                    loadFromCache, autoReleaseList);
    operationQueueReserve.append(operation);
    return operation;
}

Operation AssetBundleLoader::UpdateAssetBundleMaster(ServerDirectory directory, int downloadTimeoutSec)
{
    return operationQueueReserve.emplaceBack(
        std::make_shared<UpdateMasterOperation>(*this, directory, downloadTimeoutSec));
}

Operation AssetBundleLoader::ReleaseAssetBundle(ServerDirectory directory, const QString &name)
{
    return operationQueueReserve.emplaceBack(std::make_shared<AssetBundleReleaseOperation>(*this, directory, name));
}

Task<bool> AssetBundleLoader::LoadMaster(ServerDirectory directory)
{
    // Checked only between tries, so a try that began before the deadline is still waited for and
    // may succeed after it.
    const double deadline = world().clock().now() + ASSETBUNDLE_LOAD_TIMEOUT_SEC;
    while (world().clock().now() < deadline) {
        const Operation update = UpdateAssetBundleMaster(directory);
        if (co_await update || IsLoadedAssetBundleMaster(directory)) // Another load was quicker.
            co_return true;
        ++m_failedMasterTries[directory];
        // A master that isn't there won't appear by asking again, so this ends the loop early,
        // after the try has been counted.
        if (update->failedWith(AssetBundleOperationErrorType::UpdateMasterErrorNotFound))
            break;
        Log::debug("[AssetBundleLoader.LoadMaster] AssetBundleMaster load is not complete yet. Check retry. : "
                   + enumName(directory));
        co_await seconds(ASSETBUNDLE_LOAD_INTERVAL_SEC);
    }
    Log::debug("[AssetBundleLoader.LoadMaster] ERROR : AssetBundleMaster is not load. : " + enumName(directory));
    co_return false;
}

Task<Package> AssetBundleLoader::LoadAsset(ServerDirectory directory, QString name, ReleaseScopeList *autoReleaseList,
                                           int timeoutSec)
{
    if (!IsAvailable(directory)) {
        Log::debug("[AssetBundleLoader.LoadAsset] ERROR : AssetBundleMaster is not load. " + enumName(directory));
        co_return nullptr;
    }
    if (co_await LoadAssetBundle(directory, name, timeoutSec, false, autoReleaseList))
        co_return GetLoadedAssetBundle(directory, name);
    Log::debug("[AssetBundleLoader.LoadAsset] ERROR : LoadAssetBundle failed. " + enumName(directory) + ' ' + name);
    co_return nullptr;
}

Task<Package> AssetBundleLoader::ShareOrLoadAsset(ServerDirectory directory, QString name,
                                                  ReleaseScopeList autoReleaseList, int timeoutSec)
{
    // A package already in the repository needs no operation. It is entered in the release list
    // below, whereas on the other path the list is handed to the load.
    const Package loaded = repository(directory).RetainAssetBundle(name);
    if (!loaded)
        co_return co_await LoadAsset(directory, name, &autoReleaseList, timeoutSec);
    autoReleaseList.add(directory, name);
    co_return loaded;
}

// The list is taken by value so that it lives in this coroutine, and the address given to
// LoadAsset stays valid until the load has ended.
Task<Package> AssetBundleLoader::LoadDataPackage(ServerDirectory directory, QString name,
                                                 ReleaseScopeList autoReleaseList, int timeoutSec)
{
    if (!IsLoadedAssetBundleMaster(directory) && !co_await LoadMaster(directory))
        co_return nullptr;
    co_return co_await LoadAsset(directory, name, &autoReleaseList, timeoutSec);
}

Package AssetBundleLoader::GetLoadedAssetBundle(ServerDirectory directory, const QString &name) const
{
    return RepositoryDict[directory].Get(name);
}

const AssetBundleMaster *AssetBundleLoader::GetMaster(ServerDirectory directory) const
{
    // The address leads into masterDict and isn't that of a copy, so it must not be kept beyond
    // the entry's life.
    return IsAvailable(directory) ? &masterDict.at(directory) : nullptr;
}

void AssetBundleLoader::CancelAllLoading(bool loadOnly)
{
    for (QList<Operation> *queue : {&operationQueueReserve, &operationQueue}) {
        // An operation whose Cancel returns false stays in its queue, and with loadOnly so does
        // every release.
        queue->removeIf([&](const Operation &operation) {
            if (loadOnly && operation->Type == AssetBundleOperation::Kind::RELEASE)
                return false;
            // One that is done holds its reference, so its caller must still learn that it succeeded.
            return operation->IsDone() || operation->Cancel();
        });
    }
}

void AssetBundleLoader::PrintQueue() const
{
    Log::debug(describe("Queue", operationQueue) + '\n' + describe("QueueReserve", operationQueueReserve));
}

void AssetBundleLoader::update()
{
    // Admission comes before the clean-up, so operations that have just ended still count towards
    // the load and still block the same work until the next update. What is admitted now starts
    // below in the same pass.
    UpdateOperationQueue();
    operationQueue.removeIf([](const Operation &operation) { return operation->hasEnded(); });
    // Walks a copy, so a start that changes the queue, for example by cancelling, can't upset the
    // loop.
    for (const Operation &operation : QList(operationQueue)) {
        if (operation->IsNew())
            run(execute(operation));
    }
}

void AssetBundleLoader::UpdateOperationQueue()
{
    Load load;
    for (const Operation &operation : std::as_const(operationQueue))
        load.add(*operation);

    // Those not admitted go back in their old order. Given A, A, B and enough room, the first A
    // and B move on, while the second A waits until the first has left the queue; it is delayed,
    // not dropped.
    for (const Operation &operation : std::exchange(operationQueueReserve, {})) {
        if (load.hasRoom() && !holdsSameWork(operationQueue, *operation)) {
            operationQueue.append(operation);
            load.add(*operation);
        } else {
            operationQueueReserve.append(operation);
        }
    }
}

} // namespace quorAssetBundles
