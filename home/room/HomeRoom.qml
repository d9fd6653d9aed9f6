import QtQuick
import QtQuick3D
import Mivo.Engine3d
import Mivo.Home
import Mivo.Robot3d

// The 3D part of home: a room 3.6 m square with the robot on a rug in its middle, facing the camera.
Item {
    id: room

    property alias tv: roomTv.tv
    // The walls take it on, softened.
    property color mood
    readonly property color wallColor: Qt.tint(mood, "#99fff8ee")
    readonly property alias robot: robot
    readonly property alias rig: rig
    readonly property alias background: background
    readonly property alias tvBanner: roomTv.banner

    signal tvTouched(bool isDown)

    component RugRing: Solid { surface.lighting: PrincipledMaterial.NoLighting }
    component RoomWindow: Painted {
        y: 87
        size: Qt.size(92, 92)
        picture: outdoors.picture
        isCutOut: true

        RoomWindowView { id: outdoors }
    }
    component Portraits: Painted { y: 78; size: Qt.size(96, 48); picture: "home_portraits"; isCutOut: true }

    TouchLayer { anchors.fill: parent; camera: rig.camera; background: background }

    Binding { target: room.tv; property: "isSeen"; value: !view.resting }
    // All of it stands so far out that the camera never finds it between itself and the robot.
    StillView {
        sharedCamera: rig.camera

        RoomLights {}
        Node {
            objectName: "Floor"

            RugRing { color: "#cbe7e1"; outline: [33, -0.2, 0, -0.2] }
            RugRing { color: "#fffaf0"; outline: [35, -0.2, 33, -0.2] }
            RugRing { color: "#b0d8d1"; outline: [43, -0.2, 35, -0.2] }
            Painted { y: -0.6; eulerRotation.x: -90; size: Qt.size(360, 360); picture: "home_floor" }
            BoxCollider { center: Qt.vector3d(0, -0.05, 0); size: Qt.vector3d(3.6, 0.1, 3.6) }
        }
        RoomWall { color: room.wallColor; RoomWindow {} }
        RoomWall { color: room.wallColor; eulerRotation.y: 90; Portraits {} }
        RoomWall { color: room.wallColor; eulerRotation.y: 180; RoomWindow {} }
        RoomWall { color: room.wallColor; eulerRotation.y: 270; Portraits {} }

        Sideboard { z: -140 }
        Node {
            objectName: "Plant"
            position: Qt.vector3d(-76, 0, -156)

            Solid { color: "#e39a72"; outline: [9, 0, 9.5, 1, 13, 20, 14, 22, 11, 22, 11, 19, 0, 19] }
            Solid { color: "#8a6a50"; outline: [1.2, 18, 1, 40] }
            Solid { color: "#8cc592"; y: 34; outline: [0, 0, 16, 1, 19, 16, 11, 31, 0, 32] }
            Solid { color: "#a5d6a4"; y: 58; outline: [0, 0, 10, 1, 12, 10, 7, 20, 0, 21] }
            CylinderCollider { center: Qt.vector3d(0, 0.4, 0); radius: 0.18; height: 0.8 }
        }
        Node {
            objectName: "Lamp"
            position: Qt.vector3d(74, 0, -160)

            Solid { color: "#b98557"; outline: [11, 0, 10, 2, 1.1, 3, 1.1, 68] }
            Solid { color: "#ffeab5"; y: 64; outline: [0, 0, 16, 0, 16, 0.5, 10, 21, 10, 21.5, 0, 21.5] }
            CylinderCollider { center: Qt.vector3d(0, 0.43, 0); radius: 0.16; height: 0.86 }
        }
        Node {
            objectName: "Basket"
            position: Qt.vector3d(56, 0, -88)

            Solid { color: "#f0a488"; outline: [15, 0, 24, 0, 24, 12, 15, 12, 15, 0] }
            Solid { color: "#fff6e8"; outline: [18, 2, 16, 7, 0, 8] }
            CylinderCollider { center: Qt.vector3d(0, 0.06, 0); radius: 0.24; height: 0.12 }
        }
    }
    SceneView {
        id: view

        RoomLights {}
        HomeCameraRig { id: rig; ozle: robot; distance: 82; lookHeight: 31; above: 5 }

        RoomBackground {
            id: background

            HomeRobot { id: robot; rig: rig; eulerRotation.y: 196 }

            // Where the seasons put their things, as in the play room.
            Node { objectName: "event_root_01"; position: Qt.vector3d(-62, 0, -112) }
            Node { objectName: "event_root_02"; position: Qt.vector3d(27, 0, -48) }
            Node { objectName: "event_root_wall"; position: Qt.vector3d(0, 138, -176) }

            RoomTv { id: roomTv; z: -140; onTouched: isDown => room.tvTouched(isDown) }

            Solid {
                objectName: "Ball"
                position: Qt.vector3d(-38, 4.5, -58)
                scale: Qt.vector3d(0.09, 0.09, 0.09)
                source: "#Sphere"
                color: "#f58fa9"
            }
        }
    }
}
