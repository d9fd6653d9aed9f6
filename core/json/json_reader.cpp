/*
 * Fills C++ values from JSON text, guided by the Type descriptions that typeOf gives. The free
 * function read hands the text to a Reader, whose own read chooses a method by kind and is entered
 * again for items and members, while m_rest shrinks from the front. Failures travel up as false
 * and come in two sorts: a misfit, which readIfItFits can undo and step over, and a fail, which
 * sets m_isMalformed and ends the whole reading.
 */
#include "core/json/json.h"
#include "engine/support/log.h"
#include "engine/support/secret.h"

#include <charconv>
#include <cmath>
#include <cstring>
#include <string_view>
#include <utility>

namespace Json::Detail {

namespace {

// Deeper than any answer of ours, and shallow enough for the stack whatever a server sends.
constexpr int maxDepth = 200;

template <class T> T &as(void *value)
{
    // The cast is unchecked, so callers must choose T by the kind of the Type that belongs to
    // `value`.
    return *static_cast<T *>(value);
}

bool canBeNull(const Type &type)
{
    // Decides what a null entry means: a list of texts keeps it as a null QString, while
    // [1,null,2] read as ints gives 1 and 2.
    return type.kind == Type::Text || type.kind == Type::Optional || type.kind == Type::Any;
}

// The number that a flag or a text stands for, as "55" does. Null when there is none.
Value numberIn(const Value &scalar)
{
    if (scalar.isBool())
        return int(scalar.toBool());
    if (scalar.isString()) {
        // The text is read as JSON of its own, in lower case so that "True" passes as well: it
        // becomes a flag and then 1. An empty text, a word or a list gives null.
        const Value held = Json::read(scalar.toString().toLower()).value_or(Value());
        return held.isNumber() ? held : held.isBool() ? numberIn(held) : Value();
    }
    return scalar.isNumber() ? scalar : Value();
}

// A list that was left out would pass for an empty one, and a record for one of which nothing is known.
bool canBeLeftOut(const Type &type)
{
    // An optional is judged by its content: an optional record can be left out, but an optional
    // list is still a list and can't.
    const Type::Kind kind = type.kind == Type::Optional ? type.item().kind : type.kind;
    const bool isList = kind == Type::List || kind == Type::Map;
    return !isList && (type.kind == Type::Optional || (kind != Type::Record && kind != Type::AnyObject));
}

// Reads straight into the caller's value, without a tree in between. Every step answers whether it went well.
//
// Servers aren't strict about kinds, so a number serves as text, and "55" or true as a number. What fits in no way is
// left out, and takes as little with it as it can: itself, if it is a plain value, an optional record or an entry of a
// list, and otherwise what it stands in.
class Reader {
public:
    // The text is only viewed, so it must outlive the Reader.
    explicit Reader(QByteArrayView text) : m_text(text.data(), text.size()), m_rest(m_text) {}

    // Containers can't give an entry back, so those with misfits are filled anew without them.
    bool readAll(const Type &type, void *value)
    {
        // Read as a list of ints, [1,"x",3] first gives 1, 0, 3 and notes byte 3 as a misfit. The
        // second pass steps over that place and gives 1, 3.
        return readDocument(type, value) && (m_misfits.isEmpty() || readDocument(type, value));
    }

    // The first thing that was left out because it didn't fit.
    QString leftOut() const { return m_leftOut; }

    QString error() const
    {
        const QString place = m_member ? QString(" (member %1)").arg(QString(m_member->name)) : QString();
        // m_rest is a tail of m_text, so the difference of their sizes is the offset. The name
        // comes from the record, not from the text.
        return QString("%1 at byte %2%3").arg(m_problem).arg(m_text.size() - m_rest.size()).arg(place);
    }

private:
    bool readDocument(const Type &type, void *value)
    {
        m_rest = m_text;
        takeWord("\xEF\xBB\xBF");
        // Has to be refused here, because read would take a null for a reset and report success.
        if (peek() == 'n')
            return fail("no value");
        return read(type, value) && (atEnd() || fail("text after the value"));
    }

    bool read(const Type &type, void *value)
    {
        // Null is taken before the kinds are told apart, so an int with the default 10 stays 10
        // and an optional becomes empty.
        if (takeNull()) {
            reset(type, value);
            return true;
        }
        switch (type.kind) {
        case Type::Bool:
        case Type::Signed:
        case Type::Unsigned:
        case Type::Real: return readNumberAs(type, value);
        case Type::Text: return readText(as<QString>(value));
        case Type::Bytes: return readTextAs(as<QByteArray>(value), [](const QString &text) { return text.toUtf8(); });
        case Type::SecretText: return readTextAs(as<Secret>(value), [](const QString &text) { return Secret(text); });
        case Type::Literal: return skip();
        case Type::Any: return readAny(as<Value>(value));
        case Type::AnyObject: return readObject(as<Object>(value));
        // `add` puts a fresh item into the optional and returns its address, so nothing of an
        // earlier value shines through.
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
        // Kinds without a `clear` function, such as numbers and records, are left untouched.
        if (type.kind == Type::Text)
            as<QString>(value) = QString();
        else if (type.kind == Type::Any)
            as<Value>(value) = Value();
        else if (type.clear)
            type.clear(value);
    }

    // Reads what the caller can do without: a value that doesn't fit is passed over, and `forget` undoes its traces.
    template <class Forget> bool readIfItFits(const Type &type, void *value, Forget forget)
    {
        // A misfit can strike deep inside the value, after readItems has raised m_depth and
        // readRecord has set m_member. All three are put back, so that skip starts at the value's
        // beginning with the right depth.
        const std::string_view rest = m_rest;
        const int depth = m_depth;
        const Member *member = m_member;
        if (read(type, value))
            return true;
        // Malformed text can't be stepped over, since it isn't known where the value would end.
        if (m_isMalformed)
            return false;
        // Has to happen before m_rest and m_member are put back, or the message would name the
        // wrong place.
        if (m_leftOut.isEmpty())
            m_leftOut = error();
        m_rest = rest;
        m_depth = depth;
        m_member = member;
        forget();
        return skip();
    }

    bool readFlag(Value &flag)
    {
        const bool isTrue = takeWord("true");
        flag = isTrue;
        return isTrue || takeWord("false") || fail("true or false expected");
    }

    bool readNumber(Value &number)
    {
        const char first = peek();
        if (first != '-' && (first < '0' || first > '9'))
            return fail("a number expected");
        const char *begin = m_rest.data();
        // The run may be more than one number, as in 1-2. from_chars then stops before `end`, and
        // `parses` says no.
        const char *end = begin + std::min(m_rest.find_first_not_of("0123456789+-.eE"), m_rest.size());
        std::errc error{};
        const auto parses = [&](auto &result) {
            const auto parsed = std::from_chars(begin, end, result);
            error = parsed.ec;
            return parsed.ptr == end && error != std::errc::invalid_argument;
        };
        // Integers come first because a double loses digits beyond 2^53. 1.5 stops at the point
        // and is tried again as a double; 9223372036854775808 parses but overflows qint64, so it
        // becomes a double too.
        if (qint64 integer = 0; parses(integer) && error == std::errc())
            number = integer;
        else if (double real = 0; !parses(real))
            return fail("a malformed number");
        else
            number = error == std::errc() ? Value(real) : Value(); // Nothing holds 1e999.
        m_rest.remove_prefix(end - begin);
        return true;
    }

    bool readNumberAs(const Type &type, void *value)
    {
        const char first = peek();
        if (first == '{' || first == '[')
            return misfit("a number expected");
        Value scalar;
        if (!readAny(scalar))
            return false;
        if (!scalar.isNumber())
            scalar = numberIn(scalar);
        // Null stands for 1e999 or a text like "abc", and store refuses what is out of range.
        // These are misfits, so the surroundings may survive them.
        return (!scalar.isNull() && store(type, scalar, value)) || misfit("a number expected");
    }

    static bool store(const Type &type, const Value &number, void *value)
    {
        switch (type.kind) {
        case Type::Bool: as<bool>(value) = number.toDouble() != 0; return true;
        case Type::Signed: return storeWhole<qint8, qint16, qint32, qint64>(type.size, number, value);
        case Type::Unsigned: return storeWhole<quint8, quint16, quint32, quint64>(type.size, number, value);
        default: break;
        }
        // Only Real is left here, and its size tells a float from a double.
        if (type.size == sizeof(float))
            as<float>(value) = float(number.toDouble());
        else
            as<double>(value) = number.toDouble();
        return true;
    }

    template <class... Widths> static bool storeWhole(size_t size, const Value &number, void *value)
    {
        // Fractions are cut towards zero: 3.9 gives 3 and -3.9 gives -3.
        const auto whole = number.isInteger() ? number.toInteger() : wholeNumber(std::trunc(number.toDouble()));
        // Only the type whose size matches is tried, so 300 for a quint8 fails instead of landing
        // in a wider one.
        return whole && ((size == sizeof(Widths) && storeAs<Widths>(*whole, value)) || ...);
    }

    // By its bytes, because the value may as well be an enumeration.
    template <class T> static bool storeAs(qint64 number, void *value)
    {
        const T narrow = T(number);
        // Tests the number before narrowing: 300 would have become 44 in a quint8. The target
        // keeps its value when the number doesn't fit.
        if (std::in_range<T>(number))
            std::memcpy(value, &narrow, sizeof narrow);
        return std::in_range<T>(number);
    }

    // The bytes between the quotation marks, escapes and all.
    bool takeQuoted(std::string_view &raw)
    {
        if (!take('"'))
            return fail("a text expected");
        size_t length = 0;
        // A backslash takes the next byte with it, so an escaped quotation mark doesn't end the
        // text. It follows that `raw` never ends in a lone backslash, which takeEscape relies on
        // when it looks at raw[1].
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
        // Assigned even when the run is empty, so "" gives an empty text and not a null one, which
        // would count as absent.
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
        // Both strings run in parallel: n is at index 5 in `letters`, and index 5 of the other is
        // the line feed.
        if (const size_t index = letters.find(raw[1]); index != letters.npos) {
            raw.remove_prefix(2);
            return u"\"\\/\b\t\n\f\r"[index];
        }
        quint16 unit = 0;
        // All four hex digits must be used up. A character beyond 16 bits comes as two such
        // escapes, whose units decode appends in turn, just as a QString stores them.
        if (raw[1] != 'u' || raw.size() < 6 || std::from_chars(&raw[2], &raw[2] + 4, unit, 16).ptr != &raw[2] + 4)
            return std::nullopt;
        raw.remove_prefix(6);
        return unit;
    }

    // A number serves as text, just as it is spelled.
    bool readText(QString &text)
    {
        std::string_view raw;
        if (const char first = peek(); first == '"')
            return takeQuoted(raw) && decode(raw, text);
        else if (first != '-' && (first < '0' || first > '9'))
            return misfit("a text expected");
        // peek has already dropped the blanks, so this begins at the number itself: 1.50 becomes
        // the text "1.50", not "1.5".
        raw = m_rest;
        Value number;
        if (!readNumber(number))
            return false;
        text = QString::fromLatin1(raw.data(), m_rest.data() - raw.data());
        return true;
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
            return misfit(open == '[' ? "a list expected" : "an object expected");
        // Empty containers return before m_depth is raised, as nothing can nest in them.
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
        // The key is handed on as a raw view with its escapes, and the callers decode it where
        // they need to.
        return readItems('{', '}', [&] {
            std::string_view key;
            return takeQuoted(key) && (take(':') || fail("a colon expected")) && readValue(key);
        });
    }

    struct Tally {
        int fitting = 0, others = 0;
    };

    // A null among items that can't be null is no item.
    bool readItemOf(const Type &type, void *container, const QString &key, Tally &tally)
    {
        // Stays out of the tally, so [null] read as ints gives an empty list and no misfit.
        if (!canBeNull(type.item()) && takeNull())
            return true;
        peek();
        const qsizetype place = m_text.size() - m_rest.size();
        bool fits = !m_misfits.contains(place);
        // The first pass adds the entry before reading it and can't take it back if it doesn't
        // fit. In the second pass the place is known, so nothing is added. Either way it counts
        // among the others, so judge comes to the same answer both times.
        const bool isWhole = fits ? readIfItFits(type.item(), type.add(container, key), [&] { fits = false; }) : skip();
        ++(fits ? tally.fitting : tally.others);
        if (!fits)
            m_misfits.insert(place);
        return isWhole;
    }

    // Of which nothing fits, it isn't empty but unreadable.
    bool judge(Tally tally) { return tally.fitting > 0 || tally.others == 0 || misfit("other items expected"); }

    bool readList(const Type &type, void *list)
    {
        // Lets the second pass start over, and drops default items as well.
        type.clear(list);
        Tally tally;
        return readItems('[', ']', [&] { return readItemOf(type, list, {}, tally); }) && judge(tally);
    }

    bool readMap(const Type &type, void *map)
    {
        type.clear(map);
        Tally tally;
        return readEntries([&](std::string_view rawKey) {
                   QString key;
                   return decode(rawKey, key) && readItemOf(type, map, key, tally);
               })
               && judge(tally);
    }

    bool readRecord(const std::vector<Member> &members, char *record)
    {
        size_t next = 0;
        return readEntries([&](std::string_view key) {
            QByteArray unescaped;
            // `key` becomes a view into `unescaped`, which therefore has to live until the search
            // is over.
            if (QString name; key.find('\\') != key.npos && decode(key, name)) {
                unescaped = name.toUtf8();
                key = {unescaped.constData(), size_t(unescaped.size())};
            }
            // Members mostly come in the record's order, so the search begins after the last one found.
            for (size_t tried = 0; tried < members.size(); ++tried) {
                // With members a, b, c and b just found, `next` is 2 and c is tried first. An
                // unknown name takes one full round, which brings `next` back to the same member.
                const Member &member = members[next++ % members.size()];
                if (member.constant || QByteArrayView(member.name) != QByteArrayView(key))
                    continue;
                // After a failure m_member stays on the inner member so that error() can name it.
                // Only success puts the outer one back.
                const Member *outer = std::exchange(m_member, &member);
                if (!readMember(*member.type, record + member.offset))
                    return false;
                m_member = outer;
                return true;
            }
            return skip();
        });
    }

    bool readMember(const Type &type, void *value)
    {
        // An int member that meets "abc" keeps its default. A misfit of a whole list goes up to
        // the nearest value that can be left out.
        return canBeLeftOut(type) ? readIfItFits(type, value, [&] { reset(type, value); }) : read(type, value);
    }

    bool readObject(Object &object)
    {
        std::vector<Object::Entry> entries;
        const bool isWhole = readEntries([&](std::string_view rawKey) {
            // The references survive the nested read, because an inner object fills a vector of
            // its own.
            auto &[key, value] = entries.emplace_back();
            return decode(rawKey, key) && read(typeOf<Value>(), &value);
        });
        object = Object::fromEntries(std::move(entries));
        return isWhole;
    }

    bool readAny(Value &value)
    {
        // A null must be taken before this is called, as read and skip do; readNumber would refuse
        // it as malformed.
        switch (peek()) {
        case '{': return readAnyAs<Object>(value);
        case '[': return readAnyAs<Array>(value);
        case '"': return readAnyAs<QString>(value);
        case 't':
        case 'f': return readFlag(value);
        default: return readNumber(value);
        }
    }

    template <class T> bool readAnyAs(Value &value)
    {
        T content{};
        // Going back through read makes nested values count towards maxDepth.
        if (!read(typeOf<T>(), &content))
            return false;
        value = std::move(content);
        return true;
    }

    bool skip()
    {
        std::string_view text;
        Value scalar;
        // Ignored numbers and flags are still parsed, so malformed ones end the reading even where
        // no member wants them.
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

    // The '\0' at the end matches nothing that callers look for, so text that breaks off fails in
    // the same branches as a wrong character.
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
        // What follows the word isn't looked at: nullx passes here and fails at the next step,
        // which expects a comma, a bracket or the end.
        if (peek() != word[0] || !m_rest.starts_with(word))
            return false;
        m_rest.remove_prefix(word.size());
        return true;
    }

    bool takeNull() { return takeWord("null"); }

    // The text is no JSON, and nothing of it is to be trusted.
    bool fail(const char *problem)
    {
        m_isMalformed = true;
        return misfit(problem);
    }

    // The value is of another kind, but what surrounds it may do without it.
    bool misfit(const char *problem)
    {
        m_problem = problem;
        return false;
    }

    const std::string_view m_text;
    std::string_view m_rest;
    int m_depth = 0;
    // Never cleared again, so no readIfItFits further up can recover.
    bool m_isMalformed = false;
    const char *m_problem = "";
    QString m_leftOut;
    QSet<qsizetype> m_misfits; // Where the entries begin that don't fit.
    const Member *m_member = nullptr;
};

} // namespace

bool read(QByteArrayView text, const Type &type, void *value, QString *error)
{
    Reader reader(text);
    // After a failure `value` may be half filled and must not be used.
    const bool isRead = reader.readAll(type, value);
    if (!reader.leftOut().isEmpty())
        Log::debug("JSON that doesn't fit was left out: " + reader.leftOut());
    if (isRead)
        return true;
    if (error)
        *error = reader.error();
    return false;
}

} // namespace Json::Detail
