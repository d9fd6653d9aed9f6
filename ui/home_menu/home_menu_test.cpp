/*
 * Plays the sub-menu's opening and closing in a small scene and checks when the room takes taps
 * again. Each clip moves the canvas to its own x, so the position tells which state was played
 * last.
 */
#include "engine/testing/scene_fixture.h"
#include "ui/home_menu/space_input_manager.h"

using HomeMenu = SceneTest;

TEST_F(HomeMenu, TheRoomTakesTapsAgainHalfASecondAfterTheSubMenuCloses)
{
    loadQml(R"(import Mivo.Ui; Item {
        Quor04Home3DSpaceInputManager { objectName: 'Input' }
        Quor04HomeSubMenuManager { objectName: 'quor_04_home_SubMenuManager' }
        Item { objectName: 'AntenPlane' }
        Item { objectName: 'Submenu_Canvas'; Animator {
            Clip { name: 'Home_Submenu_Hidden'; Track { property: 'x'; to: 1 } }
            Clip { name: 'Home_Submenu_Appear'; Track { property: 'x'; to: 2 } }
            Clip { name: 'Home_Submenu_Dissapear'; Track { property: 'x'; to: 3 } }
        } } })");
    auto &input = component<quor04_home_3DSpaceInputManager>("Input");
    EXPECT_EQ(item("Submenu_Canvas")->x(), 1);
    input.OpenSubMenu();
    step();
    EXPECT_EQ(item("Submenu_Canvas")->x(), 2);

    input.CloseSubMenu();
    // Turned off after the closing has begun, so only the end of the cooldown can turn it on
    // again.
    input.DisableCollisions();
    advance(0.4);
    EXPECT_EQ(item("Submenu_Canvas")->x(), 3);
    EXPECT_FALSE(input.CollisionDetection3DSpace_Flag);
    // The closing is now 0.6 seconds old, past the cooldown of 0.5.
    advance(0.2);
    EXPECT_TRUE(input.CollisionDetection3DSpace_Flag && !item("AntenPlane")->isVisible());
}
