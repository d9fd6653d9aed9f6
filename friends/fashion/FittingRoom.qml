import QtQuick
import QtQuick3D
import Mivo.Engine3d
import Mivo.Friends
import Mivo.Robot3d

// The robot that tries things on. A finger walks round it.
Item {
    id: room

    property real yaw: 28

    anchors.fill: parent

    SceneView {
        RoomLights {}
        Node {
            y: 16
            eulerRotation: Qt.vector3d(-12, 180 + room.yaw, 0)

            SceneCamera { z: 80; fieldOfView: 32 }
        }
        OzleRobot {
            id: robot
            graph: "graphs/fitting_robot"

            OzleControllerFriend { animator: robot.animator; appearance: robot.appearance; attachment: robot.attachment }
        }
    }
    MouseArea {
        property real lastX

        anchors.fill: parent
        onPressed: lastX = mouseX
        onPositionChanged: { room.yaw -= (mouseX - lastX) / 3; lastX = mouseX }
    }
}
