pragma ComponentBehavior: Bound
import QtQuick3D
import Mivo.Engine3d
import Mivo.Shop

// The tutorial's food, which is built in because that meal downloads nothing.
Node {
    component Heap: Node {
        id: heap

        property real size: 1

        scale: Qt.vector3d(0.6 + 0.4 * size, size, 0.6 + 0.4 * size)

        Solid { color: "#96532a"; outline: [5.5, 0, 5, 1.8, 2.3, 3.1, 0, 3.1] }
        Repeater3D {
            model: 40

            // They spiral outwards as a sunflower's seeds do.
            Node {
                id: spoke

                required property int index
                readonly property real out: Math.sqrt((index + 0.4) / 40)

                eulerRotation.y: 137.5 * index

                Slab {
                    position: Qt.vector3d(0, 3.4 - 1.5 * Math.pow(spoke.out, 3), 5 * spoke.out)
                    eulerRotation: Qt.vector3d(42 * spoke.out - 90, 0, 50 * spoke.index)
                    edge: spoke.index % 2 ? [-1, -0.8, 1, -0.8, 1, 0.8, -1, 0.8] : [-1.3, -0.8, 1.3, -0.8, 0, 1.5]
                    thickness: 0.8
                    color: ["#b8682c", "#eab04e", "#cf8a40", "#dfa054"][spoke.index % 4]
                }
            }
        }
    }

    FeedModel { modelObjects: [whole, half, rest] }
    Heap { id: whole }
    Heap { id: half; size: 0.65 }
    Heap { id: rest; size: 0.3 }
}
