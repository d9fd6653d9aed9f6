import QtQuick
import Mivo.Robot3d

// Marks that pop up.
MoodParticles {
    picture: "particle_exclamation"
    color: "#2fa6a2"
    rate: 1.6
    lifetime: 0.9
    size: 7.5
    velocity: Qt.vector3d(0, 13, 0)
    gravity: 14
}
