import QtQuick3D

// The soft light in which `Surface`s look of a piece with the robot, who brings its own shading and shadow.
DirectionalLight {
    eulerRotation.x: -55
    eulerRotation.y: -30
    color: "#fff6ea"
    brightness: 0.5
    ambientColor: "#e0dbd6"
}
