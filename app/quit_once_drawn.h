#pragma once

#include <QQuickWindow>

// For the checks and the benchmark of the start: MIVO_QUIT_AT names the picture after which the program ends.
inline void quitOnceDrawn(QQuickWindow &window, const char *picture)
{
    if (qgetenv("MIVO_QUIT_AT") == picture)
        QObject::connect(&window, &QQuickWindow::frameSwapped, [] { std::_Exit(EXIT_SUCCESS); });
}
