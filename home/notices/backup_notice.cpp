/*
 * Shows the backup notice for the selected robot unless the server's popup history says it was
 * displayed, then tells the server. The request from requestPopupHistory() must be done before
 * ProcPopupHistoryCoroutine() reads it.
 */
#include "home/notices/backup_notice.h"

#include "core/region/user_region.h"
#include "core/state/global_params.h"
#include "server/queue/api_controller.h"
#include "server/rest/robot_requests.h"
#include "ui/navigation/back_key_manager.h"

namespace {

using HistoryRequest = quorAPIRequest_GetRobotsPopupHistories;

constexpr int backKeyId = 1004003;

bool wasDisplayed(const HistoryRequest::ResponseBody &history, const QString &cdid)
{
    // Searches from the end, so the last matching entry decides. No entry, or one without the
    // flag, counts as not displayed.
    const auto last = std::find_if(history.rbegin(), history.rend(), [&](const RobotPopupHistory &entry) {
        return entry.cdid == cdid && entry.popupId == HistoryRequest::BACKUP_BIO_INFO;
    });
    return last != history.rend() && last->hasPopupDisplayed.value_or(false);
}

} // namespace

ApiProc BackupNotice::requestPopupHistory()
{
    return quorAPIController::Instance().Request(HistoryRequest(app().cdid()));
}

Task<> BackupNotice::ProcPopupHistoryCoroutine(ApiProc request)
{
    // Kept from before the popup, so the report names this robot even if the selection changes
    // meanwhile.
    const QString cdid = app().cdid();
    const auto history = request->read<HistoryRequest::ResponseBody>();
    if (!history || !Util::Utility::IsNeedBackupBioInfoFeature() || wasDisplayed(*history, cdid))
        co_return;
    {
        const BackEntry back(backKeyId, [this] { backupBioInfoPopup->OnClickYesButton(); });
        co_await backupBioInfoPopup->Ask();
    }
    // Sent after the answer. If it fails, the notice comes again next time.
    co_await sendWithLoadingIcon(quorAPIRequest_PostRobotsPopupHistories(cdid, HistoryRequest::BACKUP_BIO_INFO));
}

#include "moc_backup_notice.cpp"
