import QtQuick
import QtQuick3D
import Mivo.Engine
import Mivo.Engine3d
import Mivo.Home

// The TV, which springs up from its Sideboard when it is switched on.
Node {
    id: roomTv

    required property TvScreen tv
    readonly property alias banner: banner
    // 0 while it is away.
    property real grown: 0

    signal touched(bool isDown)

    TVBanner { id: banner; animator: animator }
    Animator {
        id: animator
        startState: "Disappeared"

        Clip {
            name: "Appear"; length: 0.45
            Track { target: roomTv.tv.lamps; property: "SceneObject.active"; to: true }
            Track { property: "grown"; from: 0; to: 1; easing: Easing.OutBack }
        }
        Clip {
            name: "Appeared"
            Track { target: roomTv.tv.lamps; property: "SceneObject.active"; to: true }
            Track { property: "grown"; to: 1 }
        }
        Clip {
            name: "Disappear"; length: 0.35
            Track { target: roomTv.tv.lamps; property: "SceneObject.active"; to: false }
            Track { property: "grown"; from: 1; to: 0; easing: Easing.InBack }
        }
        Clip {
            name: "Disappeared"
            Track { target: roomTv.tv.lamps; property: "SceneObject.active"; to: false }
            Track { property: "grown"; to: 0 }
        }
    }

    Node {
        objectName: "TV"
        y: 33
        scale: Qt.vector3d(1, 1, 1).times(Math.max(roomTv.grown, 0.001))
        SceneObject.active: roomTv.grown > 0

        PressGesture { onPressed: roomTv.touched(true); onReleased: roomTv.touched(false) }
        Solid { color: "#fffaf0"; scale.z: 0.6; outline: [16, 0, 15, 2, 4, 3, 4, 8] }
        Block { position: Qt.vector3d(0, 38, -0.5); size: Qt.vector3d(103, 65.5, 4); color: "#fffaf0" }
        TvSurface { position: Qt.vector3d(0, 38, 2); scale: Qt.vector3d(0.98, 0.98, 0.98); tv: roomTv.tv }
    }
}
