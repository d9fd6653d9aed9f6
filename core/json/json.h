#pragma once

#include "core/json/json_record.h"
#include "core/json/json_value.h"

namespace Json {

enum class Style {
    Complete, // every member, absent ones as null; a whole double keeps its ".0"
    Shrunk,   // absent members and null items left out; a whole double becomes an integer
};

// JSON text, whichever way the caller holds it.
struct Text {
    Text(QByteArray text) : utf8(std::move(text)) {}
    Text(const QString &text) : utf8(text.toUtf8()) {}
    Text(const char *text) : utf8(text) {}

    QByteArray utf8;
};

namespace Detail {
QByteArray write(const Type &type, const void *value, Style style);
bool read(QByteArrayView text, const Type &type, void *value, QString *error);
std::optional<qint64> wholeNumber(double number);
} // namespace Detail

// Compact text in plain ASCII, members in the order of their record or object.
template <class T> QByteArray write(const T &value, Style style = Style::Complete)
{
    return Detail::write(typeOf<T>(), &value, style);
}

// Members that T lacks are skipped, and those that the text lacks keep their defaults. Nothing comes of a text that
// is malformed, is just "null" or doesn't fit T; `error` then says where, without quoting the text.
template <class T = Value> std::optional<T> read(const Text &text, QString *error = nullptr)
{
    T value{};
    if (!Detail::read(text.utf8, typeOf<T>(), &value, error))
        return std::nullopt;
    return std::optional<T>(std::move(value));
}

} // namespace Json

// The form in which bodies go to the servers. `check` is what callers traditionally pass; it changes nothing.
namespace Util::ShrinkJson {

template <class T = Json::Object> QByteArray ToJson(const T &obj, [[maybe_unused]] bool check = true)
{
    return Json::write(obj, Json::Style::Shrunk);
}

template <class T> std::optional<T> ToObject(const Json::Text &json, [[maybe_unused]] bool check = true)
{
    return Json::read<T>(json);
}

} // namespace Util::ShrinkJson
