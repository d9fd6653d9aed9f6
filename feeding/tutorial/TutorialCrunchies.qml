import QtQuick3D
import Mivo.Engine3d
import Mivo.Feeding

// The tutorial's food, which is built in because that meal downloads nothing.
Node {
    component Heap: Node {
        id: heap

        property real size: 1

        scale: Qt.vector3d(0.6 + 0.4 * size, size, 0.6 + 0.4 * size)

        Solid { color: "#b9733a"; outline: [5.4, 0, 4.8, 1.7, 2.2, 3.4, 0, 3.4] }
        Kibble { position: Qt.vector3d(0, 3.5, 0.6) }
        Kibble { position: Qt.vector3d(2.4, 3, -1); eulerRotation.z: -25 }
        Kibble { position: Qt.vector3d(-2.2, 3.1, -1.2); eulerRotation.z: 25 }
        Kibble { position: Qt.vector3d(1.6, 2.7, 2.8); eulerRotation.x: 30 }
        Kibble { position: Qt.vector3d(-2.6, 2.5, 2.4); eulerRotation.x: 30 }
    }
    component Kibble: Solid { color: "#d9964f"; outline: [0, -0.45, 0.85, -0.45, 0.85, 0.45, 0, 0.45] }

    FeedModel { modelObjects: [whole, half, rest] }
    Heap { id: whole }
    Heap { id: half; size: 0.65 }
    Heap { id: rest; size: 0.3 }
}
