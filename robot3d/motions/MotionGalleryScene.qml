pragma ComponentBehavior: Bound
import QtQuick
import QtQuick3D
import Mivo.Engine3d
import Mivo.Robot3d
import Mivo.Ui

// Drag over the puppy to walk round it; tap a name to see that motion.
Rectangle {
    id: scene

    property real yaw: 32
    property real pitch: -12
    property real distance: 95

    color: Theme.backgroundDeep

    MotionGallery { id: gallery; animator: puppy.animator }

    Item {
        id: view
        width: parent.width
        height: width

        SceneView {
            Node {
                position: puppy.position.plus(Qt.vector3d(0, 16, 0))
                eulerRotation: Qt.vector3d(scene.pitch, 180 + scene.yaw, 0)

                SceneCamera { z: scene.distance; fieldOfView: 32 }
            }
            PuppyModel {
                id: puppy
                objectName: "puppy"
                graph: ({ layers: [{ states: { Shown: { clip: "stand", slot: "Shown" } } }, "graphs/robot_eyes"] })
            }
        }
        MouseArea {
            property point last

            anchors.fill: parent
            onPressed: last = Qt.point(mouseX, mouseY)
            onPositionChanged: {
                scene.yaw -= (mouseX - last.x) / 3
                scene.pitch = Math.max(-80, Math.min(0, scene.pitch - (mouseY - last.y) / 3))
                last = Qt.point(mouseX, mouseY)
            }
        }
    }

    GridView {
        id: list
        anchors { left: parent.left; right: parent.right; top: view.bottom; bottom: parent.bottom }
        cellWidth: width / 2
        cellHeight: Theme.touchTarget
        clip: true
        currentIndex: gallery.index
        model: gallery.names

        delegate: Rectangle {
            id: cell

            required property int index
            required property string modelData

            width: list.cellWidth - 2
            height: list.cellHeight - 2
            color: GridView.isCurrentItem ? Theme.accentSoft : Theme.surface

            Text {
                anchors { fill: parent; margins: Theme.gapSmall }
                text: cell.modelData
                color: Theme.ink
                elide: Text.ElideRight
                font.pixelSize: Theme.textCaption
                verticalAlignment: Text.AlignVCenter
            }
            TapHandler { onTapped: gallery.choose(cell.index) }
        }
    }
}
