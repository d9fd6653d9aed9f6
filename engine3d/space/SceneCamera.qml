import QtQuick3D
import Mivo.Engine3d

// A camera for rooms a few metres across and things a few centimetres small.
PerspectiveCamera {
    readonly property alias logic: logic

    clipNear: 3
    clipFar: 3000
    Tag.name: "MainCamera"

    Camera3D { id: logic }
}
