#pragma once

#include <QString>

#include <functional>

// Each operation answers whether it went well.
namespace FileSystemUtility {

// Told of each file before it is copied, and which share of its own folder's files that makes.
using OnProgress = std::function<void(const QString &destinationPath, float progress)>;

bool CreateDirectoryIfNotExists(const QString &path);
bool DeleteDirectoryIfExists(const QString &path);

// Overwrites nothing: a file that is already there ends the copy as failed.
bool DirectoryCopy(const QString &sourceDirName, const QString &destDirName, bool copySubDirs,
                   const OnProgress &onProgress = {});

// The source takes the destination's place, whatever was there.
bool DirectoryRename(const QString &sourceDirName, const QString &destDirName);

} // namespace FileSystemUtility
