import QtQuick
import Mivo.Engine3d

// Many hearts over a food that the robot loves.
Particles {
    picture: "particle_heart"
    color: "#f5577c"
    origin: Qt.vector3d(0, 5, 0)
    radius: 5
    rate: 5
    lifetime: 1.7
    size: 2
    endSize: 3.4
    tilt: 25
    velocity: Qt.vector3d(0, 8, 0)
    spread: Qt.vector3d(6, 2, 5)
}
