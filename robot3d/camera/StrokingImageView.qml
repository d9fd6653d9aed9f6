import QtQuick
import Mivo.Engine
import Mivo.Robot3d

Item {
    property alias ozleGesture: logic.ozleGesture
    property alias screenTransformGesture: logic.screenTransformGesture
    property alias picture: hand.name

    StrokingImage { id: logic }
    Picture {
        id: hand
        objectName: "StrokingHand"
        x: logic.position.x - width / 2
        y: logic.position.y - height / 2
        width: 150
        height: 150
        visible: logic.shown
        name: "stroking_hand"
    }
}
