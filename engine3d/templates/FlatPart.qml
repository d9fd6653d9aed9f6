import QtQuick
import Mivo.Engine3d

// One object of a flat template: a picture, a text or a mere place, counted from the middle of its parent with y up.
Item {
    id: part

    property vector3d localPosition
    property vector3d localEulerAngles
    property vector3d localScale: Qt.vector3d(1, 1, 1)
    property alias picture: image.image
    property alias text: label.text
    property alias color: label.color
    property int fontSize: 32

    x: ((parent?.width ?? 0) - width) / 2 + localPosition.x
    y: ((parent?.height ?? 0) - height) / 2 - localPosition.y
    rotation: -localEulerAngles.z
    transform: Scale { origin.x: part.width / 2; origin.y: part.height / 2; xScale: part.localScale.x; yScale: part.localScale.y }

    FlatPicture { id: image; anchors.fill: parent }
    Text {
        id: label
        anchors.centerIn: parent
        font.pixelSize: part.fontSize
        font.bold: true
        horizontalAlignment: Text.AlignHCenter
        textFormat: Text.PlainText
    }
}
