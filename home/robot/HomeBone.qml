import QtQuick
import QtQuick3D
import Mivo.Engine3d
import Mivo.Home
import Mivo.Robot3d

// The bone that the robot stands on end. It lies across the robot's way.
Node {
    component Knob: Solid {
        color: "#f58fa9"
        outline: [0, -1.5, 1.5, -1.3, 1.5, 1.3, 0, 1.5]
    }

    HomeItem { itemType: PlayableItem.Bone }
    RigidBody {}
    BoxCollider { size: Qt.vector3d(0.11, 0.03, 0.03) }

    Node {
        Vector3dAnimation on scale {
            from: Qt.vector3d(0.01, 0.01, 0.01)
            to: Qt.vector3d(1, 1, 1)
            duration: 350
            easing.type: Easing.OutBack
        }

        Solid { color: "#f58fa9"; eulerRotation.z: 90; outline: [1, -4, 1, 4] }
        Knob { x: -4; z: -1 }
        Knob { x: -4; z: 1 }
        Knob { x: 4; z: -1 }
        Knob { x: 4; z: 1 }
    }
}
