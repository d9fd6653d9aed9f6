import QtQuick
import QtQuick3D
import Mivo.Engine
import Mivo.Engine3d

// The gift box on the floor. It hops while it holds something that the owner hasn't seen.
Node {
    id: box

    property bool isWaiting
    property real hop: 0
    property real tilt: 0

    signal tapped

    component Ribbon: Block { y: 4.7; radius: 0; color: "#f5577c" }
    component Loop: Solid { y: 9.4; color: "#f5577c"; scale.z: 0.6; outline: [0, 0, 1.9, 2.2, 1.9, 3.8, 0, 4] }

    objectName: "PresentBox"
    onIsWaitingChanged: animator.play(isWaiting ? "PresentBoxWait" : "PresentBoxNoMotion")

    TapGesture { onTapped: box.tapped() }
    BoxCollider { center: Qt.vector3d(0, 0.06, 0); size: Qt.vector3d(0.12, 0.12, 0.12) }
    Animator {
        id: animator

        Clip {
            name: "PresentBoxWait"; length: 1.8; loop: true
            Track { property: "hop"; keys: [[0, 0], [0.18, 2.6, Easing.OutQuad], [0.36, 0, Easing.InQuad]] }
            Track { property: "tilt"; keys: [[0.3, 0], [0.44, 9], [0.58, -8], [0.72, 5], [0.86, 0]]; easing: Easing.InOutSine }
        }
        Clip {
            name: "PresentBoxNoMotion"
            Track { property: "hop"; to: 0 }
            Track { property: "tilt"; to: 0 }
        }
    }

    Node {
        y: box.hop
        eulerRotation.z: box.tilt

        Block { y: 3.8; radius: 0.3; size: Qt.vector3d(8.6, 7.6, 8.6); color: "#fcd470" }
        Block { y: 8.3; radius: 0.3; size: Qt.vector3d(9.6, 2, 9.6); color: "#fde099" }
        Ribbon { size: Qt.vector3d(1.9, 9.4, 9.8) }
        Ribbon { size: Qt.vector3d(9.8, 9.4, 1.9) }
        Loop { eulerRotation.z: 52 }
        Loop { eulerRotation.z: -52 }
    }
}
