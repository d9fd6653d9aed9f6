#pragma once

#include <QString>

#include <functional>

// The app's one log; any thread may write. Debug lines exist in developer builds only.
// A mistake of the programmer's goes to qWarning() instead, which fails every test that meets it.
namespace Log {

enum class Level { Debug, Info, Warning, Error };

void write(Level level, const QString &message);
void debug(const QString &message);
void info(const QString &message);
void warning(const QString &message);
void error(const QString &message);

bool isEnabled();
void setEnabled(bool enabled);

// Lines go to the sink in place of standard error; an empty sink restores that.
using Sink = std::function<void(Level, const QString &)>;
void setSink(Sink sink);

} // namespace Log
