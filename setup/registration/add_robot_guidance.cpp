/*
 * Marks the guidance as shown as soon as it starts, so leaving by the back key counts as well, and
 * leads on to registration.
 */
#include "setup/registration/add_robot_guidance.h"

#include "core/prefs/player_pref_manager.h"
#include "setup/common/setup_steps.h"

void quor_1060_hontai_add_guidance_SM::start()
{
    PlayerPref_Manager::SetBool("FirstHontaiAddPopup", true);
    PlayerPref_Manager::Save();
    BackKeyManager::BackKeySet(Screens::AddRobotGuidance, Screens::Home);
}

void quor_1060_hontai_add_guidance_SM::OnClick_Next()
{
    // The registration screen removes this entry when it starts and words its explanation for a
    // first robot.
    app().HashAdd("BeforeSceneId", int(Screens::AddRobotGuidance));
    Util::Utility::GoToScene(Screens::AddRobot);
}

#include "moc_add_robot_guidance.cpp"
