pragma ComponentBehavior: Bound
import QtQuick3D
import Mivo.Engine3d
import Mivo.Feeding

// The tutorial's food, which is built in because that meal downloads nothing.
Node {
    component Heap: Node {
        id: heap

        property real size: 1

        scale: Qt.vector3d(0.6 + 0.4 * size, size, 0.6 + 0.4 * size)

        Solid { color: "#7d4520"; outline: [5.6, 0, 5.1, 2.1, 2.3, 3.9, 0, 3.9] }
        Repeater3D {
            model: 26

            // They spiral outwards as a sunflower's seeds do.
            Node {
                id: spoke

                required property int index
                readonly property real out: Math.sqrt((index + 0.4) / 26)

                eulerRotation.y: 137.5 * index

                Slab {
                    position: Qt.vector3d(0, 4.1 - 1.9 * Math.pow(spoke.out, 2.4), 4.8 * spoke.out)
                    eulerRotation: Qt.vector3d(42 * spoke.out - 90, 0, 50 * spoke.index)
                    edge: spoke.index % 2 ? [-1, -0.8, 1, -0.8, 1, 0.8, -1, 0.8] : [-1.3, -0.8, 1.3, -0.8, 0, 1.5]
                    thickness: 0.8
                    color: ["#b8682c", "#eab04e", "#cf8a40", "#96532a", "#dfa054"][spoke.index % 5]
                }
            }
        }
    }

    FeedModel { modelObjects: [whole, half, rest] }
    Heap { id: whole }
    Heap { id: half; size: 0.65 }
    Heap { id: rest; size: 0.3 }
}
