/*
 * Keeps one record, here(), of the object the screen reader is at. Moves replace it through
 * settleAt(), so what was pending for the old place lapses, and telling again is a move to the
 * same object. Queued work reads here() afresh when it runs.
 */
#include "ui/accessibility/spoken_place.h"

#include <QAccessible>
#include <QCoreApplication>

void SpokenPlace::settleAt(QObject *object)
{
    SpokenPlace fresh;
    // The grey control outlives the move, so that usableAgain() still finds it from elsewhere.
    fresh.m_heardGrey = here().m_heardGrey;
    fresh.m_object = object;
    here() = fresh;
    // Until the event loop goes on, no reader can have asked for the name before.
    const auto forget = [] { here().m_isRenamed = false; };
    QMetaObject::invokeMethod(world().root(), forget, Qt::QueuedConnection);
}

void SpokenPlace::moveTo(QObject *object)
{
    leave(); // Or Qt's event would count as one that has been told.
    QAccessibleEvent focus(object, QAccessible::Focus);
    QAccessible::updateAccessibility(&focus);
    // passOn() settles too, but drops some focus events, such as that of a dialog still invisible.
    settleAt(object);
}

void SpokenPlace::comeBackTo(QObject *object)
{
    settleAt(object);
    here().m_isUntold = true;
}

bool SpokenPlace::isWithin(const QQuickItem *item)
{
    const auto *place = qobject_cast<QQuickItem *>(here().m_object);
    return place && (place == item || item->isAncestorOf(place));
}

bool SpokenPlace::isLost()
{
    const QAccessibleInterface *element = QAccessible::queryAccessibleInterface(here().m_object);
    return !element || element->state().invisible;
}

void SpokenPlace::tellAgain()
{
    // qApp stands for a part of a web page, which is no object to move to.
    if (!isLost() && !isAt(qApp))
        moveTo(here().m_object);
}

// Once all that changes with it has done so.
void SpokenPlace::tellAgainSoon()
{
    // The first telling replaces the record, flag included, so several requests in a row tell
    // once.
    here().m_isToBeToldAgain = true;
    const auto tell = [] {
        if (here().m_isToBeToldAgain)
            tellAgain();
    };
    QMetaObject::invokeMethod(world().root(), tell, Qt::QueuedConnection);
}

void SpokenPlace::noteHeard(bool isGrey)
{
    here().m_heardAt = world().clock().real();
    if (isGrey)
        here().m_heardGrey = qobject_cast<QQuickItem *>(here().m_object);
    else if (isAt(here().m_heardGrey))
        here().m_heardGrey = nullptr;
}

QQuickItem *SpokenPlace::usableAgain()
{
    const QAccessibleInterface *element = QAccessible::queryAccessibleInterface(here().m_heardGrey);
    const QAccessible::State state = element ? element->state() : QAccessible::State();
    // Handed out once, as the exchange forgets it.
    return state.focusable && !state.disabled && !state.invisible ? std::exchange(here().m_heardGrey, nullptr)
                                                                  : nullptr;
}
