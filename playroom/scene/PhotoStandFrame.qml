import QtQuick
import QtQuick3D
import Mivo.Engine
import Mivo.Engine3d
import Mivo.Playroom

// It stands there only when there is a photo to show.
Node {
    objectName: "PhotoStand"

    PhotoStand { id: stand; contentRoot: frame; photoRenderer: photo; aspect: 4 / 3 }
    TapGesture { onTapped: stand.OnTapped() }

    Node {
        id: frame
        y: 11
        eulerRotation.x: -10
        SceneObject.active: false

        BoxCollider { size: Qt.vector3d(0.32, 0.26, 0.06); isTrigger: true; isTouchable: true }
        Block { size: Qt.vector3d(28, 22, 1.6); color: "#e2a872" }
        Painted { z: 0.85; size: Qt.size(25.6, 19.6); color: "#fffaf0" }
        Block { y: -4; z: -4; eulerRotation.x: 40; size: Qt.vector3d(4, 14, 1); color: "#d9c7b0" }
        Painted { id: photo; z: 0.95; size: Qt.size(22.8, 17.1) }
    }
}
