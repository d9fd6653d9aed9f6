/*
 * Copies the sign-in state and the names of owner and robots from the global state at each
 * update(), so the view needs no signal when they change.
 */
#include "home/scene/owner_summary.h"

#include "core/first_run/first_run_screens.h"
#include "core/session/session_helpers.h"
#include "core/state/global_params.h"
#include "ui/navigation/transition_manager.h"

void OwnerSummary::update()
{
    const GlobalParams &state = GlobalParams::GetInstance();
    QStringList names;
    for (const RobotInfo &robot : state.RobotInfoList())
        names.append(robot.name);
    isSignedIn = GlobalParams::IsSignIn();
    ownerName = state.userSetting.name;
    robotNames = names.join(" · ");
}

void OwnerSummary::signInOrOut()
{
    // Goes by the state of the last update(). Signing out ends at home, not at the sign-in screen.
    if (!isSignedIn)
        return Util::Utility::GoToScene(FirstRun::SCENE_ID_SIGNIN);
    Util::Utility::SignOut(true);
    Util::Utility::GoToScene(1004, true);
}

#include "moc_owner_summary.cpp"
