import QtQuick
import Mivo.Engine3d

// A start: one mark that pops up over the head.
Particles {
    picture: "particle_exclamation"
    color: "#f59a23"
    origin: Qt.vector3d(0, 11, 0)
    burst: 1
    duration: 0.1
    lifetime: 0.9
    size: 8
    sizeVariation: 0
    tilt: 14
    velocity: Qt.vector3d(0, 9, 0)
    spread: Qt.vector3d(0, 0, 0)
    gravity: 10
}
