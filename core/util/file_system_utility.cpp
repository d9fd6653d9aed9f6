/*
 * Creates, deletes, copies and moves whole folders, reporting failure by returning false. Copying
 * and renaming first check that the source is a folder and log an error if it isn't; nothing is
 * rolled back after a failure.
 */
#include "core/util/file_system_utility.h"

#include "engine/support/log.h"

#include <QDir>

namespace FileSystemUtility {

namespace {

bool sourceExists(const QString &path)
{
    if (QFileInfo(path).isDir())
        return true;
    Log::error("Source directory does not exist or could not be found: " + path);
    return false;
}

} // namespace

bool CreateDirectoryIfNotExists(const QString &path)
{
    return QDir().mkpath(path);
}

bool DeleteDirectoryIfExists(const QString &path)
{
    // Asked first, because to QDir an empty path is the working directory.
    return !QFileInfo(path).isDir() || QDir(path).removeRecursively();
}

bool DirectoryCopy(const QString &sourceDirName, const QString &destDirName, bool copySubDirs,
                   const OnProgress &onProgress)
{
    if (!sourceExists(sourceDirName))
        return false;
    const QDir source(sourceDirName);
    const QDir destination(destDirName);
    // Listed before the destination is made: when a is copied into a new a/b, b would otherwise be
    // among the folders to copy.
    const QStringList folders = source.entryList(QDir::Dirs | QDir::Hidden | QDir::NoDotAndDotDot);
    if (!CreateDirectoryIfNotExists(destDirName))
        return false;

    const QStringList files = source.entryList(QDir::Files | QDir::Hidden);
    float count = 0;
    for (const QString &file : files) {
        // Reported before the file is copied and counted per folder: the first of four files gives
        // 0.25, and each subfolder starts again.
        if (onProgress)
            onProgress(destination.filePath(file), ++count / float(files.size()));
        // QFile::copy doesn't overwrite, so a file already present at the destination ends the
        // copy with false.
        if (!QFile::copy(source.filePath(file), destination.filePath(file)))
            return false;
    }
    return !copySubDirs || std::all_of(folders.begin(), folders.end(), [&](const QString &folder) {
        return DirectoryCopy(source.filePath(folder), destination.filePath(folder), true, onProgress);
    });
}

bool DirectoryRename(const QString &sourceDirName, const QString &destDirName)
{
    if (!sourceExists(sourceDirName))
        return false;
    // Must come before the deletion below, which would remove the source when both paths are the
    // same.
    if (QFileInfo(sourceDirName) == QFileInfo(destDirName))
        return true;
    const QString destination = QFileInfo(destDirName).canonicalFilePath();
    // An empty canonical path means that there is no destination to clear. The added slash keeps
    // /data/a from passing for a parent of /data/ab.
    if (!destination.isEmpty() && QFileInfo(sourceDirName).canonicalFilePath().startsWith(destination + '/'))
        return false; // Clearing the place would delete the source with it.
    return DeleteDirectoryIfExists(destDirName) && QDir().rename(sourceDirName, destDirName);
}

} // namespace FileSystemUtility
