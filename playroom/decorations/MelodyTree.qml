import QtQuick
import QtQuick3D
import Mivo.Engine3d
import Mivo.Playroom

// A little tree with a star, which plays a melody when it is tapped.
Node {
    objectName: "XmasTree"

    component Tier: Solid { color: "#5fae86"; outline: [0, 0, 15, 0, 15, 1.5, 4, 16, 0, 19] }
    component Bauble: Solid { source: "#Sphere"; scale: Qt.vector3d(0.036, 0.036, 0.036); surface.unlit: true }
    component Melody: Node {
        property alias sound: source.sound

        AudioSource { id: source }
        PlaySoundOneShot {}
    }

    XmasTree {}
    TapGesture {}
    CylinderCollider { center: Qt.vector3d(0, 0.27, 0); radius: 0.14; height: 0.54 }
    Melody { sound: "room_melody_1" }
    Melody { sound: "room_melody_2" }

    FloorShade { size: Qt.size(40, 40) }
    Solid { color: "#e2574c"; outline: [5.5, 0, 7, 9, 0, 9] }
    Tier { y: 10 }
    Tier { y: 21; scale: Qt.vector3d(0.8, 0.9, 0.8) }
    Tier { y: 32; scale: Qt.vector3d(0.56, 0.8, 0.56) }
    Bauble { position: Qt.vector3d(-7, 14, 11); color: "#ffd66b" }
    Bauble { position: Qt.vector3d(8, 15, 10); color: "#ff9db8" }
    Bauble { position: Qt.vector3d(0, 25, 10.4); color: "#fffaf0" }
    Bauble { position: Qt.vector3d(-9, 25, 4); color: "#ff9db8" }
    Bauble { position: Qt.vector3d(4, 36, 5.6); color: "#ffd66b" }
    Bauble { position: Qt.vector3d(3, 15, -12); color: "#fffaf0" }
    Painted { y: 51; size: Qt.size(13, 13); picture: "particle_sparkle"; color: "#ffc933"; isCutOut: true }
}
