import QtQuick
import Mivo.Engine3d

// A treasure, which pops up over the head.
Particles {
    picture: "particle_gift"
    origin: Qt.vector3d(0, 6, 0)
    burst: 1
    duration: 0.1
    lifetime: 2.8
    size: 9
    endSize: 12
    sizeVariation: 0
    velocity: Qt.vector3d(0, 22, 0)
    spread: Qt.vector3d(0, 0, 0)
    gravity: 11
}
