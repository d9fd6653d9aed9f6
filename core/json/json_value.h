#pragma once

#include "core/json/json_record.h"

#include <variant>

namespace Json {

using Array = QList<Value>;

// A JSON object that keeps its members in the order they were set, which Qt's own doesn't:
//
//     Json::Object{{"cdid", cdid}, {"count", optionalCount}, {"profile", someRecord}}
class Object {
public:
    using Entry = std::pair<QString, Value>;

    Object();
    Object(std::initializer_list<Entry> entries);
    // As if each were set in turn, but in linear time.
    static Object fromEntries(std::vector<Entry> entries);

    // A key that is set again keeps its place.
    void set(const QString &key, Value value);
    void remove(const QString &key);

    // Null when the key is absent.
    const Value &operator[](QAnyStringView key) const;
    bool contains(QAnyStringView key) const;

    qsizetype size() const;
    bool isEmpty() const { return size() == 0; }
    const Entry *begin() const;
    const Entry *end() const;

    bool operator==(const Object &other) const;

private:
    const Entry *find(QAnyStringView key) const;

    std::vector<Entry> m_entries;
};

// Any JSON value, for bodies too small to deserve a record and for texts whose shape isn't known beforehand.
// Asked for as another kind than it holds, it answers with the fallback.
class Value {
public:
    Value() = default;
    Value(std::nullptr_t) {}
    Value(std::nullopt_t) {}
    Value(const char *text) : Value(QString(text)) {}
    Value(const QString &text);
    Value(Array array) : m_value(std::move(array)) {}
    Value(Object object) : m_value(std::move(object)) {}

    // Numbers, records, optionals, lists: whatever a record may hold.
    template <class T>
    requires(!std::is_array_v<T>) Value(const T &value)
    {
        if constexpr (std::is_same_v<T, bool> || std::is_same_v<T, double>)
            m_value = value;
        else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>)
            m_value = qint64(value);
        else
            assign(typeOf<T>(), &value);
    }

    bool isNull() const { return holds<std::monostate>(); }
    bool isBool() const { return holds<bool>(); }
    bool isInteger() const { return holds<qint64>(); } // written without fraction or exponent
    bool isDouble() const { return holds<double>(); }
    bool isNumber() const { return isInteger() || isDouble(); }
    bool isString() const { return holds<QString>(); }
    bool isArray() const { return holds<Array>(); }
    bool isObject() const { return holds<Object>(); }

    bool toBool(bool fallback = false) const;
    int toInt(int fallback = 0) const;
    qint64 toInteger(qint64 fallback = 0) const;
    double toDouble(double fallback = 0) const;
    QString toString(const QString &fallback = {}) const;
    const Array &toArray() const;
    const Object &toObject() const;

    const Value &operator[](QAnyStringView key) const { return toObject()[key]; }

    // A template, so that nothing is turned into a Value just to be compared.
    template <std::same_as<Value> T> bool operator==(const T &other) const { return equals(other); }

private:
    template <class T> bool holds() const { return std::holds_alternative<T>(m_value); }

    void assign(const Type &type, const void *value);
    bool equals(const Value &other) const;

    std::variant<std::monostate, bool, qint64, double, QString, Array, Object> m_value;
};

} // namespace Json
