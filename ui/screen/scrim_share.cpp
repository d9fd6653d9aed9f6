/*
 * Gives each scrim the share of its darkness that the listed scrims drawn over it leave.
 */
#include "ui/screen/scrim_share.h"

#include "engine/scene/world.h"
#include "ui/screen/focus_group.h"

namespace {

struct VisibleScrims : QList<QPointer<ScrimShare>> {};

} // namespace

void ScrimShare::switched(bool on)
{
    // Entries whose scrim is gone are dropped on the way.
    shared<VisibleScrims>().removeIf([this](const ScrimShare *scrim) { return !scrim || scrim == this; });
    if (on)
        shared<VisibleScrims>().append(this);
}

void ScrimShare::lateUpdate()
{
    // Two scrims above with presence 0.5 and 0.4 leave 0.5 * 0.6 = 0.3.
    qreal left = 1;
    for (const ScrimShare *other : shared<VisibleScrims>()) {
        if (other && other != this && isDrawnOver(other->item(), item()))
            left *= 1 - other->presence();
    }
    share = left;
}

qreal ScrimShare::presence() const
{
    // Fades with its ancestors; the item's own opacity is not counted.
    qreal presence = strength;
    for (const QQuickItem *above = item()->parentItem(); above; above = above->parentItem())
        presence *= above->opacity();
    return presence;
}

#include "moc_scrim_share.cpp"
