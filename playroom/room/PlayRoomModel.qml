import QtQuick
import QtQuick3D
import Mivo.Engine3d
import Mivo.Robot3d
import Mivo.Playroom

// The play room, 4 m square, with its garden beyond the far wall. The scenes "1006_play_room01..." give it hour and weather.
Node {
    id: room

    enum Hour { Daytime, Sunset, Night }

    property int hour: PlayRoomModel.Daytime
    property bool rains: false
    readonly property color light: (rains ? ["#f1f2f6", "#f6eae2", "#ebe0d8"] : ["#ffffff", "#fff0e2", "#f0e3d6"])[hour]

    component Wall: Node {
        id: wall

        required property color light
        default property alias hangings: face.data
        property bool isWhole: true

        objectName: "Wall"
        data: [
            BoxCollider { center: Qt.vector3d(0, 1.5, 2.25); size: Qt.vector3d(5, 3, 0.5) },
            Wallpaper { z: -200; length: 400; light: wall.light; visible: wall.isWhole },
            Node { id: face; z: -199 }
        ]
    }
    component Wallpaper: Painted {
        required property real length

        y: 129 // It reaches below the floor, or the lawn would show under it.
        size: Qt.size(length, 260)
        picture: "play_wall"
        tiles: Qt.vector2d(length / 29, 1)
    }
    component Spot: Node {
        property alias type: locator.type

        Locator { id: locator; type: Locator.WalkPoint }
    }

    objectName: "bg"

    RoomLights { color: room.light; brightness: 0.36; ambientColor: Qt.darker(room.light, 1.1) }

    Node {
        objectName: "Floor"

        BoxCollider { center: Qt.vector3d(0, -0.25, 0); size: Qt.vector3d(4, 0.5, 4) }
        NavSurface {}
        TapGesture {}
        Painted { y: -0.4; eulerRotation.x: -90; size: Qt.size(400, 400); picture: "play_floor"; light: room.light }
        Painted {
            position: Qt.vector3d(room.hour === PlayRoomModel.Sunset ? 14 : 0, -0.2, -150)
            eulerRotation.x: -90
            size: Qt.size(150, 100)
            picture: "play_sunlight"
            isCutOut: true
            color: room.hour === PlayRoomModel.Sunset ? "#ffc48a" : "white"
            visible: room.hour !== PlayRoomModel.Night && !room.rains
        }
    }
    Painted { y: 260; eulerRotation.x: 90; size: Qt.size(400, 400); color: "#fffaf0"; light: room.light }

    Wall {
        light: room.light
        isWhole: false

        Wallpaper { x: -129; z: -1; length: 145; light: room.light }
        Wallpaper { x: 129; z: -1; length: 145; light: room.light }
        Painted { y: 200; z: -1; size: Qt.size(114, 120); color: "#fdf1dc"; light: room.light }
        // It reaches below the floor, like the wallpaper.
        Painted { y: 79; size: Qt.size(160, 160); picture: "play_garden_door"; isCutOut: true; light: room.light }
        Painted { x: -112; y: 88; size: Qt.size(56, 35); picture: "play_pictures"; isCutOut: true; light: room.light }
        Node { objectName: "event_root_wall"; y: 98; z: 6 }
    }
    Wall {
        light: room.light
        eulerRotation.y: 90

        Painted { y: 92; size: Qt.size(96, 60); picture: "play_pictures"; isCutOut: true; light: room.light }
    }
    Wall {
        light: room.light
        eulerRotation.y: 180

        Painted { x: 60; y: 70; size: Qt.size(70, 140); picture: "play_door"; isCutOut: true; light: room.light }
        Painted { x: -48; y: 84; size: Qt.size(110, 36); picture: "play_bunting"; isCutOut: true; light: room.light }
    }
    Wall {
        light: room.light
        eulerRotation.y: 270

        Painted { x: 105; y: 78; size: Qt.size(56, 35); picture: "play_pictures"; isCutOut: true; light: room.light }
        Painted { x: -20; y: 112; size: Qt.size(130, 42); picture: "play_bunting"; isCutOut: true; light: room.light }
    }

    Node {
        objectName: "room01"

        Garden { objectName: "room01"; hour: room.hour; rains: room.rains }
    }
    Furniture { light: room.light; isLampOn: room.hour !== PlayRoomModel.Daytime || room.rains }

    // Each lies so near to a walk point that the robot comes upon even the rarest treasure.
    Node {
        objectName: "TreasureGround"

        TreasureHuntPoints {}
        Node { x: -90; z: -90 }
        Node { x: 0; z: -125 }
        Node { x: 90; z: -90 }
        Node { x: 110; z: 0 }
        Node { x: 90; z: 90 }
        Node { x: 0; z: 110 }
        Node { x: -90; z: 90 }
        Node { x: -100; z: 0 }
        Node { x: -40; z: -45 }
        Node { x: 45; z: 40 }
    }
    Node { objectName: "event_root_01"; position: Qt.vector3d(-48, 0, -165) }
    Node { objectName: "event_root_02"; position: Qt.vector3d(40, 0, -168) }
    Node { objectName: "photostand_camera_start"; position: Qt.vector3d(-82, 49, -36); eulerRotation.x: -20 }

    Spot { x: -90; z: -90; type: Locator.WalkPoint | Locator.StartPoint }
    Spot { x: -10; z: -125; type: Locator.WalkPoint | Locator.StartPoint }
    Spot { x: 95; z: -70 }
    Spot { x: 105; z: 5 }
    Spot { x: 85; z: 78 }
    Spot { x: 0; z: 80 }
    Spot { x: -85; z: 78 }
    Spot { x: -95; z: 0 }
    Spot { x: -30; z: -35; type: Locator.WalkPoint | Locator.NearPoint }
    Spot { x: 35; z: 30; type: Locator.WalkPoint | Locator.NearPoint }
    Spot { x: -82; z: -130; type: Locator.PhotoStandStartPoint }
}
