#pragma once

#include <QStringList>

class QObject;

// Writes to the log in pieces short enough for a phone's. A null message is written as "null".
namespace AppDebug {

// Switches the whole app's log off.
void Init();
bool logEnabled();

void Log(const QString &message, const QObject *context = nullptr);
void LogWarning(const QString &message, const QObject *context = nullptr);
void LogError(const QString &message, const QObject *context = nullptr);

// Pieces of 1000 UTF-16 units, or 1001 where that keeps a surrogate pair whole.
QStringList stringCut(const QString &text);

} // namespace AppDebug
