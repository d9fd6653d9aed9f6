/*
 * Withholds the video permission and checks that the boot scene stays until the dialog is
 * answered, then moves on to the logo.
 */
#include "engine/testing/scene_test.h"

using BootScene = SceneTest;

TEST_F(BootScene, WaitsForThePermissionDialogThenHandsOver)
{
    fakePhone.state.missingPermissions = {"android.permission.READ_MEDIA_VIDEO"};
    load("1000_bootup");
    advance(5);
    shot("boot");
    EXPECT_EQ(world().sceneName(), "1000_bootup");

    fakePhone.answerPermission(true);
    EXPECT_TRUE(runUntilScene("1001_101_boot_logo"));
}
