/*
 * Keeps the settings in memory, plain values apart from credentials, and writes both out on
 * save(). The plain file is loaded during construction, and credentials found in it move to their
 * own store before a caller can ask for a setting. From then on isCredential() decides where set()
 * puts a key, while value() asks the credential store first.
 */
#include "core/prefs/settings_store.h"

SettingsStore::SettingsStore()
    : m_file(phone().dataFolder() + "/settings.json"),
      m_plain(m_file.load<Plain>()),
      m_credentials(phone().dataFolder() + "/credentials.json")
{
    moveOutPlainCredentials();
}

SettingsStore::~SettingsStore()
{
    save();
}

bool SettingsStore::isCredential(const QString &key)
{
    return key == "SIGNIN" || key == "SIGNIN_SSID";
}

void SettingsStore::useKeyring(std::unique_ptr<Keyring> keyring)
{
    constexpr double patience = 20; // Long enough to type the keyring's password, if the desktop asks for it.
    m_keyringDeadline = world().clock().real() + patience;
    m_credentials.useKeyring(std::move(keyring));
}

Task<> SettingsStore::credentialsRead()
{
    // Gives up at the deadline, so a keyring that doesn't answer can't hold the caller for good.
    co_await until([this] { return !m_credentials.isReading() || world().clock().real() > m_keyringDeadline; });
}

SettingsStore::Value SettingsStore::value(const QString &key) const
{
    if (const auto secret = m_credentials.value(key))
        return secret->reveal();
    if (m_plain.ints.contains(key))
        return m_plain.ints[key];
    if (m_plain.floats.contains(key))
        return m_plain.floats[key];
    if (m_plain.texts.contains(key))
        return m_plain.texts[key];
    return {};
}

void SettingsStore::set(const QString &key, const Value &value)
{
    const auto *text = std::get_if<QString>(&value);
    if (isCredential(key))
        return m_credentials.set(key, text ? std::optional(Secret(*text)) : std::nullopt);
    // The type counts too: the int 1 and the float 1.0 differ, so such a change is stored.
    if (value == this->value(key))
        return;

    m_changed = true;
    // Cleared from all three maps, so a key has one type at a time. An empty value ends here.
    m_plain.ints.remove(key);
    m_plain.floats.remove(key);
    m_plain.texts.remove(key);
    if (text)
        m_plain.texts[key] = *text;
    else if (const auto *integer = std::get_if<int>(&value))
        m_plain.ints[key] = *integer;
    else if (const auto *real = std::get_if<float>(&value))
        m_plain.floats[key] = *real;
}

void SettingsStore::save()
{
    // Goes first, so credentials on the move are handed over before the plain file is rewritten
    // without them.
    m_credentials.save();
    // A failed write leaves the flag set, and the next save tries again.
    if (m_changed)
        m_changed = !m_file.save(m_plain);
}

void SettingsStore::suspended(bool inBackground)
{
    if (inBackground)
        save();
}

// Older versions kept them among the other settings.
void SettingsStore::moveOutPlainCredentials()
{
    // keys() is a copy, so take() may shrink the map inside the loop.
    for (const QString &key : m_plain.texts.keys()) {
        if (!isCredential(key))
            continue;
        m_credentials.set(key, Secret(m_plain.texts.take(key)));
        m_changed = true;
    }
    save();
}
