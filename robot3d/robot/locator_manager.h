#pragma once

#include "core/util/enum_dictionary.h"
#include "engine3d/space/component_3d.h"

namespace quor_06_play {

// Marks a point of the room:  Locator { type: Locator.WalkPoint | Locator.StartPoint }
class Locator : public Component3D {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(int, type, None)

public:
    enum LocatorType { None = 0, WalkPoint = 1, StartPoint = 2, NearPoint = 4, PhotoStandStartPoint = 8 };
    Q_ENUM(LocatorType)

    bool IsType(LocatorType wanted) const { return wanted == None ? type == None : (type & wanted) != 0; }
};

using LocatorType = Locator::LocatorType;

// Where the room's active locators stood when it was first asked.
class LocatorManager : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    QList<QVector3D> WalkPoints() { return pointsOf(Locator::WalkPoint); }
    QList<QVector3D> StartPoints() { return pointsOf(Locator::StartPoint); }
    QList<QVector3D> NearPoints() { return pointsOf(Locator::NearPoint); }
    QList<QVector3D> PhotoStandStartPoints() { return pointsOf(Locator::PhotoStandStartPoint); }

private:
    QList<QVector3D> pointsOf(LocatorType type);
    void collect();

    EnumDictionary<LocatorType, QList<QVector3D>> m_locatorsMap;
};

} // namespace quor_06_play
