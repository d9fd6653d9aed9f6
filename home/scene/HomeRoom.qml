import QtQuick
import QtQuick3D
import Mivo.Engine3d
import Mivo.Home
import Mivo.Robot3d

// The 3D part of home: a room 3.6 m square with the robot on a rug in its middle, facing the camera.
Item {
    readonly property alias robot: robot
    readonly property alias rig: rig
    readonly property alias background: background
    property alias tv: television.tv

    // Floor and walls are painted, light and shade included: lighting that many pixels is what software can't afford.
    component Painted: Model {
        property alias picture: picture.name

        source: "#Rectangle"
        materials: Surface {
            lighting: PrincipledMaterial.NoLighting
            _MainTex.textureData: PictureData { id: picture }
        }
    }

    component RugRing: Solid { surface.lighting: PrincipledMaterial.NoLighting }

    component Wall: Node {
        property alias picture: face.picture

        objectName: "Wall"

        Painted {
            id: face
            position: Qt.vector3d(0, 179, -180)
            scale: Qt.vector3d(3.6, 3.6, 1)
            picture: "home_wall"
        }
        BoxCollider { center: Qt.vector3d(0, 1.8, 1.85); size: Qt.vector3d(3.8, 3.6, 0.1) }
    }

    TouchLayer { anchors.fill: parent; camera: rig.camera; background: background }

    SceneView {
        RoomLights {}
        HomeCameraRig { id: rig; ozle: robot }

        RoomBackground {
            id: background

            HomeRobot { id: robot; rig: rig; eulerRotation.y: 196 }

            Node {
                objectName: "Floor"

                RugRing { color: "#cbe7e1"; outline: [41, -0.2, 0, -0.2] }
                RugRing { color: "#fffaf0"; outline: [43, -0.2, 41, -0.2] }
                RugRing { color: "#b0d8d1"; outline: [52, -0.2, 43, -0.2] }
                Painted { y: -0.6; eulerRotation.x: -90; scale: Qt.vector3d(3.6, 3.6, 1); picture: "home_floor" }
                BoxCollider { center: Qt.vector3d(0, -0.05, 0); size: Qt.vector3d(3.6, 0.1, 3.6) }
            }
            Wall { picture: "home_wall_with_window" }
            Wall { eulerRotation.y: 90 }
            Wall { eulerRotation.y: 180; picture: "home_wall_with_window" }
            Wall { eulerRotation.y: 270 }

            TvSurface { id: television; position: Qt.vector3d(-19, 64, -178); scale: Qt.vector3d(0.7, 0.7, 0.7) }
            Node {
                objectName: "Plant"
                position: Qt.vector3d(-62, 0, -152)

                Solid { color: "#e39a72"; outline: [9, 0, 9.5, 1, 13, 20, 14, 22, 11, 22, 11, 19, 0, 19] }
                Solid { color: "#8a6a50"; outline: [1.2, 18, 1, 40] }
                Solid { color: "#8cc592"; y: 34; outline: [0, 0, 16, 1, 19, 16, 11, 31, 0, 32] }
                Solid { color: "#a5d6a4"; y: 58; outline: [0, 0, 10, 1, 12, 10, 7, 20, 0, 21] }
                CylinderCollider { center: Qt.vector3d(0, 0.4, 0); radius: 0.18; height: 0.8 }
            }
            Node {
                objectName: "Basket"
                position: Qt.vector3d(66, 0, -140)

                Solid { color: "#8fc7c0"; outline: [18, 0, 28, 0, 28, 13, 18, 13, 18, 0] }
                Solid { color: "#fff6e8"; outline: [21, 2, 19, 7, 0, 8] }
                CylinderCollider { center: Qt.vector3d(0, 0.06, 0); radius: 0.28; height: 0.12 }
            }
        }
    }
}
