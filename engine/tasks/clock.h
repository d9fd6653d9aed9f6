#pragma once

#include <QDateTime>

#include <ctime>

// The only source of time for the app's logic.
class Clock {
public:
    virtual ~Clock() = default;

    // App time, in seconds: constant within a frame, and standing still while the app is in the background.
    double now() const { return m_now; }
    double delta() const { return m_delta; }
    quint64 frame() const { return m_frame; }

    // Seconds since the app started, those in the background and of the computer's sleep included.
    virtual double real() const = 0;
    // What the phone's own clock says. The owner can set it to anything.
    virtual QDateTime utc() const = 0;
    QDateTime local() const { return utc().toLocalTime(); }

    void advance(double seconds)
    {
        m_delta = seconds;
        m_now += seconds;
        ++m_frame;
    }

private:
    double m_now = 0;
    double m_delta = 0;
    quint64 m_frame = 0;
};

class SystemClock final : public Clock {
public:
    double real() const override { return sinceBoot() - m_start; }
    QDateTime utc() const override { return QDateTime::currentDateTimeUtc(); }

private:
    static double sinceBoot()
    {
        timespec time;
        clock_gettime(CLOCK_BOOTTIME, &time);
        return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
    }

    const double m_start = sinceBoot();
};

// Moves only with the frames that a test or a benchmark steps.
class ManualClock final : public Clock {
public:
    double real() const override { return now() + m_skipped; }
    QDateTime utc() const override { return m_start.addMSecs(qRound64(real() * 1000)); }

    void setUtc(const QDateTime &time) { m_start = time.toUTC().addMSecs(-qRound64(real() * 1000)); }
    // Time that passes without a frame, as in the background.
    void skip(double seconds) { m_skipped += seconds; }

private:
    double m_skipped = 0;
    QDateTime m_start{QDate(2026, 5, 20), QTime(3, 0), Qt::UTC};
};
