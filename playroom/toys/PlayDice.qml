import QtQuick
import QtQuick3D
import Mivo.Engine
import Mivo.Engine3d
import Mivo.Playroom

Node {
    // The middles of the four edges round one axis.
    component Edges: Node {
        Node { x: 2.4; y: 2.4 }
        Node { x: -2.4; y: 2.4 }
        Node { x: 2.4; y: -2.4 }
        Node { x: -2.4; y: -2.4 }
    }
    component Side: Node { AnimationStartArea { range: 0.06 } }

    ToyDice {
        horizontalLocatorBase: level
        anchorsParentObj: edges
        cubeColliderObj: carried
        edgeColliderObj: lying
        number_one: one
        releaseSound: clack
    }
    RigidBody { mass: 0.05; drag: 0.2; angularDrag: 0.6; friction: 0.8; bounciness: 0.25; maxAngularVelocity: 16 }
    AudioSource { id: clack; sound: "toy_clack" }
    Node { id: lying; BoxCollider { size: Qt.vector3d(0.05, 0.05, 0.05) } }
    // A little smaller, to slip onto the other one.
    Node { id: carried; SceneObject.active: false; BoxCollider { size: Qt.vector3d(0.048, 0.048, 0.048) } }

    Block {
        size: Qt.vector3d(5, 5, 5)
        radius: 0.7
        surface.roughness: 0.45
        surface._MainTex.textureData: PictureData { name: "play_dice_faces" }
    }
    Node { id: one; z: -2.5 }

    Node {
        id: edges

        Edges {}
        Edges { eulerRotation.x: 90 }
        Edges { eulerRotation.y: 90 }
    }
    Node {
        id: level

        Side { z: -25 }
        Side { z: 25 }
        Side { x: -25 }
        Side { x: 25 }
    }
}
