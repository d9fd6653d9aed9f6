import QtQuick
import QtQuick3D
import Mivo.Engine3d
import Mivo.Playroom

// What is seen through the door. A season finds "garden", "sky" and "tree", and their materials, by these names.
Node {
    id: garden

    required property int hour
    required property bool rains
    readonly property color light: (rains ? ["#c3ccd4", "#b9a9ac", "#434d70"] : ["#ffffff", "#ffc9a3", "#56649a"])[hour]

    Painted {
        objectName: "sky"
        position: Qt.vector3d(0, 170, -560)
        size: Qt.size(1800, 340)
        tiles: Qt.vector2d(5, 1)
        picture: garden.rains ? "play_sky_rain" : ["play_sky_day", "play_sky_sunset", "play_sky_night"][garden.hour]
        light: garden.rains ? Qt.lighter(garden.light, 1.15) : "white"
        surface.objectName: "sky"
    }
    Painted {
        objectName: "garden"
        position: Qt.vector3d(0, -0.6, -380)
        eulerRotation.x: -90
        size: Qt.size(1800, 360)
        color: "#a9d68f"
        tiles: Qt.vector2d(15, 3)
        light: garden.light
        surface.objectName: "garden"
    }
    Painted {
        position: Qt.vector3d(0, 20, -470)
        size: Qt.size(1600, 42)
        tiles: Qt.vector2d(100, 1)
        picture: "play_fence"
        isCutOut: true
        light: garden.light
    }
    Painted { position: Qt.vector3d(32, 32, -372); size: Qt.size(50, 66); picture: "play_trunk"; isCutOut: true; light: garden.light }
    Painted {
        objectName: "tree"
        position: Qt.vector3d(32, 78, -368)
        size: Qt.size(100, 80)
        picture: "play_crown"
        color: "#7fc487"
        isCutOut: true
        light: garden.light
        surface.objectName: "tree"
    }
    Painted {
        property real fallen

        position: Qt.vector3d(0, 75, -206)
        size: Qt.size(160, 150)
        tiles: Qt.vector2d(3, 2)
        picture: "play_rain"
        isCutOut: true
        visible: garden.rains
        surface._MainTex.offset: Qt.vector2d(0, fallen)

        NumberAnimation on fallen { from: 0; to: 2; duration: 1400; loops: Animation.Infinite; running: garden.rains }
    }
    Node {
        FireworksStarter {}
        FireworksRandomAndContinueForDuration {
            prefabs: ["prefab/1006_play/3D/arrangement/summer/Fireworks/Firework"]
            startAt: "20:00:00"
            endAt: "20:05:00"
        }
    }
}
