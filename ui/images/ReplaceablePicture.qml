import QtQuick
import Mivo.Engine
import Mivo.Ui

// One of the app's pictures, until logic gives it an image, such as a package's.
Bitmap {
    property alias builtIn: picture.name

    onChanged: picture.visible = false

    Picture { id: picture; anchors.fill: parent }
}
