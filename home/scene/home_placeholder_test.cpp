#include "engine3d/space/transform_3d.h"
#include "ui/testing/ui_fixture.h"

using HomePlaceholderScene = UiTest;

TEST_F(HomePlaceholderScene, TheRobotCanBeTurnedFromTheRoomButNotFromTheList)
{
    load("1004_home");
    const Transform3D *camera = Transform3D::of(object("Camera_3D_default"));
    const QVector3D before = camera->position();
    shot("home");
    drag({100, 680}, {200, 560}, 6);
    EXPECT_EQ(camera->position(), before);
    drag({100, 300}, {300, 260}, 2);
    EXPECT_LT(camera->position().x(), -0.3);
}
