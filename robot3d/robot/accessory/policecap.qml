import QtQuick
import QtQuick3D
import Mivo.Engine3d

// Worn on patrol and on watch.
Node {
    objectName: "policecap"
    y: -2
    eulerRotation.x: 4
    scale: Qt.vector3d(1.1, 1, 1.06)

    Solid { color: "#33528f"; outline: [4.1, 1, 4.3, 2.2, 6, 3.4, 5.4, 4.6, 0, 5] }
    Solid { color: "#fdfaf4"; outline: [4.2, -0.2, 4.6, 0, 4.6, 1.7, 4.2, 1.9] }
    Solid {
        color: "#27303f"
        z: -2.6
        y: 0.3
        eulerRotation.x: -10
        outline: [0, -0.3, 4.3, -0.3, 4.3, 0.3, 0, 0.3]
        surface.roughness: 0.3
    }
    Solid {
        color: "#f8c84a"
        source: "#Sphere"
        position: Qt.vector3d(0, 2.5, -5.1)
        scale: Qt.vector3d(0.022, 0.025, 0.008)
    }
}
