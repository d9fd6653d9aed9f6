/*
 * Holds the focus at one control by filtering the events of its window. Pointers that are switched
 * on stand in a shared list, which the static lookups search on behalf of other controls.
 * Switching one off takes it from the list and lets its control go.
 */
#include "ui/screen/pointed_control.h"

#include "engine/scene/world.h"
#include "ui/accessibility/spoken_place.h"
#include "ui/screen/focus_group.h"
#include "ui/screen/input_block.h"

#include <QQuickWindow>

namespace {

struct Pointers {
    QList<const PointedControl *> all;
};

} // namespace

void PointedControl::pointAt(QQuickItem *control)
{
    m_control = control;
    QQuickWindow *window = world().root()->window();
    // Comes before the null check, so that pointing at nothing also ends the filtering.
    window->removeEventFilter(this);
    if (!control)
        return;
    window->installEventFilter(this); // Before that of a popup in which the control may stand.
    // Focus that is already there would not change, so the spoken place is moved directly.
    if (control->hasActiveFocus())
        SpokenPlace::moveTo(control);
    else
        control->forceActiveFocus(Qt::TabFocusReason);
}

bool PointedControl::keepsKeysFrom(const QQuickItem *control)
{
    // The control pointed at is itself exempt, as is whatever is not below the pointer's item.
    return std::ranges::any_of(shared<Pointers>().all, [=](const PointedControl *pointer) {
        return pointer->m_control && pointer->m_control != control && isDrawnOver(pointer->item(), control);
    });
}

QString PointedControl::wordsAbout(const QQuickItem *control)
{
    const auto found = std::ranges::find(shared<Pointers>().all, control, &PointedControl::m_control);
    return found == shared<Pointers>().all.end() ? QString() : (*found)->words;
}

void PointedControl::switched(bool on)
{
    shared<Pointers>().all.removeAll(this);
    if (on)
        shared<Pointers>().all.append(this);
    else
        pointAt(nullptr);
}

bool PointedControl::eventFilter(QObject *, QEvent *event)
{
    // True ends the event here. While the item is covered or input is swallowed, events go on to
    // the window untouched.
    return m_control && !AccessibleUIGroupRoot::covers(item()) && !UIDisabledManager::Instance().swallowsInput()
           && moveFocusByTab(event, m_control);
}

#include "moc_pointed_control.cpp"
