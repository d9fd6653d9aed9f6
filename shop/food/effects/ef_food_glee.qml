import QtQuick
import Mivo.Engine3d

// Sparkles all over the screen, in its units, when two robots love their meal.
Particles {
    picture: "particle_sparkle"
    color: "#ffd45e"
    colorVariation: 0.15
    radius: 560
    rate: 18
    lifetime: 1.6
    size: 40
    endSize: 70
    tilt: 45
    velocity: Qt.vector3d(0, 80, 0)
    spread: Qt.vector3d(40, 30, 0)
}
