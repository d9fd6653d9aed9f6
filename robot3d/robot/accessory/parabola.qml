import QtQuick
import QtQuick3D
import Mivo.Engine3d

// Worn in the development mode.
Node {
    objectName: "parabola"

    Solid { color: "#8b97a6"; outline: [2, -0.6, 1.9, 0.5, 0.4, 0.6, 0.4, 3.2, 0, 3.2] }
    Node {
        y: 3
        eulerRotation: Qt.vector3d(-42, 25, 0)

        Solid { color: "#f4f7fa"; outline: [0, -0.3, 2.6, 0, 4.4, 1.7, 4.1, 2, 2.4, 0.5, 0, 0.2] }
        Solid { color: "#3fb3a7"; y: 1.7; outline: [3.8, -0.3, 4.4, -0.3, 4.4, 0.3, 3.8, 0.3, 3.8, -0.3] }
        Solid { color: "#8b97a6"; outline: [0.25, 0, 0.15, 3.2] }
        Solid { color: "#e2574c"; y: 3.4; source: "#Sphere"; scale: Qt.vector3d(0.013, 0.013, 0.013) }
    }
}
