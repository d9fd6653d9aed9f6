import QtQuick
import Mivo.Robot3d

// Beads of sweat that fly off.
MoodParticles {
    picture: "particle_drop"
    color: "#6cc3d5"
    rate: 8
    lifetime: 0.7
    size: 3
    tilt: 40
    velocity: Qt.vector3d(0, 15, 0)
    spread: Qt.vector3d(17, 3, 17)
    gravity: 45
}
