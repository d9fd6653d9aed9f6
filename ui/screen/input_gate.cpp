/*
 * Tells whether keys and the screen reader may work a control by asking everything that can bar it
 * in turn; a single objection closes the gate.
 */
#include "ui/screen/input_gate.h"

#include "ui/screen/focus_group.h"
#include "ui/screen/input_block.h"
#include "ui/screen/pointed_control.h"

bool InputGate::isOpenTo(QQuickItem *control) const
{
    const TouchGardManager *guard = TouchGardManager::existing();
    return control->isVisible() && control->isEnabled() && !UIDisabledManager::Instance().swallowsInput()
           && !(guard && guard->isShown()) && !AccessibleUIGroupRoot::covers(control)
           && !PointedControl::keepsKeysFrom(control);
}

#include "moc_input_gate.cpp"
