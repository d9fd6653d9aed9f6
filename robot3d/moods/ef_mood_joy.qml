import QtQuick
import Mivo.Robot3d

// A little tune.
MoodParticles {
    picture: "particle_note"
    color: "#f2b50f"
    colorVariation: 0.12
    size: 5.5
    rate: 4
}
