#include "server/packages/asset_bundle_operation.h"

#include "core/texts/text_manager.h"
#include "engine/support/log.h"
#include "ui/errors/error_popup.h"

namespace quorAssetBundles {

using enum AssetBundleOperationErrorType;

QString AssetBundleOperationError::logText() const
{
    static const QMap<AssetBundleOperationErrorType, QString> headlines{
        {UpdateMasterError, "Failed to update master"},
        {UpdateMasterErrorNotFound, "Failed to update master (file not found)"},
        {DownloadError, "Failed to download AssetBundle: "},
        {DownloadTimeoutError, "Timeout to download AssetBundle: "},
        {NetworkNotReachableError, "Network not reachable to download AssetBundle: "},
        {CRCMismatch, "CRC mismach: "},
        {NotEnoughStrage, "Not enough strage to download Assetbundle : "},
        {MasterNotLoaded, "Manifest must be loaded."},
        {UnknownAssetBundle, "Unknown AssetBundle: "},
        {SkipUncachedFile, "Skip Load AssetBundle: "},
    };
    return headlines[Type] + detail;
}

int AssetBundleOperationError::ErrorDialogDispPriority() const
{
    return Type == NotEnoughStrage ? 10 : 0;
}

std::optional<eStringID> AssetBundleOperationError::ErrorDialogMsgStringID() const
{
    return Type == NotEnoughStrage ? std::optional(eStringID::QUOR_STR_ERR_OZLEPLAY_LOW_FREESPACE) : std::nullopt;
}

bool AssetBundleOperation::Cancel()
{
    State = AssetBundleOperationState::Canceled;
    return true;
}

void AssetBundleOperation::SetError(const AssetBundleOperationError &error)
{
    if (IsCanceled())
        return;
    Error = error;
    State = AssetBundleOperationState::Done;
    if (error.Type != SkipUncachedFile)
        Log::error("[AssetBundleLoader] " + error.logText());
}

Task<bool> operator co_await(Operation operation)
{
    co_await until([&] { return operation->hasEnded(); });
    co_return operation->IsSuccess();
}

Task<> showErrorDialog(QList<Operation> operations)
{
    operations.removeIf([](const Operation &each) { return !each->Error || !each->Error->IsNeedOpenErrorDialog(); });
    if (operations.isEmpty())
        co_return;
    const Operation worst = *std::max_element(operations.begin(), operations.end(), [](const auto &a, const auto &b) {
        return a->Error->ErrorDialogDispPriority() < b->Error->ErrorDialogDispPriority();
    });
    const QString text = textOf(*worst->Error->ErrorDialogMsgStringID());
    if (auto *popup = Util::Utility::GetErrorPopupManager())
        co_await popup->Tell(ErrorPopup_Manager::eGeneric, text);
}

} // namespace quorAssetBundles
