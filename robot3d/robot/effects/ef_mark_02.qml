import QtQuick
import Mivo.Engine3d

// Delight: sparkles that fly off the head.
Particles {
    picture: "particle_sparkle"
    color: "#f6b93b"
    origin: Qt.vector3d(0, 8, 0)
    burst: 7
    duration: 0.1
    lifetime: 0.9
    size: 4.5
    endSize: 2
    tilt: 40
    velocity: Qt.vector3d(0, 16, 0)
    spread: Qt.vector3d(18, 6, 18)
    gravity: 22
}
