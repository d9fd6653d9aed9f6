#include "core/prefs/credential_store.h"

CredentialStore::CredentialStore(const QString &path)
    : m_file(path), m_stored(m_file.load<Whereabouts>()), m_values(m_stored.here)
{}

// The keyring can't answer any more, and a refresh token that is lost signs the owner out.
CredentialStore::~CredentialStore()
{
    m_keyring.reset();
    m_changed += m_onTheWay;
    save();
}

void CredentialStore::useKeyring(std::unique_ptr<Keyring> keyring)
{
    m_keyring = std::move(keyring);
    m_unread = m_stored.inKeyring;
    readNext();
    for (const QString &key : m_stored.here.keys()) {
        if (!m_stored.here[key].isEmpty())
            handToKeyring(key);
    }
}

// One after the other: each could open the desktop's question for the keyring's password. What isn't told stays there
// for the next start.
void CredentialStore::readNext()
{
    if (m_unread.isEmpty())
        return;
    m_keyring->read(m_unread.first(), [this, key = m_unread.first()](const std::optional<Secret> &secret) {
        if (!secret)
            return m_unread.clear();
        if (m_unread.removeAll(key) > 0) // Otherwise it has been set meanwhile.
            m_values[key] = *secret;
        readNext();
    });
}

std::optional<Secret> CredentialStore::value(const QString &key) const
{
    return m_values.contains(key) ? std::optional(m_values[key]) : std::nullopt;
}

void CredentialStore::set(const QString &key, const std::optional<Secret> &value)
{
    if (value == this->value(key) && !m_stored.inKeyring.contains(key))
        return;
    if (value)
        m_values[key] = *value;
    else
        m_values.remove(key);
    m_unread.removeAll(key);
    m_changed += key;
}

void CredentialStore::save()
{
    for (const QString &key : std::exchange(m_changed, {})) {
        if (m_keyring && !m_hasRefused && !m_values.value(key).isEmpty())
            handToKeyring(key);
        else
            keepInFile(key);
    }
    if (m_isUnwritten)
        writeFile();
}

void CredentialStore::handToKeyring(const QString &key)
{
    m_onTheWay += key;
    if (!m_isWriting)
        writeNext();
}

// One after the other too, and an owner who has said no is asked again only at the next start.
void CredentialStore::writeNext()
{
    m_isWriting = !m_onTheWay.isEmpty();
    if (!m_isWriting)
        return;
    const QString key = *m_onTheWay.cbegin();
    m_keyring->write(key, m_values[key], [=, this, secret = m_values[key]](bool written) {
        m_hasRefused = !written;
        if (m_hasRefused) {
            for (const QString &refused : std::exchange(m_onTheWay, {}))
                keepInFile(refused);
        } else if (value(key) == secret) {
            m_onTheWay.remove(key);
            noteInKeyring(key);
        }
        writeNext();
    });
}

void CredentialStore::noteInKeyring(const QString &key)
{
    if (m_stored.inKeyring.contains(key))
        return;
    m_stored.inKeyring += key;
    m_stored.here.remove(key);
    writeFile();
}

void CredentialStore::keepInFile(const QString &key)
{
    const bool wasInKeyring = m_stored.inKeyring.removeAll(key) > 0;
    if ((m_onTheWay.remove(key) || wasInKeyring) && m_keyring)
        m_keyring->remove(key);
    if (const auto secret = value(key))
        m_stored.here[key] = *secret;
    else
        m_stored.here.remove(key);
    writeFile();
}

// On a full phone the next save tries again.
void CredentialStore::writeFile()
{
    m_isUnwritten = !m_file.save(m_stored);
}
