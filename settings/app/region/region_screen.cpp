/*
 * Holds the choice apart from the region in force until the owner confirms it, then stores it and
 * goes to the boot scene.
 */
#include "settings/app/region/region_screen.h"

#include "owner/robots/robot_hold.h"
#include "owner/session/region_change.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/navigation/transition_manager.h"

namespace {

bool isInUs()
{
    return UserRegion::GetCurrRegion() == UserRegion::US;
}

} // namespace

void quor_1058_user_region_SM::start()
{
    select(isInUs());
    BackKeyManager::BackKeySet(Screens::Region, Screens::Home);
}

void quor_1058_user_region_SM::select(bool us)
{
    isUsSelected = us;
    // Compared with the stored region, so from JP a tap on US gives true and a tap back on JP
    // gives false again.
    isChanged = us != isInUs();
}

Task<> quor_1058_user_region_SM::SaveRegion()
{
    // A refusal ends here, before anything is stored.
    if (!co_await confirmPopup->Ask(Screens::Region))
        co_return;
    const LoadingGuard loading;
    co_await RobotHold::untilAllAreFree();
    UserRegion::ChangeRegion(isUsSelected ? UserRegion::US : UserRegion::JP);
    Util::Utility::GoToScene(Screens::BootLogo);
}

#include "moc_region_screen.cpp"
