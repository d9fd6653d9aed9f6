pragma ComponentBehavior: Bound
import QtQuick
import QtQuick3D
import Mivo.Engine
import Mivo.Engine3d
import Mivo.Ui
import Mivo.Robot3d
import Mivo.Feeding
import Mivo.Shop

Rectangle {
    id: popup

    readonly property alias controller: detail
    readonly property alias dish: dish.controller
    // Kept open, but out of sight.
    property bool isSetAside: false

    signal arClicked

    function close() {
        SE.play(SE.No)
        detail.Hide()
    }

    objectName: "FoodDetail"
    anchors.fill: parent
    z: Layer.SlidePanel
    color: Theme.background
    SceneObject.shown: detail.isShown && !isSetAside

    ZukanItemViewPopupController { id: detail; dishTransform: turntable; dragHandler: finger; onHidden: page.body.contentY = 0 }
    AccessibleUIGroupRoot { enabled: popup.visible }
    BackKeyListener { entryId: 1081001; enabled: detail.isShown; onPressed: popup.close() }
    TouchShield {}
    Page {
        id: page

        title: detail.name
        spacing: Theme.gapSmall
        onBackClicked: popup.close()
        pinned: RankFrame {
            width: parent.width
            height: 480
            rank: detail.rank
            isKnown: detail.hasObtained
            starSize: 56

            SceneView {
                SceneCamera { y: 21; z: 32; eulerRotation.x: -28; fieldOfView: 30 }
                // What the robot has never had is only a silhouette.
                RoomLights { color: detail.hasObtained ? "#fff6ea" : "#202020"; ambientColor: detail.hasObtained ? "#e0dbd6" : "#202020" }
                Node {
                    id: turntable

                    objectName: "Turntable"
                    y: 4

                    Dish { id: dish; y: -3.5 }
                }
            }
            Item {
                objectName: "DishView"
                anchors.fill: parent

                DragHandlerUI { id: finger }
            }
        }
        buttons: Button {
            objectName: "ARButton"
            width: parent.width
            enabled: detail.hasObtained
            text: Texts.get("QUOR_STR_BTN_FOOD_BOOK_ARMODE")
            sound: SE.Yes
            onClicked: popup.arClicked()
        }

        BodyText { centred: true; text: detail.description }
        Section {
            Repeater {
                model: detail.facts

                ValueRow {
                    required property var modelData

                    text: modelData.caption
                    value: modelData.value
                }
            }
        }
    }
}
