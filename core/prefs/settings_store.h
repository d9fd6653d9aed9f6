#pragma once

#include "core/prefs/credential_store.h"
#include "engine/scene/world.h"

#include <variant>

// What lies behind PlayerPref_Manager. Like a phone's own store it also saves when the app leaves the screen.
class SettingsStore : public Service<SettingsStore> {
public:
    using Value = std::variant<std::monostate, int, float, QString>;

    SettingsStore();
    ~SettingsStore() override;

    static bool isCredential(const QString &key);
    void useKeyring(std::unique_ptr<Keyring> keyring);
    // Ends when the keyring has told the credentials. It has a while for that, once in a run.
    Task<> credentialsRead();

    Value value(const QString &key) const;
    // An empty value deletes the key.
    void set(const QString &key, const Value &value);
    void save();

protected:
    void suspended(bool inBackground) override;

private:
    struct Plain {
        QMap<QString, int> ints;
        QMap<QString, float> floats;
        QMap<QString, QString> texts;
        JSON_RECORD(ints, floats, texts)
    };

    void moveOutPlainCredentials();

    const SettingsFile m_file;
    Plain m_plain;
    bool m_changed = false;
    CredentialStore m_credentials;
    double m_keyringDeadline = 0;
};
