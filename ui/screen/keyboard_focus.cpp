/*
 * Filters the window's events so that Tab moves among the controls of its item, unless input is
 * swallowed or a modal group covers it.
 */
#include "ui/screen/keyboard_focus.h"

#include "engine/scene/world.h"
#include "ui/screen/focus_group.h"
#include "ui/screen/input_block.h"

#include <QQuickWindow>

void KeyboardFocus::start()
{
    world().root()->window()->installEventFilter(this);
}

bool KeyboardFocus::eventFilter(QObject *, QEvent *event)
{
    return !UIDisabledManager::Instance().swallowsInput() && !AccessibleUIGroupRoot::covers(item())
           && moveFocusByTab(event, item());
}

#include "moc_keyboard_focus.cpp"
