import QtQuick
import QtQuick3D
import Mivo.Engine3d
import Mivo.Playroom
import Mivo.Robot3d

Node {
    component End: Node {
        BoneEdge {}
        SphereCollider { radius: 0.008; isTrigger: true }
    }
    component Side: Node { AnimationStartArea { range: 0.07 } }

    ToyBone { horizontalLocatorBase: level; standingTrigger: around; attachSound: bite }
    RigidBody { mass: 0.08; drag: 0.2; angularDrag: 0.8; friction: 0.35; bounciness: 0.25; maxAngularVelocity: 14 }
    BoxCollider { size: Qt.vector3d(0.11, 0.03, 0.05) }
    AudioSource { id: bite; sound: "toy_squeak" }

    BoneModel {}

    End { x: -5.2 }
    End { x: 5.2 }
    Node { AnimationStartArea { id: around; range: 0.24 } }
    Node {
        id: level

        Side { z: -24 }
        Side { z: 24 }
    }
}
