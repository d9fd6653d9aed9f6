import QtQuick
import Mivo.Robot3d

// Grumpy swirls.
MoodParticles {
    picture: "particle_swirl"
    color: "#9468a8"
    rate: 1.4
    size: 5
    endSize: 7
    tilt: 180
    velocity: Qt.vector3d(0, 4, 0)
}
