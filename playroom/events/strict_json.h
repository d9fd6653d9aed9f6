#pragma once

#include "core/json/json_value.h"
#include "core/util/enum_name.h"

#include <QDateTime>

namespace LimitedTimeEvent {

// A place in the master file. What is missing or of another kind reads as empty, and spoils the whole file: `problem`
// then holds the first such fault.
class StrictJson {
public:
    StrictJson(const Json::Value &value, QString &problem, QLatin1String key = {})
        : m_value(&value), m_problem(&problem), m_key(key)
    {}

    StrictJson operator[](const char *key) const;
    // Null when it is missing.
    StrictJson optional(const char *key) const;

    bool isNull() const { return m_value->isNull(); }
    QString text() const;
    int integer() const;
    // Written with a fraction or an exponent.
    double real() const;
    bool flag() const;
    QDateTime dateTime() const;

    template <class Enum> Enum enumeration() const
    {
        const auto member = enumFromName<Enum>(text());
        expect(member.has_value(), "a known name");
        return member.value_or(Enum());
    }

    // What `read` makes of each item of this list.
    template <class Read> auto each(Read read) const
    {
        expect(m_value->isArray(), "a list");
        QList<std::invoke_result_t<Read, StrictJson>> items;
        items.reserve(m_value->toArray().size());
        for (const Json::Value &item : m_value->toArray())
            items.append(std::invoke(read, StrictJson(item, *m_problem, m_key)));
        return items;
    }

    void expect(bool holds, const char *what) const;

private:
    const Json::Value *m_value;
    QString *m_problem;
    QLatin1String m_key;
};

} // namespace LimitedTimeEvent
