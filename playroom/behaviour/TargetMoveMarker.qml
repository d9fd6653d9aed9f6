import QtQuick
import QtQuick3D
import Mivo.Engine3d
import Mivo.Playroom

// Wide enough for a second tap that is a little off, and for one beside a wall, where the robot can't stand.
Node {
    objectName: "TargetMoveMarker"

    TargetMoveDestinationPoint { touchTrigger: spot; renderer: ring }
    CylinderCollider { id: spot; radius: 0.2; height: 0.02; isTrigger: true; isTouchable: true }
    Solid { id: ring; color: "#2b7f78"; outline: [6, 0.2, 5, 0.2] }
}
