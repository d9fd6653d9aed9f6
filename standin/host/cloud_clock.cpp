#include "standin/host/cloud_clock.h"

namespace standin {

double CloudClock::stamp()
{
    m_lastStampMs = std::max(m_lastStampMs + 1, qRound64(now() * 1000));
    return double(m_lastStampMs) / 1000;
}

void CloudClock::after(double seconds, std::function<void()> action)
{
    m_waiting.emplace(m_elapsed + seconds, std::move(action));
}

void CloudClock::advance(double seconds)
{
    constexpr double roundingError = 1e-9;
    const double end = m_elapsed + seconds;
    while (!m_waiting.empty() && m_waiting.begin()->first <= end + roundingError) {
        const auto due = m_waiting.extract(m_waiting.begin());
        m_elapsed = due.key();
        due.mapped()();
    }
    m_elapsed = end;
}

} // namespace standin
