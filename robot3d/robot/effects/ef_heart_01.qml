import QtQuick
import Mivo.Engine3d

// Fondness: hearts that drift up.
Particles {
    picture: "particle_heart"
    color: "#f56b8a"
    origin: Qt.vector3d(0, 8, 0)
    radius: 4
    rate: 5
    lifetime: 1.4
    size: 3.5
    endSize: 5
    tilt: 20
    velocity: Qt.vector3d(0, 9, 0)
    spread: Qt.vector3d(6, 2, 6)
}
