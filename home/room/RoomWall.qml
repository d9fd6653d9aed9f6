import QtQuick
import QtQuick3D
import Mivo.Engine3d

// One side of the room. Its children hang on it, placed from the middle of its foot.
Node {
    id: wall

    required property color color
    default property alias hangings: face.data

    objectName: "Wall"

    data: [
        BoxCollider { center: Qt.vector3d(0, 1.8, 1.85); size: Qt.vector3d(3.8, 3.6, 0.1) },
        Painted {
            objectName: "BackgroundPlane"
            position: Qt.vector3d(0, 197, -180)
            size: Qt.size(360, 324)
            picture: "home_wallpaper"
            tiles: Qt.vector2d(10, 9)
            color: wall.color
        },
        Painted {
            position: Qt.vector3d(0, 17, -180)
            size: Qt.size(360, 36)
            picture: "home_wainscot"
            tiles: Qt.vector2d(10, 1)
        },
        Node { id: face; z: -179 }
    ]
}
