#include "core/json/json.h"
#include "engine/support/secret.h"

#include <charconv>
#include <cstring>
#include <string_view>
#include <utility>

namespace Json::Detail {

namespace {

// Deeper than any answer of ours, and shallow enough for the stack whatever a server sends.
constexpr int maxDepth = 200;

template <class T> T &as(void *value)
{
    return *static_cast<T *>(value);
}

bool canBeNull(const Type &type)
{
    return type.kind == Type::Text || type.kind == Type::Optional || type.kind == Type::Any;
}

// Reads straight into the caller's value, in one pass and without a tree in between. Every step answers whether it
// went well.
class Reader {
public:
    explicit Reader(QByteArrayView text) : m_text(text.data(), text.size()), m_rest(m_text) {}

    bool readDocument(const Type &type, void *value)
    {
        takeWord("\xEF\xBB\xBF");
        if (peek() == 'n')
            return fail("no value");
        return read(type, value) && (atEnd() || fail("text after the value"));
    }

    QString error() const
    {
        const QString place = m_member ? QString(" (member %1)").arg(QString(m_member->name)) : QString();
        return QString("%1 at byte %2%3").arg(m_problem).arg(m_text.size() - m_rest.size()).arg(place);
    }

private:
    bool read(const Type &type, void *value)
    {
        if (takeNull()) {
            reset(type, value);
            return true;
        }
        switch (type.kind) {
        case Type::Bool: return readBool(as<bool>(value));
        case Type::Signed: return readInteger<qint8, qint16, qint32, qint64>(type.size, value);
        case Type::Unsigned: return readInteger<quint8, quint16, quint32, quint64>(type.size, value);
        case Type::Real: return readReal(type.size, value);
        case Type::Text: return readText(as<QString>(value));
        case Type::Bytes: return readTextAs(as<QByteArray>(value), [](const QString &text) { return text.toUtf8(); });
        case Type::SecretText: return readTextAs(as<Secret>(value), [](const QString &text) { return Secret(text); });
        case Type::Literal: return skip();
        case Type::Any: return readAny(as<Value>(value));
        case Type::AnyObject: return readObject(as<Object>(value));
        case Type::Optional: return read(type.item(), type.add(value, {}));
        case Type::List: return readList(type, value);
        case Type::Map: return readMap(type, value);
        case Type::Record: return readRecord(type.members(), static_cast<char *>(value));
        }
        Q_UNREACHABLE();
    }

    // What can't be null keeps its default.
    static void reset(const Type &type, void *value)
    {
        if (type.kind == Type::Text)
            as<QString>(value) = QString();
        else if (type.kind == Type::Any)
            as<Value>(value) = Value();
        else if (type.clear)
            type.clear(value);
    }

    bool readBool(bool &flag)
    {
        flag = takeWord("true");
        return flag || takeWord("false") || fail("true or false expected");
    }

    bool readNumber(Value &number)
    {
        const char first = peek();
        if (first != '-' && (first < '0' || first > '9'))
            return fail("a number expected");
        const char *begin = m_rest.data();
        const char *end = begin + std::min(m_rest.find_first_not_of("0123456789+-.eE"), m_rest.size());
        const auto parses = [&](auto &result) {
            const auto [stop, error] = std::from_chars(begin, end, result);
            return stop == end && error == std::errc();
        };
        if (qint64 integer = 0; parses(integer))
            number = integer;
        else if (double real = 0; parses(real))
            number = real;
        else
            return fail("a malformed number");
        m_rest.remove_prefix(end - begin);
        return true;
    }

    template <class... Widths> bool readInteger(size_t size, void *value)
    {
        Value number;
        if (!readNumber(number))
            return false;
        const auto whole = number.isInteger() ? number.toInteger() : wholeNumber(number.toDouble());
        return (whole && ((size == sizeof(Widths) && store<Widths>(*whole, value)) || ...))
               || fail("a number that doesn't fit");
    }

    // By its bytes, because the value may as well be an enumeration.
    template <class T> static bool store(qint64 number, void *value)
    {
        const T narrow = T(number);
        std::memcpy(value, &narrow, sizeof narrow);
        return std::in_range<T>(number);
    }

    bool readReal(size_t size, void *value)
    {
        Value number;
        if (!readNumber(number))
            return false;
        if (size == sizeof(float))
            as<float>(value) = float(number.toDouble());
        else
            as<double>(value) = number.toDouble();
        return true;
    }

    // The bytes between the quotation marks, escapes and all.
    bool takeQuoted(std::string_view &raw)
    {
        if (!take('"'))
            return fail("a text expected");
        size_t length = 0;
        while (length < m_rest.size() && m_rest[length] != '"')
            length += m_rest[length] == '\\' ? 2 : 1;
        if (length >= m_rest.size())
            return fail("a text without end");
        raw = m_rest.substr(0, length);
        m_rest.remove_prefix(length + 1);
        return true;
    }

    bool decode(std::string_view raw, QString &text)
    {
        const auto plainRun = [&] {
            const std::string_view run = raw.substr(0, raw.find('\\'));
            raw.remove_prefix(run.size());
            return QString::fromUtf8(run.data(), qsizetype(run.size()));
        };
        text = plainRun();
        while (!raw.empty()) {
            if (raw[0] != '\\')
                text += plainRun();
            else if (const auto unit = takeEscape(raw))
                text += QChar(*unit);
            else
                return fail("a malformed escape");
        }
        return true;
    }

    static std::optional<char16_t> takeEscape(std::string_view &raw)
    {
        constexpr std::string_view letters = "\"\\/btnfr";
        if (const size_t index = letters.find(raw[1]); index != letters.npos) {
            raw.remove_prefix(2);
            return u"\"\\/\b\t\n\f\r"[index];
        }
        quint16 unit = 0;
        if (raw[1] != 'u' || raw.size() < 6 || std::from_chars(&raw[2], &raw[2] + 4, unit, 16).ptr != &raw[2] + 4)
            return std::nullopt;
        raw.remove_prefix(6);
        return unit;
    }

    bool readText(QString &text)
    {
        std::string_view raw;
        return takeQuoted(raw) && decode(raw, text);
    }

    template <class T, class Convert> bool readTextAs(T &target, Convert convert)
    {
        QString text;
        if (!readText(text))
            return false;
        target = convert(text);
        return true;
    }

    template <class ReadItem> bool readItems(char open, char close, ReadItem readItem)
    {
        if (!take(open))
            return fail(open == '[' ? "a list expected" : "an object expected");
        if (take(close))
            return true;
        if (++m_depth > maxDepth)
            return fail("nested too deeply");
        do {
            if (!readItem())
                return false;
        } while (take(','));
        --m_depth;
        return take(close) || fail("a comma or a closing bracket expected");
    }

    template <class ReadValue> bool readEntries(ReadValue readValue)
    {
        return readItems('{', '}', [&] {
            std::string_view key;
            return takeQuoted(key) && (take(':') || fail("a colon expected")) && readValue(key);
        });
    }

    // A null among items that can't be null is no item.
    bool readItemOf(const Type &type, void *container, const QString &key)
    {
        return (!canBeNull(type.item()) && takeNull()) || read(type.item(), type.add(container, key));
    }

    bool readList(const Type &type, void *list)
    {
        type.clear(list);
        return readItems('[', ']', [&] { return readItemOf(type, list, {}); });
    }

    bool readMap(const Type &type, void *map)
    {
        type.clear(map);
        return readEntries([&](std::string_view rawKey) {
            QString key;
            return decode(rawKey, key) && readItemOf(type, map, key);
        });
    }

    bool readRecord(const std::vector<Member> &members, char *record)
    {
        size_t next = 0;
        return readEntries([&](std::string_view key) {
            QByteArray unescaped;
            if (QString name; key.find('\\') != key.npos && decode(key, name)) {
                unescaped = name.toUtf8();
                key = {unescaped.constData(), size_t(unescaped.size())};
            }
            // Members mostly come in the record's order, so the search begins after the last one found.
            for (size_t tried = 0; tried < members.size(); ++tried) {
                const Member &member = members[next++ % members.size()];
                if (member.constant || QByteArrayView(member.name) != QByteArrayView(key))
                    continue;
                const Member *outer = std::exchange(m_member, &member);
                if (!read(*member.type, record + member.offset))
                    return false;
                m_member = outer;
                return true;
            }
            return skip();
        });
    }

    bool readObject(Object &object)
    {
        std::vector<Object::Entry> entries;
        const bool isWhole = readEntries([&](std::string_view rawKey) {
            auto &[key, value] = entries.emplace_back();
            return decode(rawKey, key) && read(typeOf<Value>(), &value);
        });
        object = Object::fromEntries(std::move(entries));
        return isWhole;
    }

    bool readAny(Value &value)
    {
        switch (peek()) {
        case '{': return readAnyAs<Object>(value);
        case '[': return readAnyAs<Array>(value);
        case '"': return readAnyAs<QString>(value);
        case 't':
        case 'f': return readAnyAs<bool>(value);
        default: return readNumber(value);
        }
    }

    template <class T> bool readAnyAs(Value &value)
    {
        T content{};
        if (!read(typeOf<T>(), &content))
            return false;
        value = std::move(content);
        return true;
    }

    bool skip()
    {
        std::string_view text;
        Value scalar;
        switch (peek()) {
        case '{': return readEntries([&](std::string_view) { return skip(); });
        case '[': return readItems('[', ']', [&] { return skip(); });
        case '"': return takeQuoted(text);
        default: return takeNull() || readAny(scalar);
        }
    }

    bool atEnd()
    {
        while (!m_rest.empty() && (m_rest[0] == ' ' || m_rest[0] == '\n' || m_rest[0] == '\r' || m_rest[0] == '\t'))
            m_rest.remove_prefix(1);
        return m_rest.empty();
    }

    char peek() { return atEnd() ? '\0' : m_rest[0]; }

    bool take(char expected)
    {
        if (peek() != expected)
            return false;
        m_rest.remove_prefix(1);
        return true;
    }

    bool takeWord(std::string_view word)
    {
        if (peek() != word[0] || !m_rest.starts_with(word))
            return false;
        m_rest.remove_prefix(word.size());
        return true;
    }

    bool takeNull() { return takeWord("null"); }

    bool fail(const char *problem)
    {
        m_problem = problem;
        return false;
    }

    const std::string_view m_text;
    std::string_view m_rest;
    int m_depth = 0;
    const char *m_problem = "";
    const Member *m_member = nullptr;
};

} // namespace

bool read(QByteArrayView text, const Type &type, void *value, QString *error)
{
    Reader reader(text);
    if (reader.readDocument(type, value))
        return true;
    if (error)
        *error = reader.error();
    return false;
}

} // namespace Json::Detail
