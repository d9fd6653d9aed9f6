/*
 * Checks the home cameras by where the camera stands after a given time, and the robot's name
 * plate by what is on the screen. The camera tests compare positions with those of named objects
 * in the scene, and step through time with coarse frames where exact timing doesn't matter.
 */
#include "engine/support/chance.h"
#include "engine3d/testing/scene_3d_fixture.h"
#include "home/robot/testing/home_robot_fixture.h"
#include "home/scene/header_views.h"
#include "robot3d/camera/camera_manager.h"

using quor_06_play::CameraMode;

namespace {

class HomeCameras : public HomeRobotTest {
protected:
    quor_06_play::CameraManager &manager() { return component<quor_06_play::CameraManager>("Rig"); }
    QVector3D camera() { return transform("Camera_3D_default").position(); }
};

using NamePlate = HomeRobotTest;

} // namespace

TEST_F(HomeCameras, CutEverySevenSecondsUntilAModeIsOn)
{
    // 04 is followed by 01, as 00 comes only once.
    for (const char *spot : {"00", "01", "02", "03", "04", "01"}) {
        EXPECT_TRUE(isNear(camera(), transform(QString("camera_3D_spot") + spot).position())) << spot;
        shot(QString("viewpoint_") + spot);
        // A little more than the interval of seven seconds, so each round sees exactly one cut.
        advance(7.2, coarseFrame);
    }
    manager().Init();
    manager().SetCurrentMode(CameraMode::Fixed);
    const QVector3D before = camera();
    // Longer than the interval: without the mode, a cut would have come in this time.
    advance(8, coarseFrame);
    EXPECT_EQ(camera(), before);
}

TEST_F(HomeCameras, ATapBringsARoamingCameraHomeAndThenTheReaction)
{
    manager().Init();
    robot().Setup("default", Emotion::None);
    // One value from each third between 0 and 1, to give each of the three clips its turn.
    for (const double clip : {0.1, 0.5, 0.9}) {
        Chance::script({clip});
        manager().SetCurrentMode(CameraMode::RandomAnimation);
        advance(2, coarseFrame);
        const QVector3D before = camera();
        advance(1, coarseFrame);
        EXPECT_GT(camera().distanceToPoint(before), 0.01);

        tapRobot();
        EXPECT_TRUE(manager().IsMoving());
        EXPECT_FALSE(robot().IsAnimating());
        // Just before the end of the one second that the way home takes, the camera may still be
        // 0.04 off. The next 0.1 brings it past the end, where the tolerance is tighter and the
        // reaction has begun.
        advance(0.93);
        EXPECT_TRUE(isNear(camera(), transform("CenterCamera").position(), 0.04f));
        advance(0.1);
        EXPECT_EQ(manager().CurrentMode(), CameraMode::Focus);
        EXPECT_TRUE(isNear(camera(), transform("CenterCamera").position(), 0.001f));
        EXPECT_TRUE(robot().IsAnimating());
        EXPECT_FALSE(manager().IsMoving());
        advance(15, coarseFrame);
    }
}

TEST_F(NamePlate, ShowsTheOwnersRobotAndWhetherItIsInHospital)
{
    loadQml("import Mivo.Home; import Mivo.Ui; AppScene { RobotNamePlate { objectName: 'Plate'; x: 40; y: 40 } }");
    const auto update = [&] {
        component<quor_common_info_controller>("Plate").UpdateCommonInfo();
        component<quor_1008_common_view_Manager>("Plate").UpdateCommonView();
        step();
    };
    app().SetHospitalized({{"mivo-1", true}});
    update();
    EXPECT_TRUE(isOnScreen("Mochi") && item("OZLE_hospitalized")->isVisible());
    shot("name_plate");

    // The robot is still marked as in hospital, but without a signed-in owner the plate must show
    // neither its name nor the mark.
    app().setCuid("");
    update();
    EXPECT_TRUE(isOnScreen("mivo"));
    EXPECT_FALSE(item("OZLE_hospitalized")->isVisible());
}
