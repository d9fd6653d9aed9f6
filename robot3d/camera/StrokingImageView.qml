import QtQuick
import Mivo.Robot3d
import Mivo.Ui

Item {
    property alias ozleGesture: logic.ozleGesture
    property alias screenTransformGesture: logic.screenTransformGesture
    property alias picture: hand.builtIn

    StrokingImage { id: logic }
    Item {
        objectName: "StrokingHand"
        x: logic.position.x - width / 2
        y: logic.position.y - height / 2
        width: 150
        height: 150
        visible: logic.shown

        ReplaceablePicture { id: hand; objectName: "ef_tex_icon_02"; anchors.fill: parent; builtIn: "stroking_hand" }
    }
}
