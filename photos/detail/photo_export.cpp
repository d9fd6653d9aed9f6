/*
 * Saves the full-size photo in view to the album folder or hands it to another app. Both ways run
 * through the same steps: askAboutFrame, then finishedPicture, which gets the original from the
 * detail manager and draws the frame over it if wanted, and then a write on a worker. The three
 * buttons share the handle m_export, so one export runs at a time. The choice of frame passes from
 * chooseFrame through m_withFrame to the waiting askAboutFrame. A step that fails or is cancelled
 * returns an empty value or false, and the export ends there.
 */
#include "photos/detail/photo_export.h"

#include "core/analytics/action_log_controller.h"
#include "core/files/file_utility.h"
#include "core/files/image_utility.h"
#include "core/files/photo_album.h"
#include "core/permissions/permission_utility.h"
#include "core/prefs/player_pref_manager.h"
#include "core/texts/text_manager.h"
#include "engine/tasks/answer.h"
#include "ui/guidance/confirm_open_url.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/screens.h"
#include "ui/popups/dialog_managers.h"
#include "ui/sound/sound_manager.h"

#include <QBuffer>
#include <QPainter>

using enum eStringID;
using enum ePhotoOriginalProjectionType;
using Detail = quor_1012_photo_detail_Manager;

namespace {

namespace PhotoKPI {
// These go into the action log as 1, 2 and 3, so a new kind belongs at the end.
enum PhotoType { WithFrame = 1, WithoutFrame, Equirectangular };
}

// Tells whether the photo has a frame, not whether the owner wants it drawn; the log gets that
// choice as a separate argument.
PhotoKPI::PhotoType kindOf(const Photo &photo, ePhotoOriginalProjectionType type)
{
    if (type == Equirectangular)
        return PhotoKPI::Equirectangular;
    return photo->FrameID.isEmpty() ? PhotoKPI::WithoutFrame : PhotoKPI::WithFrame;
}

QString albumNameOf(const Photo &photo, ePhotoOriginalProjectionType type)
{
    // A photo without a valid date is named after the current time, so saving it again later makes
    // another file.
    const QDateTime taken = photo->modifiedDate.isValid() ? photo->modifiedDate : world().clock().local();
    return taken.toString("yyyyMMddHHmmss") + (type == Equirectangular ? "ex" : "") + ".jpeg";
}

Task<bool> write(QString path, QByteArray bytes)
{
    // The lambda copies path and bytes, since this function can return before the worker is done
    // with them.
    return onWorker([=] { return Util::Utility::SaveFile(path, bytes); });
}

// Of the photos that were taken in one second, the first to be saved keeps the plain name.
QString freeNameFor(const QString &cpid, const QString &folder, const QString &plainName)
{
    constexpr auto key = "SavedPhotoNames";
    auto photos = PlayerPref_Manager::GetObjectAsJson<QMap<QString, QString>>(key);
    QString name = plainName;
    // Stops at a name that is free or already this photo's, so saving a photo again overwrites its
    // own file. With a.jpeg and a-2.jpeg held by others it arrives at a-3.jpeg; each try starts
    // from plainName, so the numbers don't pile up.
    for (int number = 2; Util::Utility::IsExistFile(folder + '/' + name) && photos.value(name) != cpid; ++number)
        name = QString(plainName).replace(".", QString("-%1.").arg(number));
    // A name whose file has been removed passes to the new photo, replacing the old entry.
    if (photos.value(name) != cpid) {
        photos[name] = cpid;
        PlayerPref_Manager::SetObjectAsJson(key, photos);
        PlayerPref_Manager::Save();
    }
    return name;
}

Task<bool> SaveImageCoroutine(QByteArray image, QString cpid, QString plainName)
{
    const LoadingGuard loading;
    const QString folder = Util::Utility::GetPhotoSavePath();
    if (!co_await Util::PermissionUtility::RuntimePermitAndroidForWrite())
        co_return false;
    const QString fileName = freeNameFor(cpid, folder, plainName);
    if (!co_await write(folder + '/' + fileName, image))
        co_return false;
    co_return co_await Util::Utility::CheckExistFileCoroutine(folder, fileName);
}

} // namespace

QByteArray CompositeImage(const QByteArray &photo, const QImage &frame)
{
    constexpr int side = 2560, quality = 75;
    const QImage picture = Util::Utility::MakeTexture(photo);
    if (picture.isNull() || frame.isNull())
        return {};
    // JPEG has no transparency, hence RGB32. A picture that isn't square is stretched to fit, as
    // is the frame.
    QImage composed = picture.convertToFormat(QImage::Format_RGB32)
                          .scaled(side, side, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
    QPainter painter(&composed);
    painter.setRenderHint(QPainter::SmoothPixmapTransform);
    painter.drawImage(composed.rect(), frame);
    // The painter has to let go of the image before it is saved.
    painter.end();
    QBuffer jpeg;
    composed.save(&jpeg, "jpeg", quality);
    return jpeg.data();
}

void PhotoExport::OnClickSaveOriginalFishEyeButton()
{
    if (!m_export.isRunning())
        m_export = run(SaveOriginalPhotoCorouine(FishEye));
}

void PhotoExport::OnClickSaveOriginalEquirectangularButton()
{
    if (!m_export.isRunning())
        m_export = run(SaveOriginalPhotoCorouine(Equirectangular));
}

void PhotoExport::OnClickSNSButton()
{
    if (!m_export.isRunning())
        m_export = run(SNSButtonCoroutine(photoDetailManager->SelectedViewMode()));
}

void PhotoExport::chooseFrame(bool withFrame)
{
    // Comes first, because askAboutFrame reads it once the popup has its answer.
    m_withFrame = withFrame;
    framePopup->OnClickYesButton();
}

// Only the round picture takes a frame.
Task<std::optional<bool>> PhotoExport::askAboutFrame(Projection type)
{
    Util::Utility::Play_SE(SE::Yes);
    // False means go on without a frame and without asking; a cancelled popup gives nullopt, which
    // ends the export.
    if (type != FishEye || photoDetailManager->SelectedPhotoData()->FrameID.isEmpty())
        co_return false;
    co_return co_await framePopup->Ask(Screens::PhotoViewer) ? std::optional(m_withFrame) : std::nullopt;
}

Task<QByteArray> PhotoExport::finishedPicture(Projection type, bool withFrame)
{
    const LoadingGuard loading;
    const QString frameId = photoDetailManager->SelectedPhotoData()->FrameID;
    const QByteArray original = co_await photoDetailManager->GetAndCachePhotoOriginalCoroutine(type);
    if (original.isEmpty() || !withFrame)
        co_return original;

    const QImage frame = co_await photoDetailManager->photoFrameLoader->forSaving(frameId);
    const QByteArray composed = co_await onWorker([=] { return CompositeImage(original, frame); });
    // A null frame also ends up here, as CompositeImage returns nothing for it.
    if (composed.isEmpty())
        co_await SimplePopupNormalManager::Instance().Tell({.descCenter = textOf(QUOR_STR_ERR_GENERAL_UNKNOWN_ERR)});
    co_return composed;
}

Task<> PhotoExport::SaveOriginalPhotoCorouine(Projection type)
{
    isSharing = false;
    const std::optional<bool> withFrame = co_await askAboutFrame(type);
    if (!withFrame)
        co_return;
    const Photo photo = photoDetailManager->SelectedPhotoData();
    ActionLogController::Instance().SendAction_PhotoDownload(photo->cpid, kindOf(photo, type), *withFrame);
    const QByteArray image = co_await finishedPicture(type, *withFrame);
    if (image.isEmpty())
        co_return;
    if (co_await SaveImageCoroutine(image, photo->cpid, albumNameOf(photo, type)))
        co_await photoDetailManager->message->ShowMessagePopupCoroutine(textOf(QUOR_STR_GUD_PHOTO_SAVE_FINISH));
    else
        co_await Detail::ShowErrorPopupCoroutine(QUOR_STR_ERR_PHOTO_SAVE_LOW_FREESPACE);
}

Task<> PhotoExport::SNSButtonCoroutine(Projection type)
{
    isSharing = true;
    const std::optional<bool> withFrame = co_await askAboutFrame(type);
    if (!withFrame)
        co_return;
    const Photo photo = photoDetailManager->SelectedPhotoData();
    ActionLogController::Instance().SendAction_PhotoShare(photo->cpid, kindOf(photo, type), *withFrame);
    const LoadingGuard loading;
    const QByteArray image = co_await finishedPicture(type, *withFrame);
    if (image.isEmpty())
        co_return;
    // One fixed name, so each share overwrites the picture of the one before.
    const QString path = phone().cacheFolder() + "/SNS/tmp.jpeg";
    if (!co_await write(path, image))
        co_return co_await Detail::ShowErrorPopupCoroutine(QUOR_STR_ERR_PHOTO_SAVE_LOW_FREESPACE);
    if (!phone().share({}, {path}))
        copyForOwner(path);
}

#include "moc_photo_export.cpp"
