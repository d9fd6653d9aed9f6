/*
 * Gathers the markers once on awake and reads their positions afresh on each call, keeping the
 * children's order, which gives each point its index.
 */
#include "playroom/treasurehunt/treasure_hunt_points.h"

#include "engine/scene/scene_tree.h"

RiRode::Digginglocation TreasureHuntPoints::digginglocation() const
{
    RiRode::Digginglocation location;
    for (QObject *marker : m_points)
        location.points.append(Transform3D::of(marker)->position());
    return location;
}

void TreasureHuntPoints::awake()
{
    m_points = SceneTree::children(object());
}

#include "moc_treasure_hunt_points.cpp"
