/*
 * Loads the home scene and checks that a drag in the room moves the camera while one lower down
 * doesn't, and that the robot shows its own colour and clothes.
 */
#include "core/state/global_params.h"
#include "engine3d/space/transform_3d.h"
#include "robot3d/core/ozle_appearance.h"
#include "server/testing/signed_in_fixture.h"

using HomePlaceholderScene = SignedInTest;

TEST_F(HomePlaceholderScene, TheRobotCanBeTurnedFromTheRoomButNotFromTheList)
{
    load("1004_home");
    const Transform3D *camera = Transform3D::of(object("Camera_3D_default"));
    const QVector3D before = camera->position();
    drag({100, 680}, {200, 560}, 6);
    EXPECT_EQ(camera->position(), before);
    drag({100, 300}, {300, 260}, 2);
    EXPECT_LT(camera->position().x(), -0.3);
}

TEST_F(HomePlaceholderScene, TheRobotHasItsOwnColourAndWearsWhatItsOwnerPutOnIt)
{
    cloud.load({"shop"});
    GlobalParams &params = GlobalParams::GetInstance();
    params.setCuid(Cloud::ownerId);
    params.InitRobotInfoList();
    // Registered before the scene loads, so that dress() finds a robot and doesn't fetch the list.
    params.RegisterRobot({.cdid = Cloud::robotId, .bodyColor = "BROWN"});
    params.setCdid(Cloud::robotId);
    load("1004_home");
    // The clothes are put on by a task that start() doesn't wait for.
    ASSERT_TRUE(runUntil([] { return world().find("red_collar") && world().find("flower_crown"); }));
    shot("home");
    EXPECT_EQ(quor_06_play::OZLEAppearance::materialOf(object("Mivo"), "ozle_body").color(), QColor("#d9a26b"));
}
