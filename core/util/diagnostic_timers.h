#pragma once

#include <QDateTime>
#include <QList>
#include <QString>

#include <functional>
#include <optional>

// Timers for finding out where start-up spends its time. They change no behaviour.
namespace RiRode::Diagnostics {

using Output = std::function<void(const QString &report)>;

class StopWatch {
public:
    explicit StopWatch(const QString &title = {});

    // Every lap is also dated from this moment; until it is called, from the first stopwatch's making.
    static void InitializeReferenceTime();

    void Start(const QString &comment = {});
    void Lap(const QString &) {}
    void Stop(const QString &comment = {});
    void Comment(const QString &comment);
    void End(const Output &output);
    void Clear();

private:
    struct LapLog {
        bool CommentOnly = false;
        qint64 ElapsedMilliseconds = 0;
        QString Comment;
        qint64 ReferenceElapsed = 0;
        QString Now;
    };

    void addLap(std::optional<qint64> elapsed, const QString &comment);
    void pause();

    std::optional<qint64> m_runningSince;
    qint64 m_elapsed = 0;
    QList<LapLog> m_log;
};

namespace TimeMeasure {
void Start(const QString &title, bool outputAtMarking);
void Mark(const QString &comment);
void End(const Output &output);
} // namespace TimeMeasure

} // namespace RiRode::Diagnostics
