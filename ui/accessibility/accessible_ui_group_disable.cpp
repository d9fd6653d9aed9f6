/*
 * Turns its object's accessible UI group root off as soon as it awakes.
 */
#include "ui/accessibility/accessible_ui_group_disable.h"

#include "ui/screen/focus_group.h"

void AccessibleUIGroupDisable::awake()
{
    Util::Utility::SetAccessibleUIGroupRoot(object(), false);
}

#include "moc_accessible_ui_group_disable.cpp"
