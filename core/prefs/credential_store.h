#pragma once

#include "core/prefs/keyring.h"
#include "core/prefs/settings_file.h"

#include <QSet>

// The sign-in's secrets: in the keyring where there is one that takes them, otherwise in a file of their own.
// The file also says which are in the keyring, so a fresh installation never asks it.
class CredentialStore {
public:
    explicit CredentialStore(const QString &path);
    ~CredentialStore();

    // Begins to read what the keyring holds, and to move into it what the file holds.
    void useKeyring(std::unique_ptr<Keyring> keyring);
    bool isReading() const { return !m_unread.isEmpty(); }

    std::optional<Secret> value(const QString &key) const;
    // None deletes the key.
    void set(const QString &key, const std::optional<Secret> &value);
    void save();

private:
    struct Whereabouts {
        QStringList inKeyring;
        QMap<QString, Secret> here;
        JSON_RECORD(inKeyring, here)
    };

    void readNext();
    void handToKeyring(const QString &key);
    void writeNext();
    void noteInKeyring(const QString &key);
    void keepInFile(const QString &key);
    void writeFile();

    const SettingsFile m_file;
    Whereabouts m_stored;
    QMap<QString, Secret> m_values;
    QSet<QString> m_changed;
    QStringList m_unread;     // Keys that the keyring is still asked for.
    QSet<QString> m_onTheWay; // To the keyring.
    bool m_isWriting = false, m_hasRefused = false, m_isUnwritten = false;
    std::unique_ptr<Keyring> m_keyring;
};
