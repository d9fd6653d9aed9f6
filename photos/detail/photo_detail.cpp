/*
 * Shows one photo of a list between its neighbours, opens its full-size picture in a viewer and
 * deletes it on request. ShowCoroutine fills the state and then waits until isShown falls, so the
 * handlers that run meanwhile close the view by clearing that flag. Loaded images, arriving frames
 * and finished slides come in as signals that end in showPhotos, which refills the three slide
 * items from m_PhotoDataList and m_PhotoIndex. Full-size bytes are looked up in the loader's cache
 * before the server is asked. m_IsListDirty gathers changes to the album and becomes the result of
 * ShowCoroutine.
 */
#include "photos/detail/photo_detail.h"

#include "core/analytics/action_log_controller.h"
#include "core/files/image_utility.h"
#include "core/prefs/player_pref_manager.h"
#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "core/time/date_utility.h"
#include "core/util/os_info_function.h"
#include "engine/tasks/answer.h"
#include "playroom/challenges/challenge_event_master.h"
#include "server/legacy/quor_processor.h"
#include "ui/errors/error_popup.h"
#include "ui/errors/tell_error.h"
#include "ui/loading/loading_icon.h"
#include "ui/sound/sound_manager.h"

using enum eStringID;
using Detail = quor_1012_photo_detail_Manager;

namespace {

constexpr auto viewerModeKey = "PhotoDetailViewerMode";
enum BackKeyId { HelpPopup = 1011001001, DeletePopup = 1011001003, Viewer = 1011001004 };

// Lowers the pass flag of the operation once the answer is in, so the callers here need not.
Task<LegacyResult> call(quorProcessor::eRESTAPI_Method operation, LegacyArguments arguments)
{
    const LegacyResult result = co_await quorProcessor::GetInstance().call(operation, arguments);
    quorProcessor::GetInstance().lowerPassFlag(operation);
    co_return result;
}

// The server makes an original when it is first asked for, and answers 504 until it has.
Task<LegacyResult> GetPhotoOriginalCoroutine(QString cpid, ePhotoOriginalProjectionType type)
{
    constexpr int mostRequests = 5;
    const LoadingGuard loading;
    for (int requests = 1;; ++requests) {
        const LegacyResult result =
            co_await call(quorProcessor::get_photos_original,
                          {.cdid = app().cdid(), .cpid = cpid, .photoOriginalProjectionType = type});
        // The fifth answer is returned even if it is another 504, so there are at most four waits
        // of a second.
        if (result.responseCode != 504 || requests == mostRequests)
            co_return result;
        co_await seconds(1);
    }
}

QImage centralHalf(const QImage &picture)
{
    // Of 1000 by 800 pixels this keeps the 500 by 400 that begin at (250, 200).
    return picture.copy(picture.width() / 4, picture.height() / 4, picture.width() / 2, picture.height() / 2);
}

eStringID helpOfThisPhone()
{
    const bool isIos = Util::OSInfoFunction::isIos();
    if (UserRegion::GetCurrRegion() == UserRegion::JP)
        return isIos ? QUOR_STR_GUD_PHOTO_VIEW_SAVE_TYPE : QUOR_STR_GUD_PHOTO_VIEW_POST_SNS_HELP;
    return isIos ? QUOR_STR_GUD_PHOTO_VIEW_SAVE_TYPE_US_V3_6_0 : QUOR_STR_GUD_PHOTO_VIEW_POST_SNS_HELP_US_V3_6_0;
}

} // namespace

void Detail::awake()
{
    isExplorable = PlayerPref_Manager::GetEnum(viewerModeKey, Projection::FishEye) == Projection::Equirectangular;
    loader->setEnabled(false);
    connect(loader, &PhotoDetailImageLoader::OnImageLoaded, this, &Detail::showPhotos);
    connect(photoFrameLoader, &PhotoFrameLoader::frameCame, this, &Detail::showPhotos);
    connect(slideView, &PhotoDetailSlideGestureController::OnSnapCompleted, this, [this](int step) {
        // The step is -1, 0 or 1. The strip turns a move past either end into 0, which keeps the
        // index inside the list. It has also put its items back in the centre, so they need
        // refilling for the new index.
        loader->UpdateIndex(m_PhotoIndex += step);
        showPhotos();
    });
}

Task<bool> Detail::ShowCoroutine(bool isPhotoFrameMode, int index, Photos photos, Thumbnails thumbnails)
{
    m_IsPhotoFrameMode = isPhotoFrameMode;
    m_thumbnails = thumbnails;
    m_IsListDirty = false;
    // Needs m_IsPhotoFrameMode and m_thumbnails, and comes before isShown so that the view opens
    // with its items filled.
    Setup(index, photos);
    isShown = true;
    loader->setEnabled(true);
    slideView->setEnabled(!isPhotoFrameMode);
    co_await until([this] { return !isShown; });
    loader->setEnabled(false);
    slideView->setEnabled(false);
    co_return m_IsListDirty;
}

void Detail::Setup(int index, const Photos &photos)
{
    m_PhotoDataList = photos;
    m_PhotoIndex = index;
    loader->Setup(photos, m_IsPhotoFrameMode, index);
    showPhotos();
}

void Detail::showPhotos()
{
    for (int offset = -1; offset <= 1; ++offset) {
        // Past either end value() gives a null photo, which empties that item: at index 0 the left
        // item asks for -1.
        const Photo photo = m_IsPhotoFrameMode && offset != 0 ? nullptr : m_PhotoDataList.value(m_PhotoIndex + offset);
        SetupSlideViewItem(*slideView->frameItems[PhotoDetailSlideGestureController::Center + offset], photo);
    }
    // A single photo is both ends at once: 0 < 1 and 0 >= 0.
    slideView->isLeftEnd = m_PhotoIndex < 1;
    slideView->isRightEnd = m_PhotoIndex >= m_PhotoDataList.size() - 1;
}

void Detail::SetupSlideViewItem(PhotoDetailSlideViewItem &item, const Photo &photo) const
{
    item.isEmpty = !photo;
    if (!photo)
        return;
    // Until the loader has the sharp image the thumbnail stands in; OnImageLoaded leads back here
    // to replace it.
    const QImage sharp = loader->GetTexture(photo->cpid), picture = sharp.isNull() ? m_thumbnails(photo->cpid) : sharp;
    item.image = isExplorable ? centralHalf(picture) : picture;
    item.frame = isExplorable ? QImage() : photoFrameLoader->forScreen(photo->FrameID);
    item.dateText = photo->modifiedDate.isValid() ? Util::DateUtility::ToYYYYMMDDhhmm(photo->modifiedDate) : QString();
    const QStringList eventTags = ChallengeEvent::ChallengeEventMaster::Instance().GetTopOpenCIEventCITag();
    item.isICHeld = !m_IsPhotoFrameMode && !eventTags.isEmpty();
    item.isICSent = photo->IsICSent(eventTags);
}

void Detail::noteChange()
{
    m_IsListDirty = true;
    showPhotos();
}

void Detail::closeAsChanged()
{
    m_IsListDirty = true;
    isShown = false;
}

void Detail::OnValueChangedViewerMode(bool explorable)
{
    ActionLogController::Instance().SendAction_PhotoTransition({"PhotoSelectViewerMode"});
    isExplorable = explorable;
    // SelectedViewMode reads isExplorable, so the flag has to be set first.
    PlayerPref_Manager::SetEnum(viewerModeKey, SelectedViewMode());
    showPhotos();
}

void Detail::OnClickShowViewer()
{
    // A strip in motion has yet to report its new index, and a viewer that is loading or open must
    // not be started twice.
    if (slideView->isAtRest && !m_viewing.isRunning())
        m_viewing = run(showViewer());
}

Task<> Detail::showViewer()
{
    Util::Utility::Play_SE(SE::Yes);
    QByteArray bytes;
    QImage picture;
    {
        // Lives for this block alone, so the loading icon is gone before a popup or the viewer
        // appears.
        const LoadingGuard loading;
        bytes = co_await GetAndCachePhotoOriginalCoroutine(SelectedViewMode());
        picture = co_await onWorker([bytes] { return Util::Utility::MakeTexture(bytes); });
    }
    if (bytes.isEmpty())
        co_return;
    if (picture.isNull())
        co_return co_await ShowErrorPopupCoroutine(QUOR_STR_ERR_PHOTO_VIEW_ERR_PHOTOSTAND);

    isExplorable ? photoSphere->ShowPhotoSphere(picture, bytes) : fishEyeViewer->Show(picture);
    isViewerMode = true;
    const BackEntry back(Viewer, [this] { OnClickHideViewer(); });
    co_await until([this] { return !isViewerMode; });
    isExplorable ? photoSphere->HidePhotoSphere() : fishEyeViewer->Hide();
}

void Detail::OnClickHideViewer()
{
    Util::Utility::Play_SE(SE::Yes);
    isViewerMode = false;
}

Task<QByteArray> Detail::GetAndCachePhotoOriginalCoroutine(Projection type)
{
    // Taken before the waits, so that the bytes are cached under the photo they were asked for
    // even if the selection changes.
    const QString cpid = SelectedPhotoData()->cpid;
    if (const QByteArray kept = loader->GetOriginalPhotoByteCache(cpid, type); !kept.isEmpty())
        co_return kept;

    const LegacyResult result = co_await GetPhotoOriginalCoroutine(cpid, type);
    const QByteArray bytes = result.picture();
    // Incomplete bytes are neither cached nor returned, so a later call asks the server again.
    if (Util::Utility::isWholePicture(bytes)) {
        loader->SetOriginalPhotoCache(cpid, type, bytes);
        co_return bytes;
    }
    // The server no longer has the photo, so the list is out of date: the view closes and
    // ShowCoroutine returns true.
    if (result.responseCode == 404) {
        co_await ShowErrorPopupCoroutine(QUOR_STR_ERR_GENERAL_DELETED);
        closeAsChanged();
    } else if (!result.popupClosed) { // Otherwise the processor has just said why.
        co_await Util::Utility::GetErrorPopupManager()->Tell(ErrorPopup_Manager::eTimeoutServer);
    }
    co_return QByteArray();
}

Task<> Detail::ShowErrorPopupCoroutine(eStringID text)
{
    return tellError(text);
}

Task<> Detail::DeletePhotoCoroutine()
{
    if (!co_await deletePopup->Ask(DeletePopup))
        co_return;
    ActionLogController::Instance().SendAction_PhotoTransition({"PhotoDeletePhoto"});
    const LoadingGuard loading;
    const LegacyResult result =
        co_await call(quorProcessor::delete_photos,
                      {.cdid = app().cdid(), .item = Json::write(QStringList{SelectedPhotoData()->cpid})});
    if (result.popupClosed)
        co_return;
    if (!result.isAnswered())
        co_return co_await ShowErrorPopupCoroutine(QUOR_STR_ERR_PHOTE_DEL_CONNECT_ERR);

    co_await message->ShowMessagePopupCoroutine(textOf(QUOR_STR_GUD_PHOTE_DEL_FINISH));
    if (m_IsPhotoFrameMode)
        co_return closeAsChanged();
    const Photos left = (co_await PhotoAPIUtility::RequestApiGetPhotoList(app().cdid())).photos;
    // Without this the index below would be -1, which SelectedPhotoData can't take.
    if (left.isEmpty())
        co_return closeAsChanged();
    m_IsListDirty = true;
    // The index stays, so the following photo moves into view; after deleting the last of five,
    // min(4, 3) gives 3.
    Setup(std::min(m_PhotoIndex, int(left.size()) - 1), left);
}

void Detail::OnClickHelpButton()
{
    ActionLogController::Instance().SendAction_PhotoTransition({"PhotoOpenHelp"});
    helpText = textOf(helpOfThisPhone());
    run(helpPopup->Ask(HelpPopup));
}

#include "moc_photo_detail.cpp"
