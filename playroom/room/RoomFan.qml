import QtQuick
import QtQuick3D
import Mivo.Engine
import Mivo.Engine3d
import Mivo.Playroom

// A tap switches it on and off.
Node {
    id: fan

    // Turns a second.
    property real speed: 0

    component Blade: Node {
        Solid { y: 5.2; source: "#Sphere"; scale: Qt.vector3d(0.065, 0.09, 0.008); color: "#9fd3cb" }
    }

    objectName: "Fan"

    CylinderCollider { center: Qt.vector3d(0, 0.22, 0); radius: 0.12; height: 0.44 }
    TapGesture {}
    TappedToggleEventSender {}
    Fan { animator: animator }
    Animator {
        id: animator
        graph: ({
            start: "Still",
            fade: 1.2,
            states: { Still: {}, Turning: {} },
            transitions: [{ from: "*", to: "Turning", trigger: "Play" }, { from: "*", to: "Still", trigger: "Stop" }]
        })

        Clip { name: "Still"; Track { property: "speed"; to: 0 } }
        Clip { name: "Turning"; Track { property: "speed"; to: 2.5 } }
    }
    FrameAnimation { running: fan.speed > 0; onTriggered: rotor.eulerRotation.z -= 360 * fan.speed * frameTime }

    FloorShade { size: Qt.size(32, 32) }
    Solid { color: "#fffaf0"; outline: [10, 0, 9.5, 2.5, 1.6, 3.5, 1.4, 31] }
    Node {
        y: 32
        eulerRotation.x: 90

        Solid { color: "#fffaf0"; outline: [0, -6, 3.6, -5, 3.6, 2, 0, 3] }
        Solid { color: "#fffaf0"; outline: [11, 2, 12, 2, 12, 5.5, 11, 5.5, 11, 2] }
        Solid { color: "#f6b93b"; outline: [2.2, 4, 1.8, 5.4, 0, 5.8] }
    }
    Node {
        id: rotor
        position: Qt.vector3d(0, 32, 3.8)

        Blade {}
        Blade { eulerRotation.z: 120 }
        Blade { eulerRotation.z: 240 }
    }
}
