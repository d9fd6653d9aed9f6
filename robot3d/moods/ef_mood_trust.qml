import QtQuick
import Mivo.Robot3d

// Hearts.
MoodParticles {
    picture: "particle_heart"
    color: "#f56b8a"
    size: 3.5
    endSize: 5.5
}
