/*
 * Downloads a file with a plain GET and keeps it in the cache folder under a name taken from its
 * address. LoadBinaryCoroutine() checks that name, downloads through LoadBinaryCoroutineCore(),
 * and hands the bytes out only after a worker has saved them.
 */
#include "server/static/binary_download.h"

#include "core/files/file_utility.h"
#include "core/files/text_encoding.h"
#include "engine/scene/world.h"
#include "engine/support/log.h"
#include "engine/tasks/answer.h"
#include "server/queue/plain_request.h"

namespace Util::Utility {
namespace {

// Without a separator both searches give -1, so the slice starts at 0 and returns the whole text.
QString lastSegment(const QString &url)
{
    return url.sliced(std::max(url.lastIndexOf('/'), url.lastIndexOf('\\')) + 1);
}

} // namespace

QString MakeImageCachePath(const QString &url, const QString &imageCashDir)
{
    constexpr int longestFileName = 200;
    QString name = lastSegment(url);
    // The limit counts UTF-8 bytes: 70 kana of 3 bytes make 210 and exceed it. A hash then
    // replaces the name, followed by up to four characters of the extension before any question
    // mark, so "photo.jpeg?v=2" would keep "jpeg".
    if (name.toUtf8().size() > longestFileName)
        name = GetSHA256TextString(name) + '.' + name.section('?', 0, 0).section('.', -1).left(4);
    return QString("%1/%2/%3").arg(phone().cacheFolder(), imageCashDir, name);
}

QString cacheFolderFor(const QString &url, const QString &imageCashDir)
{
    return imageCashDir + '/' + GetSHA256TextString(url).left(16);
}

Task<std::optional<QByteArray>> LoadBinaryCoroutine(QString url, QString cashDir, double timeoutSec)
{
    // These names would point at the cache folder or its parent instead of a file in it.
    if (const QString name = lastSegment(url); name.isEmpty() || name == "." || name == "..")
        co_return std::nullopt;
    const std::optional<QByteArray> bytes = co_await LoadBinaryCoroutineCore(url, timeoutSec);
    if (!bytes)
        co_return std::nullopt;
    const auto save = [path = MakeImageCachePath(url, cashDir), data = *bytes] { return SaveFile(path, data); };
    // A failed save also gives nothing, because callers may rely on the file being in the cache.
    co_return co_await onWorker(save) ? bytes : std::nullopt;
}

Task<std::optional<QByteArray>> LoadBinaryCoroutineCore(QString url, double timeoutSec)
{
    if (!IsUrlPath(url))
        co_return std::nullopt;
    const HttpAnswer answer = co_await plainRequest("GET", url, timeoutSec);
    if (answer.error.isEmpty())
        co_return answer.body;
    Log::debug("LoadBinaryCoroutine error[" + answer.error + "]");
    co_return std::nullopt;
}

} // namespace Util::Utility
