#include "ui/screen/focus_group.h"

#include "engine/scene/world.h"

#include <QQuickWindow>

void AccessibleUIGroupRoot::switched(bool on)
{
    QQuickWindow *window = world().root()->window();
    if (on && (modal || phone().isScreenReaderRunning())) {
        m_focusBefore = window->activeFocusItem();
        if (!holds(m_focusBefore))
            item()->forceActiveFocus(Qt::PopupFocusReason);
        if (modal)
            window->installEventFilter(this); // The filter installed last is asked first.
    } else if (!on) {
        window->removeEventFilter(this);
        QQuickItem *focus = window->activeFocusItem();
        if (!item() || !holds(focus))
            return;
        focus->setFocus(false);
        // A text field would call the phone's keyboard up again.
        if (m_focusBefore && !holds(m_focusBefore) && !(m_focusBefore->flags() & QQuickItem::ItemAcceptsInputMethod))
            m_focusBefore->forceActiveFocus(Qt::PopupFocusReason);
    }
}

bool AccessibleUIGroupRoot::eventFilter(QObject *, QEvent *event)
{
    if (event->type() != QEvent::KeyPress || !item()->isVisible())
        return false;
    const auto *key = static_cast<QKeyEvent *>(event);
    if (key->key() != Qt::Key_Tab && key->key() != Qt::Key_Backtab)
        return false;
    moveFocus(key->key() == Qt::Key_Tab && !key->modifiers().testFlag(Qt::ShiftModifier));
    return true;
}

bool AccessibleUIGroupRoot::holds(const QQuickItem *other) const
{
    return other == item() || item()->isAncestorOf(other);
}

void AccessibleUIGroupRoot::moveFocus(bool forward)
{
    QList<QQuickItem *> stops = SceneTree::all<QQuickItem>(object());
    stops.removeIf(
        [](QQuickItem *stop) { return !stop->activeFocusOnTab() || !stop->isVisible() || !stop->isEnabled(); });
    if (stops.isEmpty())
        return;
    // Neighbours in one row go from left to right, however the scene lists them.
    for (auto row = stops.begin(); row != stops.end();) {
        const auto isElsewhere = [first = *row](QQuickItem *stop) {
            return stop->parentItem() != first->parentItem() || stop->y() != first->y();
        };
        const auto end = std::find_if(row, stops.end(), isElsewhere);
        std::stable_sort(row, end, [](QQuickItem *a, QQuickItem *b) { return a->x() < b->x(); });
        row = end;
    }
    if (!forward)
        std::reverse(stops.begin(), stops.end());
    const auto current = std::find_if(stops.begin(), stops.end(), std::mem_fn(&QQuickItem::hasActiveFocus));
    QQuickItem *next = current == stops.end() || current + 1 == stops.end() ? stops.first() : *(current + 1);
    next->forceActiveFocus(forward ? Qt::TabFocusReason : Qt::BacktabFocusReason);
}

void Util::Utility::SetAccessibleUIGroupRoot(QObject *root, bool enabled)
{
    for (AccessibleUIGroupRoot *group : SceneTree::all<AccessibleUIGroupRoot>(root))
        group->setEnabled(enabled);
}

#include "moc_focus_group.cpp"
