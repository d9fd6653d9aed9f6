/*
 * Turns calls from the home screen into sub-menu animations and, after a closing, into a delayed
 * return of the room's taps. The sub-menu, its canvas and the plane are looked up by object name
 * at each call.
 */
#include "ui/home_menu/space_input_manager.h"

#include "engine/animation/animator.h"
#include "engine/scene/world.h"

namespace {

constexpr double closeCooldown = 0.5;
// Indexed by State, so the order has to match the enum. The spelling has to match the clips in the
// scene.
constexpr const char *stateNames[] = {
    "Home_Submenu_Normal",
    "Home_Submenu_Appear",
    "Home_Submenu_Dissapear",
    "Home_Submenu_Hidden",
};

quor_04_home_SubMenuManager *subMenu()
{
    return world().find<quor_04_home_SubMenuManager>("quor_04_home_SubMenuManager");
}

} // namespace

void quor_04_home_SubMenuManager::change(State state)
{
    if (auto *animator = world().find<Animator>("Submenu_Canvas"))
        animator->play(stateNames[state], 0);
}

void quor04_home_3DSpaceInputManager::OpenSubMenu()
{
    if (auto *menu = subMenu())
        menu->ChangeSubMenuStateToAppear();
}

void quor04_home_3DSpaceInputManager::CloseSubMenu()
{
    auto *menu = subMenu();
    if (!menu)
        return;
    menu->ChangeSubMenuStateToDisappear();
    // A second closing restarts the wait: after closings at 0 and 0.3 seconds the taps return at
    // 0.8.
    m_cooldown.stop();
    m_cooldown = run([this]() -> Task<> {
        co_await seconds(closeCooldown);
        DisableAntenPlane();
        EnableCollisions();
    });
}

void quor04_home_3DSpaceInputManager::EnableAntenPlane()
{
    SceneObject::setShown(world().find("AntenPlane"), true);
}

void quor04_home_3DSpaceInputManager::DisableAntenPlane()
{
    SceneObject::setShown(world().find("AntenPlane"), false);
}

#include "moc_space_input_manager.cpp"
