import QtQuick
import QtQuick3D
import Mivo.Engine3d

// Worn in the quiet mode: a collar whose lead lies rolled up on the shoulders.
Node {
    objectName: "lead"

    Solid { color: "#e2574c"; outline: [3.8, -1, 4.8, -1, 4.8, 1, 3.8, 1, 3.8, -1] }
    Solid {
        color: "#f8c84a"
        z: 5
        eulerRotation.z: 90
        outline: [0.6, -0.2, 1, -0.2, 1, 0.2, 0.6, 0.2, 0.6, -0.2]
    }
    Node {
        position: Qt.vector3d(0, -1.9, 7.6)
        eulerRotation.x: 24

        Solid { color: "#e2574c"; outline: [2.3, -0.4, 3, -0.4, 3, 0.4, 2.3, 0.4, 2.3, -0.4] }
        Solid { color: "#ee7a6c"; y: 0.6; outline: [1.7, -0.4, 2.4, -0.4, 2.4, 0.4, 1.7, 0.4, 1.7, -0.4] }
    }
    Solid {
        color: "#e2574c"
        position: Qt.vector3d(4.2, -4.6, 6.4)
        eulerRotation: Qt.vector3d(0, 0, -70)
        scale: Qt.vector3d(1.5, 1, 0.8)
        outline: [1.7, -0.4, 2.3, -0.4, 2.3, 0.4, 1.7, 0.4, 1.7, -0.4]
    }
}
