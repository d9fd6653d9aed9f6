import QtQuick
import QtQuick3D
import Mivo.Contents
import Mivo.Core
import Mivo.Engine
import Mivo.Engine3d
import Mivo.Robot3d

// The camera's image, the flat pictures over it, and over those what has depth. Both views show 60 cm of height.
Item {
    id: stage

    readonly property alias bookOperator: bookOperator
    readonly property alias camera: camera
    readonly property alias room: room
    readonly property alias flatView: flat
    readonly property alias deepView: deep

    anchors.fill: parent

    Quor1076BookOperator {
        id: bookOperator

        flatAnchors: flatPlaces
        perspectiveAnchors: deepPlaces
        coverModel: cover
        coverAnimator: opening
    }

    Item {
        id: room

        anchors.fill: parent

        // Until the camera has a picture, and where there is no camera.
        Picture {
            anchors.centerIn: parent
            width: Math.max(parent.width, parent.height * 9 / 16)
            height: width * 16 / 9
            name: "camera_room"
        }
        CameraPicture { id: camera; anchors.fill: parent }
    }
    SceneView {
        id: flat

        OrthographicCamera { z: 100; horizontalMagnification: 24 * flat.pixelsPerUnit; verticalMagnification: horizontalMagnification }
        RoomLights {}
        BookAnchors { id: flatPlaces; objectName: "FlatAnchors" }
    }
    SceneView {
        id: deep

        layerName: "Perspective"

        PerspectiveCamera { z: 100; fieldOfView: 2 * Math.atan(stage.height / 48 / z) * 180 / Math.PI }
        RoomLights {}
        BookAnchors { id: deepPlaces; objectName: "PerspectiveAnchors" }
        Node {
            objectName: "Cover"
            x: -12
            y: 2

            Solid { id: cover; source: "#Rectangle"; x: 12; scale: Qt.vector3d(0.24, 0.32, 1); surface.unlit: true }
            Animator {
                id: opening

                Clip {
                    name: "default"

                    Track { property: "eulerRotation"; to: Qt.vector3d(0, 0, 0) }
                    Track { property: "opacity"; to: 1 }
                }
                Clip {
                    name: "animOpen"
                    length: 1.2

                    Track { property: "eulerRotation"; from: Qt.vector3d(0, 0, 0); to: Qt.vector3d(0, -95, 0); easing: Easing.InOutSine }
                    Track { property: "opacity"; from: 1; to: 0; easing: Easing.InQuart }
                }
            }
        }
    }
}
