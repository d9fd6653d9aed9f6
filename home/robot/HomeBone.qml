import QtQuick
import QtQuick3D
import Mivo.Engine3d
import Mivo.Home
import Mivo.Robot3d

// The bone that the robot stands on end. It lies across the robot's way.
Node {
    component Piece: Solid { color: "#f58fa9" }
    component Knob: Piece { outline: [0, -1.5, 1.5, -1.3, 1.5, 1.3, 0, 1.5] }

    scale: Qt.vector3d(0.01, 0.01, 0.01)

    HomeItem { itemType: PlayableItem.Bone }
    RigidBody { enabled: false } // Only the robot's jaws ever move it.

    Piece { eulerRotation.z: 90; outline: [1, -4, 1, 4] }
    Knob { x: -4; z: -1 }
    Knob { x: -4; z: 1 }
    Knob { x: 4; z: -1 }
    Knob { x: 4; z: 1 }
}
