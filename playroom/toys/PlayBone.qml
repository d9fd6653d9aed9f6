import QtQuick
import QtQuick3D
import Mivo.Engine3d
import Mivo.Playroom

Node {
    component Piece: Solid { color: "#f58fa9" }
    component Knob: Piece { outline: [0, -1.5, 1.5, -1.3, 1.5, 1.3, 0, 1.5] }
    component End: Node {
        BoneEdge {}
        SphereCollider { radius: 0.008; isTrigger: true }
    }
    component Side: Node { AnimationStartArea { range: 0.07 } }

    ToyBone { horizontalLocatorBase: level; standingTrigger: around; attachSound: bite }
    RigidBody { mass: 0.08; drag: 0.2; angularDrag: 0.8; friction: 0.35; bounciness: 0.25; maxAngularVelocity: 14 }
    BoxCollider { size: Qt.vector3d(0.11, 0.03, 0.05) }
    AudioSource { id: bite; sound: "toy_squeak" }

    Piece { eulerRotation.z: 90; outline: [1, -4, 1, 4] }
    Knob { x: -4; z: -1 }
    Knob { x: -4; z: 1 }
    Knob { x: 4; z: -1 }
    Knob { x: 4; z: 1 }

    End { x: -5.2 }
    End { x: 5.2 }
    Node { AnimationStartArea { id: around; range: 0.24 } }
    Node {
        id: level

        Side { z: -24 }
        Side { z: 24 }
    }
}
