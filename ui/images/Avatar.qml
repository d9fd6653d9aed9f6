import QtQuick
import Mivo.Engine
import Mivo.Ui

// Someone's or something's picture on a disc: the `image` if there is one, and otherwise the built-in picture `name`.
Rectangle {
    id: avatar

    property string name
    property var image
    property alias crop: photo.crop
    property int size: 104
    readonly property bool hasImage: photo.implicitWidth > 0

    implicitWidth: size
    implicitHeight: size
    radius: width / 2
    color: Theme.backgroundDeep

    // On a transparent disc the picture brings its own.
    Picture {
        anchors { fill: parent; margins: avatar.color.a > 0 ? avatar.width * 0.07 : 0 }
        visible: !avatar.hasImage
        name: avatar.name
    }
    Bitmap { id: photo; anchors.fill: parent; visible: avatar.hasImage; crop: true; radius: avatar.radius; image: avatar.image ?? undefined }
}
