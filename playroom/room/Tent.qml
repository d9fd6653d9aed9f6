import QtQuick
import QtQuick3D
import Mivo.Engine3d
import Mivo.Playroom

// A play tent, which opens to the front.
Node {
    objectName: "Tent"

    component Pole: Solid { y: 66; color: "#d9a877"; outline: [0.9, -6, 0.9, 17, 0, 17] }

    CylinderCollider { center: Qt.vector3d(0, 0.36, 0); radius: 0.34; height: 0.72 }
    FloorShade { size: Qt.size(96, 96) }
    Solid {
        outline: [34, 0, 2.5, 68]
        surface._MainTex.textureData: PictureData { name: "play_tent" }
    }
    Pole { eulerRotation: Qt.vector3d(22, 20, 0) }
    Pole { eulerRotation: Qt.vector3d(22, 140, 0) }
    Pole { eulerRotation: Qt.vector3d(22, 260, 0) }
}
