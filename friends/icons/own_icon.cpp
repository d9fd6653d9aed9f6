/*
 * Loads, uploads and deletes the photos of the owner's robots over the photo server's own
 * requests. LoadIconCoroutine() needs the profile first, because its photo id and update time
 * decide whether the cached file will do or the photo must be fetched. SendIconCoroutine() writes
 * a new photo to the same file cache and notes it in FriendCaches, so that other views needn't ask
 * for it again.
 */
#include "friends/icons/own_icon.h"

#include "core/state/global_params.h"
#include "core/time/date_utility.h"
#include "friends/service/friend_caches.h"
#include "friends/service/friend_calls.h"
#include "server/queue/api_controller.h"
#include "server/rest/photo_requests.h"

#include <QBuffer>

namespace quor_1072_friend_SM {
namespace {

constexpr int fullSize = FriendIconManager::FullSize;

// A time that can't be read becomes 0, so a file saved with it counts as outdated for a photo with
// a real update time.
double secondsOf(const QString &photoServerTime)
{
    const auto time = Util::DateUtility::RobotProfilePhotoToDateTime(photoServerTime);
    return time ? Util::DateUtility::ToUnixTime(*time) : 0;
}

QByteArray asJpeg(const QImage &photo)
{
    QBuffer buffer;
    photo.save(&buffer, "jpeg", 75);
    return buffer.data();
}

void noteInCaches(const QString &ppid, double updateAt, const QImage &photo)
{
    FriendCaches &caches = FriendCaches::get();
    // The cached profile may be missing or belong to another robot than the one now selected; then
    // it must stay as it is.
    if (!caches.myProfileCache || caches.m_cachedCdid != app().cdid())
        return;
    caches.myProfileCache->profilePhotoId = ppid;
    caches.myProfileCache->profilePhotoUpdateAt = updateAt;
    caches.myProfileIconCache = photo;
}

} // namespace

Task<std::optional<OwnProfileAndIcon>> LoadIconCoroutine(RobotInfo robot, bool isFront)
{
    const auto data = co_await RequestFriendQueryCoroutine(quorAPIRequest_AppSyncFriendQueryRobotProfile(robot.cdid),
                                                           {.showLoadingIcon = isFront, .ignoreError = !isFront});
    if (!data)
        co_return std::nullopt;
    const auto profile = bodyOf(data->robotProfile);
    if (profile.cdid.isEmpty()) {
        // In the background the caller just gets nothing, without a notice.
        if (isFront)
            co_await tellOfUselessAnswer();
        co_return std::nullopt;
    }
    const FriendPhoto photo{robot.cdid, profile.profilePhotoId, robot.bodyColor, profile.profilePhotoUpdateAt};
    // Without a photo id this is already the default icon, so the request below is sent only for a
    // robot that has a photo but no usable file.
    if (const FriendIcon icon = FriendIconManager::ReadFromFileOrDefault(photo, fullSize))
        co_return OwnProfileAndIcon{profile, icon};

    const quorAPIRequest_GetRobotProfilePhotos request(robot.cdid, fullSize, photo.ppid);
    const ApiProc proc = co_await (isFront ? sendWithLoadingIcon(request) : send(request));
    FriendIcon icon;
    if (const auto answer = proc->read<ProfilePhoto>()) {
        icon.image = FriendIconManager::decode(answer->image, fullSize);
        FriendIconManager::SaveToFile(robot.cdid, secondsOf(answer->updated_at), answer->image, fullSize);
    } else if (proc->status() != 404) {
        if (isFront)
            co_await quorAPIController::ProcGeneralErrorDialog(proc);
        co_return std::nullopt;
    }
    co_return OwnProfileAndIcon{profile, icon ? icon : FriendIconManager::GetDefaultIcon(robot.bodyColor)};
}

Task<std::optional<QString>> SendIconCoroutine(QImage photo, QString ppid)
{
    // Kept from the start, so that the request and the file belong to the same robot even if
    // another is selected during the wait.
    const QString cdid = app().cdid();
    ApiProc proc;
    if (photo.isNull()) {
        const Deletion deletion = co_await deleteWithLoadingIcon(quorAPIRequest_DeleteRobotProfilePhotos(cdid));
        proc = deletion.proc;
        // A delete that isn't done falls through to the error dialog at the end, with the request
        // that failed.
        if (deletion.isDone) {
            noteInCaches("", 0, {});
            co_return QString();
        }
    } else {
        const QByteArray jpeg = asJpeg(photo);
        // Without a photo id there is nothing to replace, so the photo is posted as a new one;
        // otherwise it is put in the old one's place.
        if (ppid.isEmpty())
            proc = co_await sendWithLoadingIcon(quorAPIRequest_PostRobotProfilePhotos(cdid, jpeg));
        else
            proc = co_await sendWithLoadingIcon(quorAPIRequest_PutRobotProfilePhotos(cdid, ppid, jpeg));
        if (const auto uploaded = proc->read<UploadedProfilePhoto>()) {
            // Saves the very bytes that were sent, under the server's time and not the phone's,
            // because later update times are compared with it.
            FriendIconManager::SaveToFile(cdid, secondsOf(uploaded->uploadedAt), jpeg.toBase64(), fullSize);
            noteInCaches(uploaded->ppid, secondsOf(uploaded->uploadedAt), photo);
            co_return uploaded->ppid;
        }
    }
    co_await quorAPIController::ProcGeneralErrorDialog(proc);
    co_return std::nullopt;
}

} // namespace quor_1072_friend_SM
