import QtQuick
import QtQuick3D
import Mivo.Engine3d
import Mivo.Playroom

Node {
    objectName: "Sofa"

    component Upholstery: Block { color: "#9bd2ca"; radius: 7 }
    component Cushion: Block { size: Qt.vector3d(25, 23, 9); radius: 4.5; eulerRotation.x: -18 }

    BoxCollider { center: Qt.vector3d(0, 0.12, 0); size: Qt.vector3d(1.3, 0.24, 0.56) }
    BoxCollider { center: Qt.vector3d(0, 0.28, 0.2); size: Qt.vector3d(1.3, 0.56, 0.16) }
    FloorShade { size: Qt.size(190, 90) }

    Block { y: 2; size: Qt.vector3d(122, 4, 48); color: "#d9a877" }
    Upholstery { y: 9; size: Qt.vector3d(112, 11, 52); radius: 3 }
    Upholstery { y: 30; z: -20; size: Qt.vector3d(120, 52, 15) }
    Upholstery { x: -58; y: 20; size: Qt.vector3d(15, 33, 55) }
    Upholstery { x: 58; y: 20; size: Qt.vector3d(15, 33, 55) }
    Upholstery { position: Qt.vector3d(-25.3, 19, 5); size: Qt.vector3d(50, 10, 45); radius: 4.5; color: "#b1ded7" }
    Upholstery { position: Qt.vector3d(25.3, 19, 5); size: Qt.vector3d(50, 10, 45); radius: 4.5; color: "#b1ded7" }
    Cushion { position: Qt.vector3d(-36, 35, -5); eulerRotation.z: 9; color: "#ffdc8a" }
    Cushion { position: Qt.vector3d(36, 35, -5); eulerRotation.z: -7; color: "#ffbfb0" }
}
