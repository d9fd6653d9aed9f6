/*
 * Builds a small QML scene with one robot for tests, and fills the app state that says which robot
 * is current. lookFrom and the header's lookups need the scene that loadRoom has loaded.
 * selectRobot touches just the app's state.
 */
#include "robot3d/testing/robot_fixture.h"

using namespace quor_06_play;

void RobotTest::loadRoom(const QString &inRobot, const QString &inRoom, const QString &overlay)
{
    // One arg call puts in all three texts, so a %2 inside inRobot isn't taken for a placeholder.
    // The floor's centre is at -5 and its box is 0.1 m thick, so its top lies at 0; likewise the
    // near side of the wall lies at 150.
    loadQml(QString(R"(import QtQuick3D; import Mivo.Engine3d; import Mivo.Robot3d
        Rectangle {
            color: "#fbe8d3"
            TouchLayer { anchors.fill: parent; camera: rig.camera; background: room }
            SceneView {
                objectName: "View"
                RoomLights { eulerRotation.y: -150 }
                CameraRig { id: rig; objectName: "Rig"; ozle: robot }
                RoomBackground {
                    id: room; objectName: "Room"
                    Node { objectName: "Floor"; y: -5; BoxCollider { size: Qt.vector3d(4, 0.1, 4) } NavSurface {} }
                    Node { objectName: "Wall"; z: 155; BoxCollider { size: Qt.vector3d(4, 4, 0.1) } }
                    WalkingOzleRobot { id: robot; %1 }
                    %2
                }
            }
            %3
        })")
                .arg(inRobot, inRoom, overlay));
    rig<CameraManager>().Init();
    component<BackgroundGestureHandler>("Room").Init();
    lookFrom(180, 1);
}

void RobotTest::selectRobot(RobotInfo robot)
{
    if (robot.cdid.isEmpty())
        robot.cdid = "mivo-1";
    robot.userSetupCompleted = true;
    app().InitRobotInfoList();
    app().RegisterRobot(robot);
    app().SetPatrolling({{robot.cdid, robot.patrolling}});
    app().SetDeviceShadowMode({{robot.cdid, robot.deviceShadowMode}});
    // Selected last, once the list holds the robot and its states are set.
    app().setCdid(robot.cdid);
}

void RobotTest::lookFrom(float yaw, float distance)
{
    const QVector3D middle = transform("Mivo").position() + Space::up * 0.18f;
    transform("Camera_3D_default").setPosition(middle + Space::euler(-15, yaw, 0) * Space::forward * distance);
    // Aims from where the camera now stands, so it must follow setPosition.
    transform("Camera_3D_default").lookAt(middle);
}
