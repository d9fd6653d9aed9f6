#pragma once

#include <QSaveFile>

// On a full disk Qt 6.4's commit() alone would put half a file in the old one's place, and call that a success.
inline bool saveWhole(QSaveFile &file, const QByteArray &bytes)
{
    return file.write(bytes) == bytes.size() && file.flush() && file.commit();
}
