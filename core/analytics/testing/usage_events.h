#pragma once

#include "core/analytics/action_log_library.h"

#include <QStringList>

// What the analytics library has been told since ActionLogController::Init(), such as ["ScreenView","1010","1004"].
inline QStringList usageEvents()
{
    QFile journal(ActionLogLibrary::journalPath());
    return journal.open(QIODevice::ReadOnly) ? QString(journal.readAll()).split('\n', Qt::SkipEmptyParts)
                                             : QStringList();
}
