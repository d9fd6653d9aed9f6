#pragma once

#include <QDateTime>

#include <functional>
#include <map>

namespace standin {

// The cloud's time. It passes only when it is told to: by a timer in the app, frame by frame in a test.
class CloudClock {
public:
    // Unix seconds.
    double now() const { return m_start + m_elapsed; }
    // The maker's day begins at midnight UTC, wherever the owner lives.
    QDate today() const { return QDateTime::fromSecsSinceEpoch(qint64(now()), Qt::UTC).date(); }
    // An `updatedAt`: the time now, but always larger than the one before.
    double stamp();

    void after(double seconds, std::function<void()> action);
    bool isIdle() const { return m_waiting.empty(); }

    void advance(double seconds);
    // Changes the date without making anything due.
    void setNow(double unixSeconds) { m_start = unixSeconds - m_elapsed; }

private:
    double m_start = double(QDateTime::currentSecsSinceEpoch());
    double m_elapsed = 0;
    qint64 m_lastStampMs = 0;
    std::multimap<double, std::function<void()>> m_waiting;
};

} // namespace standin
