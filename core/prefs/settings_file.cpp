/*
 * Moves one settings file's bytes to and from the disk and logs failures, so that load() and
 * save() deal with records alone.
 */
#include "core/prefs/settings_file.h"

#include "engine/support/log.h"
#include "engine/support/save_whole.h"

#include <QFile>

QByteArray SettingsFile::read() const
{
    QFile file(m_path);
    return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
}

bool SettingsFile::write(const QByteArray &bytes) const
{
    QSaveFile file(m_path);
    // The permissions are set before saveWhole() writes, so the bytes are not open to other users
    // meanwhile.
    if (file.open(QIODevice::WriteOnly) && file.setPermissions(QFile::ReadOwner | QFile::WriteOwner)
        && saveWhole(file, bytes))
        return true;
    Log::error(QString("%1 could not be written: %2").arg(m_path, file.errorString()));
    return false;
}

// The next save would destroy what somebody may still be able to mend.
void SettingsFile::setAside() const
{
    if (!QFile::exists(m_path))
        return;
    const QString aside = m_path + ".damaged";
    // QFile::rename() won't replace an existing file, so an earlier damaged copy has to go first.
    QFile::remove(aside);
    QFile::rename(m_path, aside);
    Log::error(QString("%1 could not be read and is now %2").arg(m_path, aside));
}
