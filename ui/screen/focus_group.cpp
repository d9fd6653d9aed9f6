#include "ui/screen/focus_group.h"

#include "engine/scene/foreign_item.h"
#include "engine/scene/world.h"
#include "ui/accessibility/spoken_events.h"
#include "ui/accessibility/spoken_place.h"
#include "ui/accessibility/spoken_words.h"
#include "ui/screen/input_block.h"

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

QList<QQuickItem *> controlsInLine(QQuickItem *root, bool withDisabled)
{
    QList<QQuickItem *> stops;
    for (QQuickItem *part : SceneTree::all<QQuickItem>(root))
        stops += qobject_cast<ForeignItem *>(part) ? part->childItems() : QList{part};
    stops.removeIf([=](QQuickItem *stop) {
        return !stop->activeFocusOnTab() || !stop->isVisible() || !(stop->isEnabled() || withDisabled);
    });
    // The arrow keys scroll a view from any control in it. It needs the focus itself only if it holds mere words.
    stops.removeIf([all = stops](const QQuickItem *stop) {
        return stop->inherits("QQuickFlickable")
               && std::ranges::any_of(all, [=](const QQuickItem *other) { return stop->isAncestorOf(other); });
    });
    // Neighbours in a row or a grid go from left to right and down, however the scene lists them.
    for (auto first = stops.begin(); first != stops.end();) {
        const auto isElsewhere = [item = *first](QQuickItem *stop) {
            return stop->parentItem() != item->parentItem() || (stop->y() != item->y() && stop->size() != item->size());
        };
        const auto end = std::find_if(first, stops.end(), isElsewhere);
        std::ranges::stable_sort(first, end, {}, [](QQuickItem *stop) { return std::pair(stop->y(), stop->x()); });
        first = end;
    }
    return stops;
}

// A control that its own action has disabled keeps its place in the line.
QQuickItem *nextAfterDisabled(QQuickItem *root, const QList<QQuickItem *> &stops, bool isForward)
{
    QList<QQuickItem *> line = controlsInLine(root, true);
    if (!isForward)
        std::reverse(line.begin(), line.end());
    const auto left =
        std::ranges::find_if(line, [](const QQuickItem *item) { return item->hasFocus() && !item->isEnabled(); });
    const auto next =
        std::find_if(left, line.end(), [&](QQuickItem *item) { return item != *left && stops.contains(item); });
    return next == line.end() ? stops.first() : *next;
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
        const QPointF corner = stop->mapToItem(list, QPointF());
        return std::pair(corner.y(), corner.x());
    };
    return isForward ? std::ranges::min(stops, {}, place) : std::ranges::max(stops, {}, place);
}

// The heading to which a reader goes into a list of words, or inside it. Null past its ends.
QQuickItem *headingInList(QQuickItem *here, QQuickItem *next, bool isForward)
{
    QQuickItem *left = listOfWordsAround(here), *list = left ? left : listOfWordsAround(next);
    QVariant row;
    if (list)
        QMetaObject::invokeMethod(list, "goToHeading", Q_RETURN_ARG(QVariant, row), Q_ARG(QVariant, isForward),
                                  Q_ARG(QVariant, !left));
    auto *top = row.value<QQuickItem *>();
    const QList<QQuickItem *> parts = top ? SceneTree::all<QQuickItem>(top) : QList<QQuickItem *>();
    const auto heading = std::ranges::find_if(parts, [](QQuickItem *part) {
        const QAccessibleInterface *element = QAccessible::queryAccessibleInterface(part);
        return element && element->role() == QAccessible::Heading;
    });
    return heading == parts.end() ? nullptr : *heading;
}

// In a question that has just opened, the arrow keys lead to its options.
bool goToOption(const QEvent *event, QQuickItem *root)
{
    const auto *key = event->type() == QEvent::KeyPress ? static_cast<const QKeyEvent *>(event) : nullptr;
    if (!key || (key->key() != Qt::Key_Up && key->key() != Qt::Key_Down) || !root->hasActiveFocus())
        return false;
    QList<QQuickItem *> options = tabStops(root);
    options.removeIf(
        [](const QQuickItem *stop) { return stop->property("spokenRole").toInt() != QAccessible::RadioButton; });
    if (options.isEmpty())
        return false;
    const auto chosen = std::ranges::find_if(
        options, [](const QQuickItem *option) { return option->property("spokenChecked").toBool(); });
    (chosen == options.end() ? options.first() : *chosen)->forceActiveFocus(Qt::TabFocusReason);
    return true;
}

} // namespace

QList<QQuickItem *> tabStops(QQuickItem *root)
{
    const bool isHeard = QAccessible::isActive();
    QList<QQuickItem *> stops = controlsInLine(root, isHeard);
    if (QQuickItem *heading = isHeard && !stops.isEmpty() ? SpokenWords::sectionAtEnd(root->window()) : nullptr)
        stops.append(heading);
    return stops;
}

QQuickItem *listAround(QQuickItem *row)
{
    while (row && row->metaObject()->indexOfMethod("positionViewAtEnd()") < 0)
        row = row->parentItem();
    return row;
}

QQuickItem *listOfWordsAround(QQuickItem *row)
{
    QQuickItem *list = listAround(row);
    return list && list->property("isOfMereWords").toBool() ? list : nullptr;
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
        if (m_focusBefore && !holds(m_focusBefore) && !(m_focusBefore->flags() & QQuickItem::ItemAcceptsInputMethod)) {
            SpokenPlace::comeBackTo(m_focusBefore);
            m_focusBefore->forceActiveFocus(Qt::TabFocusReason); // The reason for which a control shows its ring.
        }
    }
}

bool AccessibleUIGroupRoot::eventFilter(QObject *, QEvent *event)
{
    const bool isBlocked = UIDisabledManager::Instance().swallowsInput();
    return item()->isVisible() && !covers(item()) && !isBlocked
           && (goToOption(event, item()) || moveFocusByTab(event, item()));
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
    if (stops.isEmpty()) {
        if (!key->isAutoRepeat())
            SpokenEvents::tellWait();
        return true;
    }
    if (!isForward)
        std::reverse(stops.begin(), stops.end());
    auto current = std::ranges::find_if(stops, &QQuickItem::hasActiveFocus);
    if (current == stops.end())
        current = std::ranges::find_if(stops, SpokenPlace::isAt);
    if (current != stops.end() && qobject_cast<ForeignItem *>((*current)->parentItem()))
        return false;
    QQuickItem *next = current == stops.end()       ? nextAfterDisabled(root, stops, isForward)
                       : current + 1 == stops.end() ? stops.first()
                                                    : *(current + 1);
    QQuickItem *here = current == stops.end() ? nullptr : *current;
    if (QQuickItem *heading = headingInList(here, next, isForward))
        next = heading;
    else if (here)
        next = endOfList(next, here, root, isForward);
    if (next->isEnabled() && next->activeFocusOnTab() && !next->hasActiveFocus()) {
        next->forceActiveFocus(isForward ? Qt::TabFocusReason : Qt::BacktabFocusReason);
        return true;
    }
    // Or the other keys would still work the control before.
    QQuickItem *before = root->window()->activeFocusItem();
    if (before && before != next && before != root->window()->contentItem())
        before->setFocus(false);
    for (QQuickItem *control : controlsInLine(root, true)) {
        if (control != next && !control->isEnabled())
            control->setFocus(false); // It would take the focus back once it can be used.
    }
    SpokenPlace::moveTo(next); // Also to the only one, where silence would leave the listener in doubt.
    return true;
}

void Util::Utility::SetAccessibleUIGroupRoot(QObject *root, bool enabled)
{
    for (AccessibleUIGroupRoot *group : SceneTree::all<AccessibleUIGroupRoot>(root))
        group->setEnabled(enabled);
}

#include "moc_focus_group.cpp"
