/*
 * Sends an alert event for its object at each switch-on, none at switch-off.
 */
#include "ui/accessibility/announcement.h"

#include <QAccessible>

void Announcement::switched(bool on)
{
    if (!on)
        return;
    QAccessibleEvent alert(object(), QAccessible::Alert);
    QAccessible::updateAccessibility(&alert);
}

#include "moc_announcement.cpp"
