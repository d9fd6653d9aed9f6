#pragma once

class QObject;
class QQuickItem;

// Where a screen reader is, as far as the app has told it.
namespace SpokenPlace {

void moveTo(QObject *object);
// Without a word yet: what led away from there may still change what it says, or close that page too.
void comeBackTo(QObject *object);
bool isUntold();
void leave();
bool isAt(const QObject *object);
bool isWithin(const QQuickItem *item);
void tellAgain();
// To whoever presses Tab where that leads nowhere, as during a wait.
void tellWait();
// What came up out of its sight.
void tellUncoveredNotices();
// When a reader has last asked what it says. Endless while none has.
double heardAt();
// A control, once it can be used though a reader has heard that it can't.
QQuickItem *usableAgain();
// Its name has changed since it was told.
bool isRenamed();
// What it was at has gone or is hidden.
bool isLost();

} // namespace SpokenPlace
