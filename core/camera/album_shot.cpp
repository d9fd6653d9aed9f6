/*
 * Takes a picture of the given items and stores it in the album folder as a JPEG named after the
 * time. The picture comes first, then the permission, the sound and flash, the encoding, the
 * writing on a worker thread and the report to the album. A failure or refusal ends the task at
 * that step.
 */
#include "core/camera/album_shot.h"

#include "core/files/photo_album.h"
#include "core/permissions/permission_utility.h"
#include "engine/scene/world.h"
#include "engine/support/log.h"
#include "engine/tasks/answer.h"
#include "engine3d/effects/snapshot.h"

#include <QDir>

#include <unistd.h>

namespace {

// Under the name of the next second that is free. Empty when it can't be written.
QString store(const QByteArray &jpeg, const QString &folder, QDateTime time)
{
    QDir().mkpath(folder);
    for (;; time = time.addSecs(1)) {
        const QString name = time.toString("yyyyMMddHHmmss") + "ar.jpeg";
        QFile file(folder + '/' + name);
        // NewOnly checks for the name and claims it in one step, so two shots of one second can't
        // overwrite each other: the later one goes from ...00ar.jpeg to ...01ar.jpeg.
        if (!file.open(QIODevice::WriteOnly | QIODevice::NewOnly)) {
            // Only a taken name is worth another try. With a folder that can't be written, the
            // loop would never end.
            if (file.exists())
                continue;
            return {};
        }
        if (file.write(jpeg) == jpeg.size() && file.flush() && fsync(file.handle()) == 0)
            return name;
        // Half a picture must not stay behind under a name that looks finished.
        file.remove();
        return {};
    }
}

} // namespace

Task<AlbumShot::Outcome> AlbumShot::take(QList<QPointer<QQuickItem>> layers, std::function<void()> flash)
{
    // Read before the first wait, so that a slow answer to the permission dialog doesn't change
    // the name.
    const QDateTime now = world().clock().local();
    const QImage picture = co_await Snapshot::take(layers);
    if (picture.isNull())
        co_return Outcome::Failed;
    if (!co_await Util::PermissionUtility::RuntimePermitAndroidForWrite())
        co_return Outcome::Refused;

    Util::Utility::PlayShutterSound();
    if (flash)
        flash();
    const QByteArray jpeg = co_await Snapshot::toJpeg(picture);
    const QString folder = Util::Utility::GetPhotoSavePath();
    const QString name = co_await onWorker([=] { return store(jpeg, folder, now); });
    if (name.isEmpty()) {
        Log::error("The picture can't be saved in " + folder);
        co_return Outcome::Failed;
    }
    co_await Util::Utility::CheckExistFileCoroutine(folder, name);
    // The caller's button stays off until the task ends, so this also spaces the shots by at least
    // 0.8 seconds.
    co_await seconds(TAKE_SCREEN_SHOT_DELAY);
    co_return Outcome::Saved;
}
