/*
 * Gives typed access to the settings store and logs the calls. The public setters and getters go
 * through a few private helpers that don't log, and then call trace themselves, so a value that
 * must stay out of the log can use the same storage. Values live in the store as a variant, and
 * the alternative it holds decides whether a read succeeds or gives the default.
 */
#include "core/prefs/player_pref_manager.h"

#include "core/prefs/settings_store.h"
#include "engine/support/log.h"
#include "engine/support/secret.h"

namespace {

template <class T> T stored(const QString &key, const T &defaultValue)
{
    const SettingsStore::Value value = SettingsStore::Instance().value(key);
    // No conversion between kinds: an int that is asked for as a float gives the default.
    return std::holds_alternative<T>(value) ? std::get<T>(value) : defaultValue;
}

QString flagDetail(bool flag)
{
    return flag ? "flag=True" : "flag=False";
}

} // namespace

void PlayerPref_Manager::SetString(const QString &key, const QString &value)
{
    writeText(key, value);
    trace("SetString", key, "value=" + value);
}

QString PlayerPref_Manager::GetString(const QString &key, const QString &defaultValue)
{
    const QString value = readText(key, defaultValue);
    trace("GetString", key, "value=" + value);
    return value;
}

void PlayerPref_Manager::SetSecret(const QString &key, const Secret &value)
{
    // Not through SetString, which would hand the value to the log.
    writeText(key, value.reveal());
    trace("SetSecret", key);
}

Secret PlayerPref_Manager::GetSecret(const QString &key)
{
    return Secret(readText(key, ""));
}

void PlayerPref_Manager::SetBool(const QString &key, bool flag)
{
    writeInt(key, flag);
    trace("SetBool", key, flagDetail(flag));
}

bool PlayerPref_Manager::GetBool(const QString &key, bool defaultFlag)
{
    // Flags are stored as the ints 0 and 1. Another stored int, such as 2, reads as false even
    // when the default is true.
    const bool flag = readInt(key, defaultFlag) == 1;
    trace("GetBool", key, flagDetail(flag));
    return flag;
}

void PlayerPref_Manager::SetInt(const QString &key, int value)
{
    writeInt(key, value);
    trace("SetInt", key, "value=" + QString::number(value));
}

int PlayerPref_Manager::GetInt(const QString &key, int defaultValue)
{
    const int value = readInt(key, defaultValue);
    trace("GetInt", key, "value=" + QString::number(value));
    return value;
}

void PlayerPref_Manager::SetFloat(const QString &key, float value)
{
    SettingsStore::Instance().set(key, value);
    trace("SetFloat", key, "value=" + QString::number(value));
}

float PlayerPref_Manager::GetFloat(const QString &key, float defaultValue)
{
    const float value = stored(key, defaultValue);
    trace("GetFloat", key, "value=" + QString::number(value));
    return value;
}

void PlayerPref_Manager::SetTime(const QString &key, const QDateTime &time)
{
    // The text carries no zone, so the time has to be in UTC before it is formatted: 09:00 at
    // UTC+9 is stored as 00:00:00.
    SetString(key, time.toUTC().toString("yyyy-MM-ddTHH:mm:ss"));
}

QDateTime PlayerPref_Manager::GetTime(const QString &key)
{
    // The 'Z' marks the text as UTC again; without it the time would be taken as local. An absent
    // key leaves "Z" alone, which isn't a date and gives an invalid time.
    return QDateTime::fromString(GetString(key) + 'Z', Qt::ISODate);
}

bool PlayerPref_Manager::HasKey(const QString &key)
{
    return !std::holds_alternative<std::monostate>(SettingsStore::Instance().value(key));
}

void PlayerPref_Manager::DeleteKey(const QString &key)
{
    // The empty value is the variant's monostate, which HasKey takes for absent.
    SettingsStore::Instance().set(key, {});
}

void PlayerPref_Manager::Save()
{
    SettingsStore::Instance().save();
}

void PlayerPref_Manager::writeInt(const QString &key, int value)
{
    SettingsStore::Instance().set(key, value);
}

int PlayerPref_Manager::readInt(const QString &key, int defaultValue)
{
    return stored(key, defaultValue);
}

void PlayerPref_Manager::writeText(const QString &key, const QString &text)
{
    // A null text is stored as an empty one, so that the key exists afterwards and a read gives ""
    // instead of the default.
    SettingsStore::Instance().set(key, text.isNull() ? QString("") : text);
}

QString PlayerPref_Manager::readText(const QString &key, const QString &defaultText)
{
    return stored(key, defaultText);
}

void PlayerPref_Manager::trace(const char *operation, const QString &key, const QString &detail)
{
    // Credentials are recognised by key here, so their values stay out of the log even when they
    // come through SetString or GetString.
    const bool keyAlone = detail.isEmpty() || SettingsStore::isCredential(key);
    Log::debug(QString("PlayerPref_Manager.%1 : key=%2").arg(operation, keyAlone ? key : key + ", " + detail));
}
