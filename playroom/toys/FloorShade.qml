import QtQuick
import Mivo.Engine3d

// The soft shadow under a thing.
Painted {
    y: 0.25
    eulerRotation.x: -90
    picture: "play_shade"
    isCutOut: true
}
