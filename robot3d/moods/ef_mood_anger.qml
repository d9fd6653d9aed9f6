import QtQuick
import Mivo.Robot3d

// Throbbing veins.
MoodParticles {
    picture: "particle_vein"
    color: "#e0453c"
    rate: 2.4
    lifetime: 0.8
    radius: 5
    size: 4
    endSize: 7
    velocity: Qt.vector3d(0, 3, 0)
}
