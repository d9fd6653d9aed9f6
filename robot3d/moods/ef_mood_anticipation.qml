import QtQuick
import Mivo.Robot3d

// Sparkles.
MoodParticles {
    picture: "particle_sparkle"
    color: "#f5a033"
    rate: 6
    lifetime: 0.9
    radius: 6
    size: 5
}
