#pragma once

#include "core/json/json.h"
#include "core/util/enum_name.h"

#include <QDateTime>

// Small values that are kept across runs. A key holds one kind of value; asked for as another, or absent, it gives
// the default. Changes are seen at once and made durable by Save().
// The keys "SIGNIN" and "SIGNIN_SSID" are credentials: they are stored apart and their values are never logged.
class PlayerPref_Manager {
public:
    static void SetString(const QString &key, const QString &value);
    static QString GetString(const QString &key, const QString &defaultValue = "");
    // A text that stays out of the log.
    static void SetSecret(const QString &key, const Secret &value);
    static Secret GetSecret(const QString &key);
    static void SetBool(const QString &key, bool flag);
    static bool GetBool(const QString &key, bool defaultFlag = false);
    static void SetInt(const QString &key, int value);
    static int GetInt(const QString &key, int defaultValue = 0);
    static void SetFloat(const QString &key, float value);
    static float GetFloat(const QString &key, float defaultValue = 0);
    // Kept as a text in UTC, to the second. An absent or unreadable one is invalid.
    static void SetTime(const QString &key, const QDateTime &time);
    static QDateTime GetTime(const QString &key);

    template <class T> static void SetEnum(const QString &key, T value)
    {
        writeInt(key, int(value));
        trace("SetEnum", key, "value=" + enumName(value));
    }

    template <class T> static T GetEnum(const QString &key, T defaultValue)
    {
        const T value = T(readInt(key, int(defaultValue)));
        trace("GetEnum", key, "value=" + enumName(value));
        return value;
    }

    template <class T> static void SetObjectAsJson(const QString &key, const T &object)
    {
        writeText(key, Json::write(object));
        trace("SetObjectAsJson", key);
    }

    // A stored text that can't be read as T gives the default too.
    template <class T> static T GetObjectAsJson(const QString &key, T defaultValue = {})
    {
        trace("GetObjectAsJson", key);
        return Json::read<T>(readText(key, "")).value_or(std::move(defaultValue));
    }

    static bool HasKey(const QString &key);
    static void DeleteKey(const QString &key);
    static void Save();

private:
    static void writeInt(const QString &key, int value);
    static int readInt(const QString &key, int defaultValue);
    static void writeText(const QString &key, const QString &text);
    static QString readText(const QString &key, const QString &defaultText);
    static void trace(const char *operation, const QString &key, const QString &detail = {});
};
