#pragma once

#include "core/state/global_params.h"
#include "engine3d/testing/scene_3d_fixture.h"
#include "robot3d/camera/camera_manager.h"

// The robot "Mivo" at the origin of a room 4 m across, whose wall stands 1.5 m behind it. Its camera and gestures are
// initialised, and no camera mode is on.
class RobotTest : public Scene3DTest {
public:
    // `inRobot` and `inRoom` are further QML; the ids are robot, rig and room.
    void loadRoom(const QString &inRobot = {}, const QString &inRoom = {}, const QString &overlay = {});
    // Registers it as a robot that is set up, and selects it.
    void selectRobot(RobotInfo robot);

    template <class T> T &robot() { return component<T>("Mivo"); }
    template <class T> T &rig() { return component<T>("Rig"); }
    // Puts the camera this far from the robot, at an angle from its front, for a shot.
    void lookFrom(float yaw, float distance = 0.6f);
};
