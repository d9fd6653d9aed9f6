import QtQuick
import Mivo.Engine3d

// A few small hearts over a food that the robot likes.
Particles {
    picture: "particle_heart"
    color: "#f9a3b6"
    origin: Qt.vector3d(0, 5, 0)
    radius: 4
    rate: 2
    lifetime: 1.6
    size: 1.6
    endSize: 2.4
    tilt: 20
    velocity: Qt.vector3d(0, 6, 0)
    spread: Qt.vector3d(3, 1, 3)
}
