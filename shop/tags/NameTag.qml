import QtQuick
import QtQuick3D
import Mivo.Ui
import Mivo.Shop

// Words on a plate, drawn in a 3D view. `unit` is the size of one of their pixels in the node's centimetres.
Node {
    id: tag

    readonly property alias controller: controller
    property alias isBillboard: controller.isBillboard
    property alias lift: local.y
    property real unit: 0.03
    property bool hasPlate: true

    UINameController { id: controller; rectTransWorld: turned; rectTransLocal: local }
    Node {
        id: turned

        Node {
            id: local
            scale: Qt.vector3d(tag.unit, tag.unit, tag.unit)

            Rectangle {
                objectName: "Plate"
                x: -width / 2
                y: -height / 2
                width: words.contentWidth + 100
                height: words.contentHeight + 50
                radius: Math.min(height / 2, 64)
                color: tag.hasPlate ? Theme.surface : "transparent"

                Label {
                    id: words
                    anchors.centerIn: parent
                    text: controller.text
                    color: controller.color.valid ? controller.color : Theme.ink
                    size: 64
                    bold: true
                    wrapMode: Text.NoWrap
                    horizontalAlignment: Text.AlignHCenter
                }
            }
        }
    }
}
