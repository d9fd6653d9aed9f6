import QtQuick
import Mivo.Engine3d

// What flies from under digging paws, while the head is low.
Particles {
    color: "#d2a56e"
    origin: Qt.vector3d(0, -9, 0)
    radius: 3
    rate: 26
    lifetime: 0.6
    size: 2.5
    endSize: 5.5
    velocity: Qt.vector3d(0, 34, 0)
    spread: Qt.vector3d(30, 10, 30)
    gravity: 110
}
