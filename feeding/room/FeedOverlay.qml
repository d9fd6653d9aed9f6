import QtQuick
import QtQuick3D
import Mivo.Engine
import Mivo.Engine3d

// What a meal lays over the room: flat pictures, and a see-through view in which a centimetre is a unit of the screen.
Item {
    id: overlay

    property bool isViewInUse
    readonly property alias flatRoot: flatRoot
    readonly property alias viewRoot: viewRoot
    readonly property alias camera: cameraLogic

    Item {
        id: flatRoot
        anchors.fill: parent

        Item { objectName: "center"; anchors.centerIn: parent }
        Item { objectName: "top"; x: parent.width / 2; y: Stage.safeArea.top }
        Item { objectName: "bottom"; x: parent.width / 2; y: Stage.safeArea.bottom }
        Item { objectName: "left"; y: parent.height / 2 }
        Item { objectName: "right"; x: parent.width; y: parent.height / 2 }
    }
    SceneView {
        id: view
        layerName: "UI(MsgCard)"

        OrthographicCamera {
            z: 1000
            horizontalMagnification: view.pixelsPerUnit
            verticalMagnification: view.pixelsPerUnit

            Camera3D { id: cameraLogic; enabled: overlay.isViewInUse }
        }
        DirectionalLight { brightness: 0.4; ambientColor: "#e0dbd6" }
        Node {
            id: viewRoot

            Node { objectName: "center" }
            Node { objectName: "top"; y: overlay.height / 2 - Stage.safeArea.top }
            Node { objectName: "bottom"; y: overlay.height / 2 - Stage.safeArea.bottom }
            Node { objectName: "left"; x: -overlay.width / 2 }
            Node { objectName: "right"; x: overlay.width / 2 }
        }
    }
}
