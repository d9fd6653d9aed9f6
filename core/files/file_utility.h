#pragma once

#include <QByteArray>
#include <QString>

#include <optional>

namespace Util::Utility {

std::optional<QByteArray> ReadFile(const QString &path);
// Makes the folder if need be. The file is replaced whole or not at all.
bool SaveFile(const QString &path, const QByteArray &data);
bool IsExistFile(const QString &path);

bool IsUrlPath(const QString &path);
bool IsTemporaryCachePath(const QString &path);

qint64 GetFreeStorageSizeOfPersistentData();

} // namespace Util::Utility
