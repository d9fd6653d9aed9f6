import QtQuick
import QtQuick3D
import Mivo.Engine3d
import Mivo.Playroom

// Laid at three, and cleared an hour later.
Node {
    objectName: "TeaTime"

    AutoDeactivate { delay: 3600 }
    Solid { x: 5; color: "#fffaf0"; outline: [0, 0, 6, 0.3, 6.5, 1, 2.5, 1, 4.2, 6, 3.7, 6, 0, 5] }
    Solid { x: 5; color: "#c98a4b"; outline: [3.8, 5.4, 0, 5.4] }
    Solid { x: -7; z: 4; color: "#f6b3a4"; outline: [3.5, 0, 4, 3, 2, 5, 0, 5.4] }
}
