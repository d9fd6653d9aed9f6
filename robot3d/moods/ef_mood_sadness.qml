import QtQuick
import Mivo.Robot3d

// A drizzle of its own.
MoodParticles {
    picture: "particle_drop"
    color: "#3f8fd0"
    origin: Qt.vector3d(0, 14, 0)
    radius: 5
    rate: 9
    lifetime: 1
    size: 2.6
    tilt: 0
    velocity: Qt.vector3d(0, -7, 0)
    spread: Qt.vector3d(2, 1, 2)
    gravity: 8
}
