import QtQuick
import Mivo.Engine3d

// Good spirits: notes that drift up.
Particles {
    picture: "particle_note"
    color: "#3fb3a7"
    colorVariation: 0.25
    origin: Qt.vector3d(0, 9, 0)
    radius: 3
    rate: 3
    lifetime: 1.3
    size: 5
    tilt: 20
    velocity: Qt.vector3d(0, 9, 0)
    spread: Qt.vector3d(7, 2, 7)
}
