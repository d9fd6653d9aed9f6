/*
 * Pins down how volumes map to levels on the plain and the expanded scale, how a robot's firmware
 * version picks the scale, and which message wins when several states apply.
 */
#include "core/state/global_params.h"
#include "core/state/robot_messages.h"
#include "owner/robots/robot_volume.h"
#include "ui/testing/ui_fixture.h"

using namespace Util::Utility;
using RobotHelpers = UiTest;

TEST_F(RobotHelpers, EveryVolumeHasALevelOnBothScales)
{
    // Volume, plain level, expanded level. 8 and 9, 16 and 17, 25 and 26 lie on either side of a
    // step; -1 and 101 are out of range and give 0 and 2.
    const int cases[][3] = {{-1, 0, 2}, {0, 0, 0},  {1, 1, 1},  {8, 1, 1},   {9, 1, 2},  {16, 1, 2},
                            {17, 1, 3}, {25, 1, 3}, {26, 2, 4}, {100, 4, 6}, {101, 0, 2}};
    for (const auto &[volume, plain, expanded] : cases) {
        EXPECT_EQ(GetVolumeLevel1(volume), plain) << volume;
        EXPECT_EQ(GetVolumeLevel2(volume), expanded) << volume;
    }
    EXPECT_EQ(GetVolume2(9), 100);
    EXPECT_EQ(GetVolume2(-1), 0);
}

TEST_F(RobotHelpers, TheFirmwareChoosesTheScale)
{
    app().InitRobotInfoList();
    app().RegisterRobot({.cdid = "pochi"});
    app().setCdid("pochi");
    app().SetRobotFirmwareVersion("pochi", "4.90");
    EXPECT_EQ(GetVolume(2), 50);
    // From here level 2 means volume 16 rather than 50, and volume 50 is level 4.
    app().SetRobotFirmwareVersion("pochi", "5.00");
    EXPECT_EQ(GetVolume(2), 16);
    EXPECT_EQ(GetVolumeLevel(50), 4);
}

TEST_F(RobotHelpers, TheGravestStateExplainsWhyARobotCannot)
{
    RobotInfo robot{.name = "Pochi"};
    EXPECT_FALSE(GetErrActShareMessage(robot));
    robot.deviceShadowMode = RobotInfo::DeviceShadowMode_Brovan;
    EXPECT_FALSE(GetErrBrovanMessage(robot));
    EXPECT_EQ(GetGudOzleScrnMessage(robot), textOf(eStringID::QUOR_STR_GUD_OZLE_SCRN_BROVAN_ON_NOTE));
    // The Brovan mode stays set, so the hospital has to outrank it.
    robot.hospitalized = true;
    EXPECT_EQ(GetErrNotNormalModeMessage(robot),
              textOf(eStringID::QUOR_STR_ERR_GENERAL_IN_HOSPITAL).replace("[MIVO_NAME]", "Pochi"));
}
