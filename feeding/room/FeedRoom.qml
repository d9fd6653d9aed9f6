import QtQuick
import QtQuick3D
import Mivo.Engine
import Mivo.Engine3d
import Mivo.Robot3d
import Mivo.Shop
import Mivo.Feeding

// The kitchen, 2.6 m square, with the robot on a mat in its middle. It faces the dish and the camera, towards -x.
Item {
    id: room

    required property FeedSelfAccessoryManager accessories
    required property UserPresentListController presents
    property bool showsPresentBox
    readonly property alias robot: robot
    readonly property alias robotController: robotController
    readonly property alias dish: dish.controller
    readonly property alias friendPlace: friendPlace
    readonly property alias rig: rig
    readonly property alias lookout: lookout
    readonly property alias sharedLookout: sharedLookout
    readonly property alias background: background
    // What stands here counts as the owner first sees it: x to the right, z towards the camera, the robot at 0.
    readonly property alias table: table

    component Wall: Node {
        property alias picture: face.picture

        Painted { id: face; position: Qt.vector3d(0, 99, -130); size: Qt.size(260, 200); picture: "kitchen_wall" }
    }
    component MatRing: Solid { z: 9; surface.unlit: true }

    TouchLayer { anchors.fill: parent; camera: rig.camera; background: background }

    StillView {
        sharedCamera: rig.camera

        Node {
            eulerRotation.y: -90

            MatRing { color: "#fdeccb"; outline: [33, -0.2, 0, -0.2] }
            MatRing { color: "#fffaf0"; outline: [35, -0.2, 33, -0.2] }
            MatRing { color: "#f5c9a0"; outline: [40, -0.2, 35, -0.2] }
            Painted { y: -0.6; eulerRotation.x: -90; size: Qt.size(260, 260); tiles: Qt.vector2d(6, 6); picture: "kitchen_floor" }
            Wall { picture: "kitchen_counter" }
            Wall { eulerRotation.y: 90 }
            Wall { eulerRotation.y: 180 }
            Wall { eulerRotation.y: 270 }
        }
    }
    SceneView {
        CameraRig {
            id: rig
            ozle: lookout
            camera.position: Qt.vector3d(-76, 39, 7)
            feedMode.focusOffset: Qt.vector3d(0.15, 0.11, 0)
            feedMode.forwardMoveActiveMaxDistance: 1.15
        }
        Node { id: lookout; x: -25 }
        Node { id: sharedLookout; position: Qt.vector3d(-17, 3, 10) }

        RoomBackground {
            id: background

            Node {
                id: table
                eulerRotation.y: -90

                RoomLights {}
                OzleRobot {
                    id: robot
                    graph: "graphs/feeding_robot"
                    eulerRotation.y: 180

                    OzleControllerFeed {
                        id: robotController
                        animator: robot.animator
                        attachment: robot.attachment
                        accessoryManager: room.accessories
                    }
                }
                Dish { id: dish; z: 20; isOnFloor: true }
                // Turned so that a guest comes from behind on the right, and stops beside its host.
                Node { id: friendPlace; x: 8.5; z: 23; Transform3D.localEulerAngles.y: -99 }
                PresentBoxModel {
                    position: Qt.vector3d(16, 0, 3)
                    scale: Qt.vector3d(0.8, 0.8, 0.8)
                    eulerRotation.y: -24
                    SceneObject.active: room.showsPresentBox && room.presents.isBoxShown
                    isWaiting: room.presents.isBoxWaiting
                    onTapped: room.presents.OpenPresentPopup()
                }

                // Where the seasons put their things, as at home.
                Node { objectName: "event_root_01"; position: Qt.vector3d(48, 0, -90) }
                Node { objectName: "event_root_02"; position: Qt.vector3d(-27, 0, -42) }
                Node { objectName: "event_root_wall"; position: Qt.vector3d(0, 62, -126) }
            }
        }
    }
}
