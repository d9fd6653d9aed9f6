#pragma once

#include "engine3d/physics/collider.h"
#include "engine3d/touch/gesture.h"

namespace quor_06_play {

// The spot of the floor that was tapped last.
class TargetMoveDestinationPoint : public Component3D {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Collider, touchTrigger)
    SCENE_REF(QObject, renderer)

public:
    void Show(bool is_render);
    void Hide();

protected:
    void awake() override { Hide(); }
};

// One tap on the floor marks a spot, a second on that spot calls the robot, and a third makes it run.
class TargetMoveManager : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(QString, targetMoveDestinationPointPrefab, "TargetMoveMarker")

public:
    // From the tap on the marker until the robot has arrived.
    bool IsTargetMoving = false;

    void Init(TapGesture *floorTaps);
    QVector3D destination() const { return m_marker->transform()->position(); }
    static std::optional<QVector3D> FindNearestMovablePoint(QVector3D point);

private:
    void OnTapped(const RaycastHit &hit);
    void OnOzleTargetMoveArrivedDestination();

    QPointer<TargetMoveDestinationPoint> m_marker;
};

} // namespace quor_06_play
