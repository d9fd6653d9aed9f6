import QtQuick
import QtQuick3D
import Mivo.Engine3d
import Mivo.Home
import Mivo.Robot3d

// The bone that the robot stands on end. It lies across the robot's way.
Node {
    scale: Qt.vector3d(0.01, 0.01, 0.01)

    HomeItem { itemType: PlayableItem.Bone }
    RigidBody { enabled: false } // Only the robot's jaws ever move it.

    BoneModel {}
}
