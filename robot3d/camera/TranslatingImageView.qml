import QtQuick
import Mivo.Engine
import Mivo.Robot3d

Item {
    property alias cameraManager: logic.cameraManager
    readonly property alias logic: logic

    TranslatingImage { id: logic }
    Picture {
        objectName: "TranslatingImage"
        x: logic.position.x - width / 2
        y: logic.position.y - height / 2
        width: 220
        height: 220
        visible: logic.shown
        name: "turning_view"
    }
}
