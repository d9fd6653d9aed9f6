#include "core/json/json.h"
#include "engine/support/log.h"
#include "engine/support/secret.h"

#include <charconv>
#include <cmath>
#include <cstring>
#include <string>

namespace Json::Detail {

namespace {

template <class T> const T &as(const void *value)
{
    return *static_cast<const T *>(value);
}

// By its bytes, because the value may as well be an enumeration.
template <class T> T load(const void *value)
{
    T number;
    std::memcpy(&number, value, sizeof number);
    return number;
}

bool isNull(const Type &type, const void *value)
{
    switch (type.kind) {
    case Type::Text: return as<QString>(value).isNull();
    case Type::Bytes: return as<QByteArray>(value).isNull();
    case Type::Literal: return !as<const char *>(value);
    case Type::SecretText: return as<Secret>(value).reveal().isNull();
    case Type::Any: return as<Value>(value).isNull();
    case Type::Optional: return !type.held(value) || isNull(type.item(), type.held(value));
    default: return false;
    }
}

class Writer {
public:
    explicit Writer(Style style) : m_shrink(style == Style::Shrunk) {}

    QByteArray text() const { return QByteArray::fromStdString(m_out); }

    void write(const Type &type, const void *value)
    {
        if (isNull(type, value))
            m_out += "null";
        else
            writePresent(type, value);
    }

private:
    void writePresent(const Type &type, const void *value)
    {
        switch (type.kind) {
        case Type::Bool: return writeBool(as<bool>(value));
        case Type::Signed: return writeInteger<qint8, qint16, qint32, qint64>(type.size, value);
        case Type::Unsigned: return writeInteger<quint8, quint16, quint32, quint64>(type.size, value);
        case Type::Real: return type.size == sizeof(float) ? writeReal(as<float>(value)) : writeReal(as<double>(value));
        case Type::Text: return writeText(as<QString>(value));
        case Type::Bytes: return writeText(QString::fromUtf8(as<QByteArray>(value)));
        case Type::Literal: return writeText(QString::fromUtf8(as<const char *>(value)));
        case Type::SecretText: return writeText(as<Secret>(value).reveal());
        case Type::Any: return writeAny(as<Value>(value));
        case Type::AnyObject: return writeObject(as<Object>(value));
        case Type::Optional: return writePresent(type.item(), type.held(value));
        case Type::List: return writeList(type, value);
        case Type::Map: return writeMap(type, value);
        case Type::Record: return writeRecord(type, value);
        }
    }

    void writeBool(bool flag) { m_out += flag ? "true" : "false"; }

    template <class... Widths> void writeInteger(size_t size, const void *value)
    {
        ((size == sizeof(Widths) ? writeNumber(load<Widths>(value)) : void()), ...);
    }

    template <class T> void writeNumber(T number)
    {
        char digits[32];
        m_out.append(digits, std::to_chars(std::begin(digits), std::end(digits), number).ptr);
    }

    template <class T> void writeReal(T number)
    {
        if (const auto whole = wholeNumber(number)) {
            writeNumber(*whole);
            m_out += m_shrink ? "" : ".0";
        } else if (std::isfinite(number)) {
            writeNumber(number);
        } else {
            m_out += "null";
        }
    }

    void writeText(QStringView text)
    {
        m_out += '"';
        for (const QChar character : text) {
            const char16_t unit = character.unicode();
            if (unit >= ' ' && unit <= '~' && unit != '"' && unit != '\\')
                m_out += char(unit);
            else
                writeEscape(unit);
        }
        m_out += '"';
    }

    void writeEscape(char16_t unit)
    {
        constexpr std::u16string_view escaped = u"\"\\\b\t\n\f\r";
        m_out += '\\';
        if (const size_t index = escaped.find(unit); index != escaped.npos) {
            m_out += "\"\\btnfr"[index];
            return;
        }
        m_out += 'u';
        for (int shift = 12; shift >= 0; shift -= 4)
            m_out += "0123456789ABCDEF"[(unit >> shift) & 0xF];
    }

    void writeAny(const Value &value)
    {
        if (value.isBool())
            writeBool(value.toBool());
        else if (value.isInteger())
            writeNumber(value.toInteger());
        else if (value.isDouble())
            writeReal(value.toDouble());
        else if (value.isString())
            writeText(value.toString());
        else if (value.isArray())
            writeList(typeOf<Array>(), &value.toArray());
        else
            writeObject(value.toObject());
    }

    void writeObject(const Object &object)
    {
        m_out += '{';
        for (const auto &[key, value] : object)
            writeEntry(key, typeOf<Value>(), &value);
        close('}');
    }

    void writeMap(const Type &type, const void *map)
    {
        m_out += '{';
        type.forEach(map, [&](const QString &key, const void *item) { writeEntry(key, type.item(), item); });
        close('}');
    }

    void writeEntry(const QString &key, const Type &type, const void *value)
    {
        if (isLeftOut(type, value))
            return;
        writeText(key);
        m_out += ':';
        writeItem(type, value);
    }

    void writeList(const Type &type, const void *list)
    {
        m_out += '[';
        type.forEach(list, [&](const QString &, const void *item) {
            if (!isLeftOut(type.item(), item))
                writeItem(type.item(), item);
        });
        close(']');
    }

    void writeRecord(const Type &type, const void *record)
    {
        m_out += '{';
        for (const Member &member : type.members()) {
            const void *value = member.constant ? member.constant : static_cast<const char *>(record) + member.offset;
            if (isLeftOut(*member.type, value))
                continue;
            m_out += '"';
            m_out.append(member.name.constData(), member.name.size());
            m_out += "\":";
            writeItem(*member.type, value);
        }
        close('}');
    }

    bool isLeftOut(const Type &type, const void *value) const { return m_shrink && isNull(type, value); }

    // Every item is followed by a comma; the closing bracket takes the place of the last one.
    void writeItem(const Type &type, const void *value)
    {
        write(type, value);
        m_out += ',';
    }

    void close(char bracket)
    {
        if (m_out.back() == ',')
            m_out.pop_back();
        m_out += bracket;
    }

    const bool m_shrink;
    std::string m_out;
};

} // namespace

std::optional<qint64> wholeNumber(double number)
{
    if (std::floor(number) == number && std::abs(number) < 0x1p63)
        return qint64(number);
    return std::nullopt;
}

QByteArray write(const Type &type, const void *value, Style style)
{
    if (style == Style::Shrunk && isNull(type, value)) {
        Log::error("Should exclude it before calling.");
        return R"("")";
    }
    Writer writer(style);
    writer.write(type, value);
    return writer.text();
}

} // namespace Json::Detail
