import QtQuick
import Mivo.Engine3d

Particles {
    objectName: "fireflies"
    position: Qt.vector3d(0, 30, -300)
    color: "#e9ff9c"
    loop: true
    radius: 55
    rate: 4
    lifetime: 3.5
    size: 7
    velocity: Qt.vector3d(0, 3, 0)
    spread: Qt.vector3d(6, 4, 6)
}
