import QtQuick
import QtQuick3D
import Mivo.Engine
import Mivo.Engine3d
import Mivo.Feeding
import Mivo.Ui

// The box of kibble, seen through its front. A metre in it is a thousand units of the screen.
Item {
    id: box

    required property FeedModeManager screen
    readonly property alias controller: controller

    component Wall: Node {
        property alias size: collider.size

        BoxCollider { id: collider }
    }

    anchors.fill: parent
    z: Layer.WebPage

    FeedFurufuruPopupController {
        id: controller

        screen: box.screen
        furufuruBoxRoot: contents
        furufuruCover: cover
        space: space
        karikariParent: pellets
        startArea: Qt.rect(-0.27, -0.42, 0.54, 0.8)
        leftRefillArea: Qt.rect(-0.27, -0.42, 0.1, 0.1)
        rightRefillArea: Qt.rect(0.17, -0.42, 0.1, 0.1)
        rustleArea: Qt.rect(-0.4, -0.55, 0.8, 1)
        kibbleArea: Qt.rect(-0.5, 0.45, 1, 0.4)
        limitArea: Qt.rect(-0.6, -0.7, 1.2, 1.6)
    }

    Rectangle {
        id: contents

        objectName: "ShakeBox"
        anchors.fill: parent
        color: Theme.backgroundDeep
        SceneObject.active: false

        TouchShield {}
        AccessibleUIGroupRoot { enabled: contents.visible }
        Picture { anchors.centerIn: parent; width: 700; height: 1040; name: "kibble_box" }
        SceneView {
            id: view

            OrthographicCamera {
                z: 100
                horizontalMagnification: view.pixelsPerUnit * 10
                verticalMagnification: view.pixelsPerUnit * 10

                Camera3D {}
            }
            DirectionalLight { eulerRotation: Qt.vector3d(-35, -25, 0); brightness: 0.7; ambientColor: "#c8c0b8" }
            Node {
                PhysicsSpace { id: space }
                Wall { x: -82; size: Qt.vector3d(1, 0.98, 1) }
                Wall { x: 82; size: Qt.vector3d(1, 0.98, 1) }
                Wall { y: -98; size: Qt.vector3d(2, 1, 1) }
                Wall { z: -55; size: Qt.vector3d(2, 3, 1) }
                Wall { z: 55; size: Qt.vector3d(2, 3, 1) }
                Wall { id: cover; y: 98; size: Qt.vector3d(2, 1, 1) }
                Node { id: pellets }
            }
        }
        Rectangle {
            objectName: "Lid"
            anchors { centerIn: parent; verticalCenterOffset: -510 }
            width: 730
            height: 64
            radius: Theme.radiusSmall
            color: "#ec8a62"
            opacity: cover.visible ? 1 : 0
            rotation: cover.visible ? 0 : -12
            transformOrigin: Item.BottomLeft

            Behavior on opacity { NumberAnimation { duration: Theme.gentle } }
            Behavior on rotation { NumberAnimation { duration: Theme.gentle } }
        }
        SafePanel {
            IconButton {
                objectName: "CloseButton"
                x: parent.width - width - Theme.gap
                y: Theme.gapSmall
                raised: true
                iconName: "close"
                text: Texts.get("QUOR_STR_BTN_GENERAL_CLOSE")
                onClicked: { controller.Hide(); SE.play(SE.No) }
            }
            ProgressBar {
                anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 100 }
                width: 560
                visible: controller.pouring > 0
                rotation: 180
                value: controller.pouring
            }
            HintBubble {
                anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: Theme.gap }
                visible: controller.pouring === 0
                text: Texts.get("QUOR_STR_GUD_FOOD_FUN_TUTORIAL")
            }
        }
    }
}
