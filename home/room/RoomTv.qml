import QtQuick
import QtQuick3D
import Mivo.Engine
import Mivo.Engine3d
import Mivo.Home

// A low sideboard, on which the TV springs up when it is switched on.
Node {
    id: sideboard

    required property TvScreen tv
    readonly property alias banner: banner
    // 0 while it is away.
    property real grown: 0

    signal touched(bool isDown)

    component Box: Solid {
        required property vector3d size

        source: "#Cube"
        scale: size.times(0.01)
    }
    component Foot: Solid { color: "#b98557"; outline: [1.2, 0, 2, 7] }

    TVBanner { id: banner; animator: animator }
    Animator {
        id: animator
        startState: "Disappeared"

        Clip {
            name: "Appear"; length: 0.45
            Track { target: sideboard.tv.lamps; property: "SceneObject.active"; to: true }
            Track { property: "grown"; from: 0; to: 1; easing: Easing.OutBack }
        }
        Clip {
            name: "Appeared"
            Track { target: sideboard.tv.lamps; property: "SceneObject.active"; to: true }
            Track { property: "grown"; to: 1 }
        }
        Clip {
            name: "Disappear"; length: 0.35
            Track { target: sideboard.tv.lamps; property: "SceneObject.active"; to: false }
            Track { property: "grown"; from: 1; to: 0; easing: Easing.InBack }
        }
        Clip {
            name: "Disappeared"
            Track { target: sideboard.tv.lamps; property: "SceneObject.active"; to: false }
            Track { property: "grown"; to: 0 }
        }
    }

    BoxCollider { center: Qt.vector3d(0, 0.16, 0); size: Qt.vector3d(1.04, 0.32, 0.28) }
    Foot { x: -44; z: 9 }
    Foot { x: 44; z: 9 }
    Box { y: 19; size: Qt.vector3d(100, 24, 26); color: "#e2b584" }
    Box { y: 32; size: Qt.vector3d(104, 2.5, 28); color: "#edc79b" }
    Painted { position: Qt.vector3d(0, 19, 13.2); size: Qt.size(100, 24); picture: "home_sideboard" }

    Node {
        objectName: "TV"
        y: 33
        scale: Qt.vector3d(1, 1, 1).times(Math.max(sideboard.grown, 0.001))
        SceneObject.active: sideboard.grown > 0

        PressGesture { onPressed: sideboard.touched(true); onReleased: sideboard.touched(false) }
        Solid { color: "#fffaf0"; scale.z: 0.6; outline: [16, 0, 15, 2, 4, 3, 4, 8] }
        Box { position: Qt.vector3d(0, 38, -0.5); size: Qt.vector3d(103, 65.5, 4); color: "#fffaf0" }
        TvSurface { position: Qt.vector3d(0, 38, 2); scale: Qt.vector3d(0.98, 0.98, 0.98); tv: sideboard.tv }
    }
}
