import QtQuick
import Mivo.Engine3d

// Sparkles that rise from the floor, over a soft glow.
Particles {
    id: sparkle

    picture: "particle_sparkle"
    color: "#f6b93b"
    playOnAwake: false
    loop: true
    radius: 7
    origin: Qt.vector3d(0, 4, 0)
    rate: 14
    lifetime: 1.1
    size: 6
    endSize: 2.5
    tilt: 30
    velocity: Qt.vector3d(0, 11, 0)
    spread: Qt.vector3d(4, 4, 4)

    Painted {
        y: 0.6
        eulerRotation.x: -90
        size: Qt.size(34, 34)
        picture: "particle_glow"
        isCutOut: true
        color: sparkle.color
        visible: opacity > 0
        opacity: sparkle.effect.emitting ? 0.8 : 0

        Behavior on opacity { NumberAnimation { duration: 400 } }
    }
}
