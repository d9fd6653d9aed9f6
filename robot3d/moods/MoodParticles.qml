import QtQuick
import Mivo.Engine3d

// What the signs of all moods share: a few of them rise from the crown of the head, and only when they are played.
Particles {
    playOnAwake: false
    origin: Qt.vector3d(0, 4, 0)
    radius: 4
    duration: 3
    rate: 3
    lifetime: 1.4
    size: 4.5
    tilt: 18
    velocity: Qt.vector3d(0, 7, 0)
    spread: Qt.vector3d(9, 1.5, 9)
}
