import QtQuick
import QtQuick3D
import Mivo.Engine3d
import Mivo.Playroom

Node {
    objectName: "Plant"

    CylinderCollider { center: Qt.vector3d(0, 0.35, 0); radius: 0.18; height: 0.7 }
    FloorShade { size: Qt.size(44, 44) }
    Solid { color: "#eda982"; outline: [9, 0, 9.5, 1, 13, 20, 14, 22, 11, 22, 11, 19, 0, 19] }
    Repeater3D {
        model: 9

        // The outer leaves are shorter and lean further.
        Solid {
            required property int index

            y: 17
            eulerRotation: Qt.vector3d(4 + 3.8 * index, 137.5 * index, 0)
            scale: Qt.vector3d(1, 1 - 0.045 * index, 0.2)
            color: index % 2 ? "#8cc992" : "#a5d8a2"
            outline: [0.7, 0, 0.7, 20, 8.5, 30, 7.5, 48, 0, 62]
        }
    }
}
