#pragma once

#include <QList>

class QAccessibleInterface;
class QObject;
class QQuickWindow;

// Where a screen reader is, as far as the app has told it.
namespace SpokenPlace {

void moveTo(QObject *object);
void tellAgain();
// What it was at has gone or is hidden.
bool isLost();
// The given heading, or else the page's first, with all headings and texts up to the first control below it.
QList<QAccessibleInterface *> introduction(QQuickWindow *window, const QObject *heading = nullptr);

} // namespace SpokenPlace
