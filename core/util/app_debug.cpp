/*
 * Passes messages at three levels to the app's log through one helper, which cuts long ones into
 * pieces. The pieces are written in order, each with the context object's name if there is one.
 */
#include "core/util/app_debug.h"

#include "engine/support/log.h"

#include <QObject>

namespace AppDebug {

namespace {

void write(::Log::Level level, const QString &message, const QObject *context)
{
    if (!logEnabled())
        return;
    // An empty message that isn't null gives no pieces, so nothing is written for it. The name is
    // added after the cutting and comes on top of the piece size.
    for (const QString &piece : stringCut(message.isNull() ? "null" : message))
        ::Log::write(level, context ? QString("%1 (%2)").arg(piece, context->objectName()) : piece);
}

} // namespace

void Init()
{
    ::Log::setEnabled(false);
}

bool logEnabled()
{
    return ::Log::isEnabled();
}

void Log(const QString &message, const QObject *context)
{
    write(::Log::Level::Info, message, context);
}

void LogWarning(const QString &message, const QObject *context)
{
    write(::Log::Level::Warning, message, context);
}

void LogError(const QString &message, const QObject *context)
{
    write(::Log::Level::Error, message, context);
}

QStringList stringCut(const QString &text)
{
    constexpr qsizetype pieceSize = 1000;
    QStringList pieces;
    for (qsizetype start = 0; start < text.size(); start += pieces.last().size()) {
        // With a high surrogate at index 999 the first piece takes 1001 units, and the next starts
        // at 1001, after the whole pair.
        const bool endsInsidePair = text.mid(start, pieceSize).back().isHighSurrogate();
        pieces += text.mid(start, pieceSize + endsInsidePair);
    }
    return pieces;
}

} // namespace AppDebug
