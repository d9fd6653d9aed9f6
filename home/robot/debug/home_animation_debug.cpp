/*
 * Offers two tables of animations by name and sets off the one in a chosen row. The names shown
 * are made from the same tables in awake(), so a row number means the same in both. Idles go
 * through the robot's controller, while taps set their triggers directly on its animator.
 */
#include "home/robot/debug/home_animation_debug.h"

#include "engine/animation/animator.h"

namespace {

struct DebugForceHomeAnimation {
    QString displayName;
    QStringList triggers = {};
};

DebugForceHomeAnimation idle(const QString &name)
{
    return {name, {"Idle_" + name}};
}

// The posture's trigger comes before the reaction's, and forceTap() sets them in this order.
DebugForceHomeAnimation tapped(const QString &name, const QString &posture = "Stand_in")
{
    return {name, {posture, "Tapped_" + name}};
}

const QList<DebugForceHomeAnimation> idles{
    {"None"},     idle("Stretch"), idle("Hungry"), idle("Search"), idle("Stand"),
    idle("Walk"), idle("Sit"),     idle("Lie"),    idle("Charge"),
};

const QList<DebugForceHomeAnimation> taps{
    {"None"},
    tapped("Bark"),
    tapped("Jiggle"),
    tapped("BentBack"),
    tapped("ScratchHead"),
    tapped("HelloILoveYou"),
    tapped("StandBone"),
    tapped("MarkingBoy"),
    tapped("Imfriendly", "Sit_in"),
    tapped("Beg", "Sit_in"),
};

QStringList namesOf(const QList<DebugForceHomeAnimation> &rows)
{
    QStringList names;
    for (const DebugForceHomeAnimation &row : rows)
        names.append(row.displayName);
    return names;
}

} // namespace

void HomeAnimationDebug::awake()
{
    idleNames = namesOf(idles);
    tapNames = namesOf(taps);
}

void HomeAnimationDebug::forceIdle(int row)
{
    // "None" has no triggers, and value() gives an empty entry for a row outside the table, so
    // neither does anything.
    for (const QString &trigger : idles.value(row).triggers)
        ozleController->ForceChangeIdleAnimation(trigger);
}

void HomeAnimationDebug::forceTap(int row)
{
    for (const QString &trigger : taps.value(row).triggers)
        ozleController->animator->setTrigger(trigger);
}

#include "moc_home_animation_debug.cpp"
