import QtQuick
import Mivo.Engine
import Mivo.Engine3d
import Mivo.Photos
import Mivo.Ui

Rectangle {
    id: viewer

    readonly property alias manager: manager

    signal tapped

    objectName: "FishEyeViewer"
    anchors.fill: parent
    color: "black"
    SceneObject.shown: false

    PhotoDetailFishEyeViewerManager { id: manager; m_TransGesture: pinch }
    LargeImage {
        x: manager.place.x
        y: manager.place.y
        width: manager.place.width
        height: manager.place.height
        image: manager.image
    }
    TouchLayer {
        anchors.fill: parent

        ScreenTransformGesture { id: pinch }
        TapGesture { onTapped: viewer.tapped() }
    }
}
