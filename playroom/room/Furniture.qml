import QtQuick
import QtQuick3D
import Mivo.Engine3d
import Mivo.Playroom

// What stands along the play room's walls.
Node {
    id: furniture

    required property bool isLampOn
    required property color light

    component Cabinet: Node {
        id: cabinet

        required property real length
        required property color light

        BoxCollider { center: Qt.vector3d(0, 0.14, 0); size: Qt.vector3d(cabinet.length / 100, 0.28, 0.28) }
        FloorShade { size: Qt.size(cabinet.length * 1.5, 48) }
        Block { y: 13; size: Qt.vector3d(cabinet.length - 3, 26, 26); radius: 2; color: "#ecc496" }
        Block { y: 27; size: Qt.vector3d(cabinet.length, 2, 28); color: "#f1d2a8" }
        Painted {
            position: Qt.vector3d(0, 13, 13.2)
            size: Qt.size(cabinet.length - 5, 26)
            tiles: Qt.vector2d(Math.round(cabinet.length / 28), 1)
            picture: "play_drawers"
            light: cabinet.light
            isCutOut: true
        }
    }
    component TrophyStand: Solid { y: -0.9; color: "#fffaf0"; outline: [8, 0, 8, 1.2, 0, 1.2] }

    Cabinet {
        position: Qt.vector3d(-108, 0, -184)
        length: 58
        light: furniture.light

        Node { objectName: "photostand_root"; x: 10; y: 28; eulerRotation.y: 8 }
        Solid { x: -18; y: 28; color: "#9fd3cb"; outline: [3, 0, 5.5, 4, 2, 9, 2.6, 11] }
        Painted { x: -18; y: 46; size: Qt.size(18, 18); picture: "play_tulips"; isCutOut: true; light: furniture.light }
    }
    Cabinet {
        position: Qt.vector3d(122, 0, -184)
        length: 86
        light: furniture.light

        Node { objectName: "trophy_root_01"; x: -31; y: 28; TrophyStand {} }
        Node { objectName: "trophy_root_02"; x: -10.5; y: 28; TrophyStand {} }
        Node { objectName: "trophy_root_03"; x: 10.5; y: 28; TrophyStand {} }
        Node { objectName: "trophy_root_04"; x: 31; y: 28; TrophyStand {} }
    }
    Cabinet {
        position: Qt.vector3d(184, 0, -20)
        eulerRotation.y: -90
        length: 114
        light: furniture.light

        Solid { y: 28; color: "#fffaf0"; scale.z: 0.6; outline: [14, 0, 13, 2, 3, 3, 3, 8] }
        Block { y: 58; size: Qt.vector3d(85, 50, 3); radius: 1.5; color: "#fffaf0" }
        Node {
            objectName: "furniture_telvar_01"
            position: Qt.vector3d(0, 58, 1.7)

            Painted {
                size: Qt.size(80, 45)
                color: hours.isShowing ? "white" : "#4b5563"

                MaterialTextureChangeByTime { id: hours }
                DispScreenData { startTime: "12:00:00"; dispSec: 60; texture: "play_tv_chime"; clip: chime }
                DispScreenData { startTime: "15:00:00"; dispSec: 60; texture: "play_tv_chime"; clip: chime }
                DispScreenData { startTime: "18:00:00"; dispSec: 60; texture: "play_tv_chime"; clip: chime }
                AudioSource { id: chime; sound: "room_chime" }
            }
        }
    }

    Sofa { position: Qt.vector3d(-172, 0, 0); eulerRotation.y: 90 }
    Tent { position: Qt.vector3d(-158, 0, 130); eulerRotation.y: 135 }
    PottedPlant { position: Qt.vector3d(172, 0, -122) }
    Node {
        objectName: "Bookcase"
        position: Qt.vector3d(48, 0, 188)
        eulerRotation.y: 180

        BoxCollider { center: Qt.vector3d(0, 0.25, 0); size: Qt.vector3d(0.84, 0.5, 0.22) }
        FloorShade { size: Qt.size(124, 44) }
        Block { y: 25; size: Qt.vector3d(84, 50, 22); radius: 2; color: "#f1d2a8" }
        Painted { y: 25; z: 11.2; size: Qt.size(78, 44); picture: "play_books"; isCutOut: true; light: furniture.light }
    }
    Node {
        objectName: "SideTable"
        position: Qt.vector3d(-168, 0, -111)

        CylinderCollider { center: Qt.vector3d(0, 0.13, 0); radius: 0.18; height: 0.26 }
        FloorShade { size: Qt.size(50, 50) }
        Solid { color: "#e2b584"; outline: [11, 0, 10, 2, 2, 3, 2, 23, 18, 24, 18, 26, 0, 26] }
        Node {
            y: 26

            AutoArrengementByTime {}
            ArrangementTime { timeSpanStr: "15:00:00"; prefab: "prefab/1006_play/3D/arrangement/common/TeaTime" }
        }
    }
    Node {
        objectName: "Lamp"
        position: Qt.vector3d(-172, 0, -172)

        CylinderCollider { center: Qt.vector3d(0, 0.45, 0); radius: 0.16; height: 0.9 }
        Solid { color: "#b98557"; outline: [11, 0, 10, 2, 1.1, 3, 1.1, 72] }
        Solid {
            y: 68
            color: "#ffeab5"
            outline: [0, 0, 16, 0, 16, 0.5, 10, 21, 10, 21.5, 0, 21.5]
            surface.unlit: furniture.isLampOn
        }
        Painted {
            position: Qt.vector3d(0, 78, -26)
            size: Qt.size(110, 130)
            picture: "particle_glow"
            color: "#b0fff0c0"
            isCutOut: true
            visible: furniture.isLampOn
        }
    }
    Node {
        objectName: "Basket"
        position: Qt.vector3d(158, 0, 158)

        CylinderCollider { center: Qt.vector3d(0, 0.06, 0); radius: 0.26; height: 0.12 }
        FloorShade { size: Qt.size(74, 74) }
        Solid { color: "#f0a488"; outline: [17, 0, 26, 0, 26, 12, 17, 12, 17, 0] }
        Solid { color: "#fff6e8"; outline: [20, 2, 18, 7, 0, 8] }
    }
    RoomFan { position: Qt.vector3d(74, 0, -150); eulerRotation.y: -22 }
}
