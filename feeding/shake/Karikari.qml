import QtQuick
import Mivo.Engine3d

// One pellet in the shake box, in one of four `kind`s.
Solid {
    property int kind

    color: ["#c9823f", "#b56a2e", "#dc9c55", "#a85c2a"][kind]
    outline: kind % 2 ? [0, -3, 3.6, -3, 3.6, 3, 0, 3] : [0, -2.4, 4, -2.4, 4, 2.4, 0, 2.4]

    SphereCollider { radius: 0.032 }
    RigidBody { friction: 0.7; bounciness: 0.25; angularDrag: 1.5 }
}
