/*
 * Tells chili peppers and their size from the stored entries, gives the order in which the other
 * markers are stacked, and moves a marker step by step toward its goal.
 */
#include "security/map/map_marker.h"

#include "security/map/map_navigation.h"

#include <cmath>

MapMarker::MapMarker(QString id, ESemanticCategory category, QObject *parent)
    : QObject(parent), Id(std::move(id)), Category(category)
{}

bool MapMarker::isRedChili(const PatrolRecord::Semantic &semantic)
{
    return Patrol::is(semantic.category, ESemanticCategory::restriction) && semantic.userDefined
           && semantic.userDefined->name == RedChiliName;
}

bool MapMarker::isLarge(const PatrolRecord::Semantic &semantic)
{
    // Searches the raw text without parsing it. An entry without user data counts as not large.
    return semantic.userDefined && semantic.userDefined->data.contains("large");
}

QList<MapMarker::ESemanticCategory> MapMarker::GetSortedOrder(bool isEditMode)
{
    using enum Patrol::ESemanticCategory;
    const QList lower{charging_station, toilet_maybe, toilet_sure, greeting_spot_maybe, greeting_spot_sure, mivo};
    return lower + (isEditMode ? QList{self_position, pinned, pointed} : QList{pinned, pointed, self_position});
}

void MapMarker::ease(double fraction)
{
    using Nav = MapNavigation;
    position = {Nav::ease(position.x(), DestPos.x(), fraction, Nav::positionSteps),
                Nav::ease(position.y(), DestPos.y(), fraction, Nav::positionSteps)};
    // Turns the shorter way: from 350 to 10 the remainder is 20, so the angle heads for 370
    // instead of going back by 340.
    angle = Nav::ease(angle, angle + std::remainder(TargetAngle - angle, 360), fraction, Nav::headingSteps);
}

#include "moc_map_marker.cpp"
