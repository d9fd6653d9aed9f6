/*
 * Gets a photo's picture by its id, from a PNG file in the cache folder if that can be read, and
 * otherwise from the server. Reading, decoding and saving run on a worker. A newly saved file may
 * push the folder over its limit, and then trim removes older ones.
 */
#include "photos/records/picture_store.h"

#include "core/files/file_utility.h"
#include "core/files/image_utility.h"
#include "core/state/global_params.h"
#include "engine/tasks/answer.h"
#include "server/queue/api_controller.h"
#include "server/rest/photo_requests.h"

using namespace Util::Utility;

namespace {

void trim(const QDir &folder, qint64 mostBytes)
{
    qint64 bytes = 0;
    for (const QFileInfo &file : folder.entryInfoList({"*.png"}, QDir::Files, QDir::Time)) {
        // The files come newest first, so the sum passes the limit at the older ones. With a limit
        // of 200 MB and files of 120, 70 and 30 MB, the sums are 120, 190 and 220, and only the
        // third goes.
        if ((bytes += file.size()) > mostBytes)
            QFile::remove(file.filePath());
    }
}

} // namespace

Task<QImage> PictureStore::load(QString cpid) const
{
    if (cpid.isEmpty())
        co_return {};
    // The encoding also covers slashes, so an id stays a single file name.
    const QString path = QString("%1/%2/").arg(phone().cacheFolder(), folder) + QUrl::toPercentEncoding(cpid) + ".png";
    if (QFile::exists(path)) {
        // A file that gives no picture counts as not cached, and the server is asked.
        if (const QImage kept = co_await onWorker([path] { return ReadTextureFromFile(path); }); !kept.isNull())
            co_return kept;
    }

    const ApiProc proc = co_await send(quorAPIRequest_GetPhotosThumbnail(app().cdid(), cpid, "png", size));
    if (!proc->IsSuccess())
        co_return {};
    co_return co_await onWorker([path, cpid, base64 = proc->IAPI().GetResponseBytes(), limit = mostBytes] {
        const QByteArray bytes = QByteArray::fromBase64(base64);
        const QImage picture = MakeTexture(bytes, cpid);
        // Only bytes that decode are kept, and trimming follows only a successful save in a store
        // with a limit.
        if (!picture.isNull() && SaveFile(path, bytes) && limit)
            trim(QFileInfo(path).dir(), *limit);
        return picture;
    });
}
