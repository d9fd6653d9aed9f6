/*
 * Passes each line that isn't filtered out to the sink or, without one, to standard error. The
 * switch is atomic, so a disabled log costs no lock.
 */
#include "engine/support/log.h"

#include "engine/support/build.h"

#include <QMutex>

#include <atomic>
#include <cstdio>

namespace Log {
namespace {
QMutex mutex;
Sink currentSink;
std::atomic<bool> enabledNow = true;
} // namespace

void write(Level level, const QString &message)
{
    if (!enabledNow || (level == Level::Debug && !isDeveloperBuild))
        return;
    // In the order of Level, whose number is the index.
    constexpr const char *levelNames[] = {"debug", "info", "warning", "error"};
    // Held while the sink runs, so lines from several threads come one at a time. A sink must not
    // log or call setSink() itself: the mutex isn't recursive, and it would wait forever.
    QMutexLocker lock(&mutex);
    if (currentSink)
        currentSink(level, message);
    else
        std::fprintf(stderr, "%s: %s\n", levelNames[int(level)], qUtf8Printable(message));
}

void debug(const QString &message)
{
    write(Level::Debug, message);
}

void info(const QString &message)
{
    write(Level::Info, message);
}

void warning(const QString &message)
{
    write(Level::Warning, message);
}

void error(const QString &message)
{
    write(Level::Error, message);
}

bool isEnabled()
{
    return enabledNow;
}

void setEnabled(bool enabled)
{
    enabledNow = enabled;
}

void setSink(Sink sink)
{
    QMutexLocker lock(&mutex);
    currentSink = std::move(sink);
}

} // namespace Log
