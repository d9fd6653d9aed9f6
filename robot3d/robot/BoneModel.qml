import QtQuick
import QtQuick3D
import Mivo.Engine3d

// The robot's toy bone, 11 cm long, lying along x.
Node {
    component Piece: Solid { color: "#f58fa9" }
    component Knob: Piece { outline: [0, -1.5, 1.5, -1.3, 1.5, 1.3, 0, 1.5] }

    Piece { eulerRotation.z: 90; outline: [1, -4, 1, 4] }
    Knob { x: -4; z: -1 }
    Knob { x: -4; z: 1 }
    Knob { x: 4; z: -1 }
    Knob { x: 4; z: 1 }
}
