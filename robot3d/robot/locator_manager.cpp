/*
 * Gathers the positions of all locators on the first question and answers the later ones from the
 * map.
 */
#include "robot3d/robot/locator_manager.h"

#include "engine/scene/world.h"

namespace quor_06_play {

QList<QVector3D> LocatorManager::pointsOf(LocatorType type)
{
    if (!m_locatorsMap.ContainsKey(type))
        collect();
    return m_locatorsMap[type];
}

void LocatorManager::collect()
{
    const QList<Locator *> locators = SceneTree::all<Locator>(world().root());
    for (const auto type :
         {Locator::WalkPoint, Locator::StartPoint, Locator::NearPoint, Locator::PhotoStandStartPoint}) {
        QList<QVector3D> points;
        for (const Locator *locator : locators) {
            // A type is a set of bits: WalkPoint | StartPoint is 3, and such a locator joins both
            // lists.
            if (locator->IsType(type))
                points.append(locator->transform()->position());
        }
        // An empty list is added too, or a type without locators would start a new search each
        // time.
        m_locatorsMap.Add(type, points);
    }
}

} // namespace quor_06_play

#include "moc_locator_manager.cpp"
