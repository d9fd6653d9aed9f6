/*
 * Runs the popup that first asks about a download and then shows its progress.
 * PopupConfirmDialog() puts up the question and waits until a button changes m_status through
 * close(); after a yes the same popup returns as a progress display, which update() refreshes from
 * the shared DownloadStatus. askForAll() asks once for several directories and stores the answer
 * for each, and later calls of PopupConfirmDialog() use these up instead of asking.
 */
#include "server/download/download_confirm_progress.h"

#include "core/files/text_encoding.h"
#include "core/texts/text_manager.h"
#include "engine/support/log.h"
#include "ui/screen/input_block.h"

namespace {

// Directories without a text of their own get the question about food, for example
// purchase_divided.
eStringID questionFor(ServerDirectory directory)
{
    switch (directory) {
    case ServerDirectory::fashions: return eStringID::QUOR_STR_GUD_ASSETDL_REQ_DL_CUSTOMIZE;
    case ServerDirectory::messagecards: return eStringID::QUOR_STR_GUD_ASSETDL_REQ_DL_MSGFOOD;
    default: return eStringID::QUOR_STR_GUD_ASSETDL_REQ_DL_FOOD;
    }
}

} // namespace

void DownloadConfirmProgress::awake()
{
    // A screen may block input while it waits for the answer. Without the exemption the buttons
    // would be blocked too, and the wait would not end.
    UIDisabledManager::exempt(item());
}

Task<DownloadConfirmProgress::ConfirmStatus>
DownloadConfirmProgress::PopupConfirmDialog(std::shared_ptr<const DownloadStatus> dlstatus, int BGMaskLevel)
{
    if (dlstatus && m_answeredAhead.contains(dlstatus->GetServerDirectory())) {
        // take() removes the answer, so it serves one download. m_downloadStatus is left alone,
        // which keeps the progress on the total that askForAll() set.
        m_status = m_answeredAhead.take(dlstatus->GetServerDirectory());
        EnableProgressPopupCanvas(m_status == ConfirmStatus::ConfirmDownload);
        co_return m_status;
    }
    m_status = ConfirmStatus::Nofile;
    m_downloadStatus = dlstatus;
    isAsking = true;
    // Drops m_downloadStatus if there is nothing to download, so the check below covers both a
    // null status and an empty one.
    EnableProgressPopupCanvas(true);
    if (!m_downloadStatus)
        co_return m_status;

    isDimmed = BGMaskLevel & DimBehindQuestion;
    title = textOf(questionFor(dlstatus->GetServerDirectory()));
    UpdateTotalDownloadSize();
    m_status = ConfirmStatus::Wait;
    // The popup may be destroyed during the wait. The pointer lives in the coroutine and not in
    // the popup, so it can still be checked, and must be before any member is touched.
    const QPointer self(this);
    co_await until([&] { return !self || m_status != ConfirmStatus::Wait; });
    if (!self)
        co_return ConfirmStatus::ConfirmCancel;

    // close() has hidden the popup by now. After a yes it is shown again as progress, with the
    // dimming chosen for that part: a mask of 1 dims the question only, 3 dims both.
    isDimmed = BGMaskLevel & DimBehindProgress;
    EnableProgressPopupCanvas(m_status == ConfirmStatus::ConfirmDownload);
    co_return m_status;
}

Task<> DownloadConfirmProgress::askForAll(std::shared_ptr<const DownloadStatus> all)
{
    const QPointer self(this);
    const ConfirmStatus answer = co_await PopupConfirmDialog(all, DimBehindBoth);
    if (!self)
        co_return;
    for (const ServerDirectory directory : all->directories())
        m_answeredAhead.insert(directory, answer);
}

void DownloadConfirmProgress::EnableProgressPopupCanvas(bool enable)
{
    if (!m_downloadStatus)
        return;
    if (m_downloadStatus->GetTotalCount() == 0)
        m_downloadStatus.reset();
    // A delayed closing from the previous download must not hide the one that begins now.
    m_closing.stop();
    // Answers still stored mean that more downloads are to come, so the popup stays a little
    // longer. With the last answer taken, it closes at once.
    if (isShown && !enable && m_downloadStatus && !m_answeredAhead.isEmpty()) {
        m_closing = run([this]() -> Task<> {
            co_await seconds(0.5); // Or the popup would go and come again when the next of them begins.
            isShown = false;
        });
    } else {
        isShown = enable && m_downloadStatus;
    }
}

void DownloadConfirmProgress::UpdateTotalDownloadSize()
{
    if (!m_downloadStatus)
        return;
    const QString size = Util::Utility::GetByteString(m_downloadStatus->GetTotalDownloadSize());
    Log::debug("Download size: " + size);
    sizeText = textOf(eStringID::QUOR_STR_GUD_ASSETDL_REQ_DL_VOLUME_REPL).replace("[DATA]", size);
}

void DownloadConfirmProgress::OnClickStopDownload()
{
    if (m_status != ConfirmStatus::ConfirmDownload)
        return;
    // Comes before the cancelling, so that GetStatus() already tells of the stop while loads are
    // being ended.
    close(ConfirmStatus::StopDownload);
    // The directories still to come were agreed to with the same question, so stopping declines
    // them as well.
    for (ConfirmStatus &ahead : m_answeredAhead)
        ahead = ConfirmStatus::ConfirmCancel;
    quorAssetBundles::AssetBundleLoader::Instance().CancelAllLoading(true);
    Log::debug(world().clock().local().toString("HHmmss:zzz ") + "[DownloadSizeAssetBundle:Canceled] ");
}

void DownloadConfirmProgress::close(ConfirmStatus status)
{
    m_status = status;
    isShown = false;
    isAsking = false;
}

void DownloadConfirmProgress::update()
{
    // A hidden popup counts as a total of 0, which also keeps the division below from dividing by
    // zero.
    const int total = isShown && m_downloadStatus ? m_downloadStatus->GetTotalCount() : 0;
    if (total < 1)
        return;
    // More finishes can be reported than were counted; the counter then stays at 2/2 instead of
    // showing 3/2.
    const int finished = std::min(m_downloadStatus->GetDownloadCount(), total);
    counterText = QString("%1/%2").arg(finished).arg(total);
    progress = qreal(finished) / total;
}

#include "moc_download_confirm_progress.cpp"
