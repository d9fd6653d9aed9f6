import QtQuick
import QtQuick3D
import Mivo.Engine3d

// Low and long. The TV stands on it.
Node {
    component Foot: Solid { color: "#b98557"; outline: [1.2, 0, 2, 7] }

    BoxCollider { center: Qt.vector3d(0, 0.16, 0); size: Qt.vector3d(1.04, 0.32, 0.28) }
    Foot { x: -44; z: 9 }
    Foot { x: 44; z: 9 }
    Block { y: 19; size: Qt.vector3d(100, 24, 26); color: "#e2b584" }
    Block { y: 32; size: Qt.vector3d(104, 2.5, 28); color: "#edc79b" }
    Painted { position: Qt.vector3d(0, 19, 13.2); size: Qt.size(100, 24); picture: "home_sideboard" }
}
