/*
 * Passes the side menu's taps on to what they start. The store and account buttons run the
 * functions given to Setup and do nothing until then, while both registration buttons share one
 * function that picks the screen from the robots' set-up state.
 */
#include "ui/home_menu/setting_menu.h"

#include "core/state/global_params.h"
#include "ui/navigation/transition_manager.h"
#include "ui/sound/sound_manager.h"

void quor_1034_setting_menu::Setup(std::function<void()> onClick_MivoStoreButton,
                                   std::function<void()> onClick_AccountSetting)
{
    _onClick_MivoStoreButton = std::move(onClick_MivoStoreButton);
    _onClick_AccountSetting = std::move(onClick_AccountSetting);
}

void quor_1034_setting_menu::OnClick_MivoStoreButton()
{
    if (_onClick_MivoStoreButton)
        _onClick_MivoStoreButton();
}

void quor_1034_setting_menu::OnClick_AccountSetting()
{
    if (_onClick_AccountSetting)
        _onClick_AccountSetting();
}

void quor_1034_setting_menu::OnClick_FirstRegButton()
{
    HontaiRegist();
}

void quor_1034_setting_menu::GoToScene(int sceneId)
{
    Util::Utility::GoToScene(sceneId);
}

void quor_1034_setting_menu::Play_SE(int se_key)
{
    Util::Utility::Play_SE(se_key);
}

void HontaiRegist()
{
    // An absent list must not count as one whose robots are all set up.
    if (!GlobalParams::HasInstance() || !app().HasRobotInfoList())
        return;
    const QList<RobotInfo> robots = app().RobotInfoList();
    // Also true for an empty list, which leads to AddRobot. With two robots of which one isn't set
    // up it is false and leads to FirstSetup.
    const bool allSetUp = std::all_of(robots.begin(), robots.end(), std::mem_fn(&RobotInfo::IsRobotSetupCompleted));
    Util::Utility::GoToScene(allSetUp ? Screens::AddRobot : Screens::FirstSetup);
}

void _06_play_UI_ButtonManager::LoadHomeScreen()
{
    Util::Utility::GoToScene(Screens::Home);
}

#include "moc_setting_menu.cpp"
