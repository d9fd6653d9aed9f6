/*
 * Reads, writes and classifies files by path for the rest of the app. Failures come back as an
 * empty optional or false, so callers decide what a missing file means.
 */
#include "core/files/file_utility.h"

#include "engine/scene/world.h"
#include "engine/support/log.h"
#include "engine/support/save_whole.h"

#include <QDir>

namespace Util::Utility {

std::optional<QByteArray> ReadFile(const QString &path)
{
    Log::debug("ReadFile: " + path);
    QFile file(path);
    // No value means that the file couldn't be opened; an empty file gives an empty array instead.
    if (path.isEmpty() || !file.open(QIODevice::ReadOnly))
        return std::nullopt;
    return file.readAll();
}

bool SaveFile(const QString &path, const QByteArray &data)
{
    Log::debug("SaveFile: " + path);
    QSaveFile file(path);
    // The order matters: the folder must exist before QSaveFile can create its temporary file
    // there. The first step that fails skips the rest.
    const bool saved = QFileInfo(path).dir().mkpath(".") && file.open(QIODevice::WriteOnly) && saveWhole(file, data);
    if (!saved)
        Log::warning("Could not write a file in " + QFileInfo(path).path()); // Its name may come from a signed address.
    return saved;
}

bool IsExistFile(const QString &path)
{
    // Tries to open it, so a folder or an unreadable file counts as missing.
    return !path.isEmpty() && QFile(path).open(QIODevice::ReadOnly);
}

bool IsUrlPath(const QString &path)
{
    return path.startsWith("http");
}

bool IsTemporaryCachePath(const QString &path)
{
    // Cleaning resolves "..", so "/cache/../data/a" counts as "/data/a". The slash at the end
    // keeps "/cache2/a" from passing for "/cache"; the cache folder itself gives false.
    return QDir::cleanPath(path + '/').startsWith(QDir::cleanPath(phone().cacheFolder()) + '/');
}

qint64 GetFreeStorageSizeOfPersistentData()
{
    return phone().freeBytes();
}

} // namespace Util::Utility
