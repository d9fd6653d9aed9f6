#include "ui/screen/focus_group.h"

#include "engine/scene/foreign_item.h"
#include "engine/scene/world.h"
#include "ui/accessibility/spoken_items.h"

#include <QAccessible>
#include <QQuickWindow>

namespace {

struct OpenGroups {
    QList<const AccessibleUIGroupRoot *> all;
};

// Of two items, the one with the greater list is drawn later.
std::vector<std::pair<qreal, qsizetype>> drawingOrder(const QQuickItem *item)
{
    std::vector<std::pair<qreal, qsizetype>> order;
    for (; item->parentItem(); item = item->parentItem())
        order.emplace(order.begin(), item->z(), item->parentItem()->childItems().indexOf(item));
    return order;
}

QList<QQuickItem *> tabStops(QQuickItem *root)
{
    QList<QQuickItem *> stops;
    for (QQuickItem *part : SceneTree::all<QQuickItem>(root))
        stops += qobject_cast<ForeignItem *>(part) ? part->childItems() : QList{part};
    stops.removeIf([isHeard = QAccessible::isActive()](QQuickItem *stop) {
        return !stop->activeFocusOnTab() || !stop->isVisible() || !(stop->isEnabled() || isHeard);
    });
    // Neighbours in one row go from left to right, however the scene lists them.
    for (auto row = stops.begin(); row != stops.end();) {
        const auto isElsewhere = [first = *row](QQuickItem *stop) {
            return stop->parentItem() != first->parentItem() || stop->y() != first->y();
        };
        const auto end = std::find_if(row, stops.end(), isElsewhere);
        std::stable_sort(row, end, [](QQuickItem *a, QQuickItem *b) { return a->x() < b->x(); });
        row = end;
    }
    return stops;
}

// Who comes to it by Tab starts at its first or last row, wherever it stands.
QQuickItem *endOfList(QQuickItem *next, const QQuickItem *before, QQuickItem *root, bool isForward)
{
    QQuickItem *list = listAround(next);
    if (!list || list->isAncestorOf(before))
        return next;
    QMetaObject::invokeMethod(list, isForward ? "positionViewAtBeginning" : "positionViewAtEnd");
    QList<QQuickItem *> stops = tabStops(root);
    stops.removeIf([=](QQuickItem *stop) { return !list->isAncestorOf(stop); });
    if (stops.isEmpty())
        return next;
    // New rows aren't in line yet.
    const auto place = [=](QQuickItem *stop) {
        const QPointF corner = stop->mapToItem(list, {});
        return std::pair(corner.y(), corner.x());
    };
    return isForward ? std::ranges::min(stops, {}, place) : std::ranges::max(stops, {}, place);
}

} // namespace

QQuickItem *listAround(QQuickItem *row)
{
    while (row && !row->inherits("QQuickItemView"))
        row = row->parentItem();
    return row;
}

bool isDrawnOver(const QQuickItem *item, const QQuickItem *other)
{
    return drawingOrder(item) > drawingOrder(other);
}

bool AccessibleUIGroupRoot::covers(const QQuickItem *item)
{
    return std::ranges::any_of(shared<OpenGroups>().all, [&](const AccessibleUIGroupRoot *group) {
        return group->modal && group->item()->isVisible() && !group->holds(item) && isDrawnOver(group->item(), item);
    });
}

bool AccessibleUIGroupRoot::isWithin(const QQuickItem *item)
{
    return std::ranges::any_of(shared<OpenGroups>().all, [=](const AccessibleUIGroupRoot *group) {
        return group->modal && (group->item() == item || item->isAncestorOf(group->item()));
    });
}

void AccessibleUIGroupRoot::switched(bool on)
{
    shared<OpenGroups>().all.removeAll(this);
    if (on)
        shared<OpenGroups>().all.append(this);
    QQuickWindow *window = world().root()->window();
    if (on && (modal || phone().isScreenReaderRunning())) {
        m_focusBefore = window->activeFocusItem();
        if (!holds(m_focusBefore) && !covers(item()))
            item()->forceActiveFocus(Qt::PopupFocusReason);
        if (modal)
            window->installEventFilter(this);
    } else if (!on) {
        window->removeEventFilter(this);
        QQuickItem *focus = window->activeFocusItem();
        if (!item() || !(holds(focus) || focus == window->contentItem()))
            return;
        if (focus != window->contentItem())
            focus->setFocus(false);
        // A text field would call the phone's keyboard up again.
        if (m_focusBefore && !holds(m_focusBefore) && !(m_focusBefore->flags() & QQuickItem::ItemAcceptsInputMethod))
            m_focusBefore->forceActiveFocus(Qt::TabFocusReason); // The reason for which a control shows its ring.
    }
}

bool AccessibleUIGroupRoot::eventFilter(QObject *, QEvent *event)
{
    return item()->isVisible() && !covers(item()) && moveFocusByTab(event, item());
}

bool AccessibleUIGroupRoot::holds(const QQuickItem *other) const
{
    return other == item() || item()->isAncestorOf(other);
}

// False while the focus is in a web page, which has links and fields of its own to go through.
bool moveFocusByTab(const QEvent *event, QQuickItem *root)
{
    if (event->type() != QEvent::KeyPress)
        return false;
    const auto *key = static_cast<const QKeyEvent *>(event);
    if (key->key() != Qt::Key_Tab && key->key() != Qt::Key_Backtab)
        return false;
    const bool isForward = key->key() == Qt::Key_Tab && !key->modifiers().testFlag(Qt::ShiftModifier);

    QList<QQuickItem *> stops = tabStops(root);
    if (stops.isEmpty())
        return true;
    if (!isForward)
        std::reverse(stops.begin(), stops.end());
    auto current = std::ranges::find_if(stops, &QQuickItem::hasActiveFocus);
    if (current == stops.end())
        current = std::ranges::find_if(stops, SpokenPlace::isAt);
    if (current != stops.end() && qobject_cast<ForeignItem *>((*current)->parentItem()))
        return false;
    QQuickItem *next = current == stops.end() || current + 1 == stops.end() ? stops.first() : *(current + 1);
    if (current != stops.end())
        next = endOfList(next, *current, root, isForward);
    if (next->isEnabled() && !next->hasActiveFocus()) {
        next->forceActiveFocus(isForward ? Qt::TabFocusReason : Qt::BacktabFocusReason);
        return true;
    }
    // Or the other keys would still work the control before.
    QQuickItem *before = root->window()->activeFocusItem();
    if (before && before != next && before != root->window()->contentItem())
        before->setFocus(false);
    SpokenPlace::moveTo(next); // Also to the only one, where silence would leave the listener in doubt.
    return true;
}

void Util::Utility::SetAccessibleUIGroupRoot(QObject *root, bool enabled)
{
    for (AccessibleUIGroupRoot *group : SceneTree::all<AccessibleUIGroupRoot>(root))
        group->setEnabled(enabled);
}

#include "moc_focus_group.cpp"
