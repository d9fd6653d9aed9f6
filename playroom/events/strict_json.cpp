/*
 * Reads typed values out of the master and notes the first mismatch in a problem text shared by
 * all places of the file. Reading goes on after a mismatch, so callers must check that text before
 * they use the results.
 */
#include "playroom/events/strict_json.h"

#include "core/time/date_utility.h"

namespace LimitedTimeEvent {

// A key that is present but null passes here; the typed read that follows decides whether null
// will do.
StrictJson StrictJson::operator[](const char *key) const
{
    const StrictJson member = optional(key);
    member.expect(!member.isNull() || m_value->toObject().contains(member.m_key), "there");
    return member;
}

StrictJson StrictJson::optional(const char *key) const
{
    expect(m_value->isObject(), "an object");
    return {(*m_value)[QLatin1String(key)], *m_problem, QLatin1String(key)};
}

QString StrictJson::text() const
{
    expect(m_value->isString(), "a text");
    return m_value->toString();
}

// The range is checked before narrowing: 3000000000 is whole but doesn't fit an int, so it counts
// as a problem.
int StrictJson::integer() const
{
    expect(m_value->isInteger() && std::in_range<int>(m_value->toInteger()), "a whole number");
    return m_value->toInt();
}

double StrictJson::real() const
{
    expect(m_value->isDouble(), "a number with a fraction");
    return m_value->toDouble();
}

bool StrictJson::flag() const
{
    expect(m_value->isBool(), "true or false");
    return m_value->toBool();
}

QDateTime StrictJson::dateTime() const
{
    // For a value that isn't text, text() has already noted the problem, and the check for a date
    // can't replace it.
    const auto time = Util::DateUtility::Parse(text());
    expect(time.has_value(), "a date");
    return time.value_or(QDateTime());
}

void StrictJson::expect(bool holds, const char *what) const
{
    if (!holds && m_problem->isEmpty())
        *m_problem = QString("\"%1\" must be %2").arg(m_key, what);
}

} // namespace LimitedTimeEvent
