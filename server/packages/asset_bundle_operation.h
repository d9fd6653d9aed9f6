#pragma once

#include "core/texts/string_id.h"
#include "engine/tasks/task.h"
#include "server/static/server_data_utility.h"

namespace quorAssetBundles {

enum class AssetBundleOperationState { New, Processing, Done, Canceled };

enum class AssetBundleOperationErrorType {
    UpdateMasterError,
    UpdateMasterErrorNotFound,
    DownloadError,
    DownloadTimeoutError,
    NetworkNotReachableError,
    CRCMismatch,
    NotEnoughStrage,
    MasterNotLoaded,
    UnknownAssetBundle,
    SkipUncachedFile,
};

struct AssetBundleOperationError {
    AssetBundleOperationErrorType Type;
    QString detail = {}; // For the log: the package, its address, what the transport said.

    QString logText() const;
    // Only a full storage is something that the owner can help.
    bool IsNeedOpenErrorDialog() const { return ErrorDialogMsgStringID().has_value(); }
    int ErrorDialogDispPriority() const;
    std::optional<eStringID> ErrorDialogMsgStringID() const;
};

// One piece of work in the loader's queue.
class AssetBundleOperation {
public:
    enum class Kind { LOAD, RELEASE, UPDATE };

    AssetBundleOperation(Kind type, ServerDirectory directory, const QString &name)
        : Type(type), Dir(directory), AssetBundleName(name)
    {}
    virtual ~AssetBundleOperation() = default;

    bool IsNew() const { return State == AssetBundleOperationState::New; }
    bool IsProcessing() const { return State == AssetBundleOperationState::Processing; }
    bool IsDone() const { return State == AssetBundleOperationState::Done; }
    bool IsCanceled() const { return State == AssetBundleOperationState::Canceled; }
    bool hasEnded() const { return IsDone() || IsCanceled(); }
    bool IsCached() const { return OmitLimiter; }
    bool IsError() const { return Error.has_value(); }
    bool IsSuccess() const { return IsDone() && !IsError(); }
    bool failedWith(AssetBundleOperationErrorType type) const { return Error && Error->Type == type; }

    virtual Task<> Execute() = 0;
    bool Cancel();

    const Kind Type;
    const ServerDirectory Dir;
    const QString AssetBundleName;
    qint64 Size = 0;
    bool OmitLimiter = false; // Needs no network, and so weighs little in the queue.
    AssetBundleOperationState State = AssetBundleOperationState::New;
    std::optional<AssetBundleOperationError> Error;

protected:
    void SetError(const AssetBundleOperationError &error);
};

using Operation = std::shared_ptr<AssetBundleOperation>;

// `co_await operation` waits until it is done or cancelled, and tells whether it succeeded.
Task<bool> operator co_await(Operation operation);

// Shows the most pressing of the operations' errors that the owner should hear of, if any, and waits for the popup.
Task<> showErrorDialog(QList<Operation> operations);

} // namespace quorAssetBundles
