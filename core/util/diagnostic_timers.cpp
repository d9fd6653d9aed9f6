/*
 * Measures elapsed time and formats it as text for a caller's output function. A StopWatch
 * collects laps and comments in its own log, dating them from a reference time that all
 * stopwatches share. TimeMeasure instead has one shared measurement, which Start replaces and Mark
 * extends.
 */
#include "core/util/diagnostic_timers.h"

#include "core/time/date_utility.h"
#include "engine/scene/world.h"
#include "engine/support/log.h"

namespace RiRode::Diagnostics {

namespace {

qint64 milliseconds()
{
    // The clock's seconds are rounded to whole milliseconds: 1.2346 becomes 1235.
    return qRound64(world().clock().real() * 1000);
}

struct Reference {
    qint64 time = milliseconds();
};

struct Measurement {
    QString title;
    bool outputAtMarking = false;
    qint64 startTime = milliseconds();
    QString laps;
};

} // namespace

StopWatch::StopWatch(const QString &)
{
    // The first access creates the shared reference and so fixes its time; later stopwatches leave
    // it as it is.
    shared<Reference>();
}

void StopWatch::InitializeReferenceTime()
{
    shared<Reference>() = {};
}

void StopWatch::Start(const QString &comment)
{
    if (m_runningSince) {
        Log::warning("既にStopWatchは開始しています");
        return;
    }
    if (!comment.isEmpty())
        Comment(comment);
    m_runningSince = milliseconds();
}

void StopWatch::Stop(const QString &comment)
{
    pause();
    // Taking the elapsed time out sets it to zero, so the next lap starts afresh. Stopping a watch
    // that isn't running logs a lap of 0 ms.
    addLap(std::exchange(m_elapsed, 0), comment);
}

void StopWatch::Comment(const QString &comment)
{
    addLap(std::nullopt, comment);
}

void StopWatch::End(const Output &output)
{
    pause();
    QString report = "\n";
    qint64 total = 0;
    for (const LapLog &lap : m_log) {
        // The second column is the total before this lap: laps of 30 and 20 ms show 0 and 30, and
        // the closing line shows 50.
        report += lap.CommentOnly ? QString("          |               |")
                                  : QString("%1 ms | + %2 ms |").arg(lap.ElapsedMilliseconds, 6).arg(total, 8);
        // The comment is appended rather than put in with arg(), so a percent sign in it can't be
        // taken for a placeholder.
        report += QString("%1 [+ %2 ms]| ").arg(lap.Now).arg(lap.ReferenceElapsed, 6) + lap.Comment + '\n';
        total += lap.ElapsedMilliseconds;
    }
    if (output)
        output(report + QString("          | + %1 ms |").arg(total, 8));
}

void StopWatch::Clear()
{
    *this = StopWatch();
}

void StopWatch::addLap(std::optional<qint64> elapsed, const QString &comment)
{
    m_log.append({.CommentOnly = !elapsed,
                  .ElapsedMilliseconds = elapsed.value_or(0),
                  .Comment = comment,
                  .ReferenceElapsed = milliseconds() - shared<Reference>().time,
                  .Now = Util::DateUtility::GetLocalDateTime().toString("HH:mm:ss")});
}

void StopWatch::pause()
{
    // Clearing m_runningSince makes a second pause add nothing. The time is added to m_elapsed, so
    // what an End cut off after 40 ms is part of the next Stop's lap.
    if (const auto since = std::exchange(m_runningSince, std::nullopt))
        m_elapsed += milliseconds() - *since;
}

void TimeMeasure::Start(const QString &title, bool outputAtMarking)
{
    shared<Measurement>() = {.title = title, .outputAtMarking = outputAtMarking};
}

void TimeMeasure::Mark(const QString &comment)
{
    Measurement &measurement = shared<Measurement>();
    // Counted from Start, not from the previous mark: marks after 30 and 50 ms read 30 and 50.
    const qint64 now = milliseconds() - measurement.startTime;
    measurement.laps += QString("%1,").arg(now, 6) + comment + '\n';
    if (measurement.outputAtMarking && !comment.isEmpty())
        Log::warning(comment + QString(" [%1 ms]").arg(now));
}

void TimeMeasure::End(const Output &output)
{
    const Measurement &measurement = shared<Measurement>();
    if (output)
        output("TimeMeasure Result: " + measurement.title + "\nms,Comment\n" + measurement.laps);
}

} // namespace RiRode::Diagnostics
