#include "ui/screen/keyboard_focus.h"

#include "engine/scene/world.h"
#include "ui/screen/focus_group.h"
#include "ui/screen/input_block.h"

#include <QQuickWindow>

void KeyboardFocus::start()
{
    world().root()->window()->installEventFilter(this);
}

bool KeyboardFocus::eventFilter(QObject *window, QEvent *event)
{
    if (event->type() == QEvent::FocusOut) {
        QQuickItem *focused = static_cast<QQuickWindow *>(window)->activeFocusItem();
        m_marked = focused && focused->property("visualFocus").toBool() ? focused : nullptr;
    } else if (event->type() == QEvent::FocusIn) {
        // Once the control has the focus again, for a reason for which it shows no ring.
        const auto mark = [marked = std::exchange(m_marked, nullptr)] {
            if (marked && marked->hasActiveFocus())
                marked->setProperty("focusReason", Qt::TabFocusReason);
        };
        QMetaObject::invokeMethod(this, mark, Qt::QueuedConnection);
    }
    return !UIDisabledManager::Instance().swallowsInput() && !AccessibleUIGroupRoot::covers(item())
           && moveFocusByTab(event, item());
}

#include "moc_keyboard_focus.cpp"
