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
// When a reader has last asked what it says. Endless while none has.
double heardAt();
// What it was at has gone or is hidden.
bool isLost();

} // namespace SpokenPlace
