/*
 * Gives a Picture the icons of several robots, plain and with shadow, and hides it before each
 * robot.
 */
#include "core/state/robot_info.h"
#include "engine/scene/picture.h"
#include "engine/testing/scene_fixture.h"
#include "ui/state_icons/ozle_state_icon_container.h"

using StateIcons = SceneTest;

TEST_F(StateIcons, ShowTheGravestStateAndNothingForAHappyRobot)
{
    loadQml("Item { Picture { objectName: 'Icon' } }");
    auto &icon = component<Picture>("Icon");
    // The first two robots have two states at once, to check which one wins; the rest have one
    // each, told by the device's mode.
    const std::pair<RobotInfo, QString> cases[] = {
        {{.hospitalized = true, .patrolling = true}, "state_hospitalized"},
        {{.deviceShadowMode = "DEVELOPMENT", .patrolling = true}, "state_patrolling"},
        {{.deviceShadowMode = "BROVAN_HOME_SECURITY"}, "state_watching"},
        {{.deviceShadowMode = "DEVELOPMENT"}, "state_development"},
        {{.deviceShadowMode = "ZURA"}, "state_quiet"},
    };
    for (const auto &[robot, picture] : cases) {
        // A robot without such a state hides the icon first, so its showing again is due to the
        // next call.
        OzleStateIconContainer::SetIcon(&icon, false, RobotInfo());
        EXPECT_FALSE(icon.isVisible());
        for (const bool shadow : {false, true}) {
            OzleStateIconContainer::SetIcon(&icon, shadow, robot);
            EXPECT_TRUE(icon.isVisible());
            EXPECT_EQ(icon.property("name"), picture + (shadow ? "_shadow" : ""));
        }
    }
}
