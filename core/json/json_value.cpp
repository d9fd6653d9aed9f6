#include "core/json/json_value.h"

#include "core/json/json.h"

#include <QHash>

#include <algorithm>
#include <utility>

namespace Json {

namespace {

template <class T, class Variant> const T &heldOrEmpty(const Variant &variant)
{
    static const T empty;
    const T *held = std::get_if<T>(&variant);
    return held ? *held : empty;
}

} // namespace

Object::Object() = default;

Object::Object(std::initializer_list<Entry> entries)
{
    for (const auto &[key, value] : entries)
        set(key, value);
}

Object Object::fromEntries(std::vector<Entry> entries)
{
    constexpr size_t fewEnoughToSearch = 16;
    const bool areFew = entries.size() <= fewEnoughToSearch;
    Object object;
    QHash<QString, qsizetype> places;
    for (auto &[key, value] : entries) {
        if (areFew)
            object.set(key, std::move(value));
        else if (const auto place = places.constFind(key); place != places.cend())
            object.m_entries[*place].second = std::move(value);
        else
            places.insert(object.m_entries.emplace_back(key, std::move(value)).first, places.size());
    }
    return object;
}

void Object::set(const QString &key, Value value)
{
    if (const Entry *entry = find(key))
        m_entries[entry - begin()].second = std::move(value);
    else
        m_entries.emplace_back(key, std::move(value));
}

void Object::remove(const QString &key)
{
    std::erase_if(m_entries, [&](const Entry &entry) { return entry.first == key; });
}

const Value &Object::operator[](QAnyStringView key) const
{
    static const Value null;
    const Entry *entry = find(key);
    return entry ? entry->second : null;
}

bool Object::contains(QAnyStringView key) const
{
    return find(key);
}

qsizetype Object::size() const
{
    return std::ssize(m_entries);
}

const Object::Entry *Object::begin() const
{
    return m_entries.data();
}

const Object::Entry *Object::end() const
{
    return begin() + size();
}

bool Object::operator==(const Object &other) const
{
    return size() == other.size() && std::all_of(begin(), end(), [&](const Entry &entry) {
               const Entry *match = other.find(entry.first);
               return match && match->second == entry.second;
           });
}

const Object::Entry *Object::find(QAnyStringView key) const
{
    const Entry *entry = std::find_if(begin(), end(), [&](const Entry &candidate) { return candidate.first == key; });
    return entry == end() ? nullptr : entry;
}

Value::Value(const QString &text)
{
    if (!text.isNull())
        m_value = text;
}

bool Value::toBool(bool fallback) const
{
    return isBool() ? std::get<bool>(m_value) : fallback;
}

int Value::toInt(int fallback) const
{
    const qint64 number = toInteger(fallback);
    return std::in_range<int>(number) ? int(number) : fallback;
}

qint64 Value::toInteger(qint64 fallback) const
{
    if (isInteger())
        return std::get<qint64>(m_value);
    return isDouble() ? Detail::wholeNumber(std::get<double>(m_value)).value_or(fallback) : fallback;
}

double Value::toDouble(double fallback) const
{
    if (isInteger())
        return double(std::get<qint64>(m_value));
    return isDouble() ? std::get<double>(m_value) : fallback;
}

QString Value::toString(const QString &fallback) const
{
    return isString() ? std::get<QString>(m_value) : fallback;
}

const Array &Value::toArray() const
{
    return heldOrEmpty<Array>(m_value);
}

const Object &Value::toObject() const
{
    return heldOrEmpty<Object>(m_value);
}

void Value::assign(const Type &type, const void *value)
{
    Detail::read(Detail::write(type, value, Style::Complete), typeOf<Value>(), this, nullptr);
}

bool Value::equals(const Value &other) const
{
    if (isNumber() && other.isNumber() && isInteger() != other.isInteger())
        return toDouble() == other.toDouble();
    return m_value == other.m_value;
}

} // namespace Json
