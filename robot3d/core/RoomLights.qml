import QtQuick3D

// The soft light in which `Surface`s look of a piece with the robot, who brings its own shading and shadow.
DirectionalLight {
    eulerRotation.x: -55
    eulerRotation.y: -150
    color: "#fff6ea"
    brightness: 0.55
    ambientColor: "#d6d1cc"
}
