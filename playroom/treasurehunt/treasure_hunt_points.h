#pragma once

#include "engine3d/space/component_3d.h"
#include "playroom/treasurehunt/digging_location.h"

// Lays out the dig points in a room: each child of its node marks one.
class TreasureHuntPoints : public Component3D {
    Q_OBJECT
    QML_ELEMENT

public:
    int Count() const { return int(m_points.size()); }
    std::optional<QVector3D> TryGetPoint(int no) const { return digginglocation().TryGetPoint(no); }
    RiRode::Digginglocation digginglocation() const;

protected:
    void awake() override;

private:
    QObjectList m_points;
};
