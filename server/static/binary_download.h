#pragma once

#include "engine/tasks/task.h"

// Small files fetched beside the request queue, without tokens. The limits are in real seconds.
namespace Util::Utility {

// Addresses that end alike share a file: a caller that may meet such takes a folder of its own for each.
QString MakeImageCachePath(const QString &url, const QString &imageCashDir);
QString cacheFolderFor(const QString &url, const QString &imageCashDir);

// The file's bytes, which by then are in the image cache too. Nothing after any failure of the download.
Task<std::optional<QByteArray>> LoadBinaryCoroutine(QString url, QString cashDir, double timeoutSec);
Task<std::optional<QByteArray>> LoadBinaryCoroutineCore(QString url, double timeoutSec);

} // namespace Util::Utility
