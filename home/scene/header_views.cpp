/*
 * Fills the header's name and hospital state from the owner's current robot. Without a sign-in or
 * a known robot, the name falls back to DEFAULT_OZLE_NAME and the hospital state to false.
 */
#include "home/scene/header_views.h"

#include "core/state/global_params.h"

namespace {

std::optional<RobotInfo> ownersRobot()
{
    return GlobalParams::IsSignIn() ? app().FindRobotInfo(app().cdid()) : std::nullopt;
}

} // namespace

void quor_common_info_controller::UpdateCommonInfo()
{
    const auto robot = ownersRobot();
    mivoName = robot ? robot->name : DEFAULT_OZLE_NAME;
}

void quor_1008_common_view_Manager::UpdateCommonView()
{
    const auto robot = ownersRobot();
    isHospitalized = robot && robot->hospitalized;
}

#include "moc_header_views.cpp"
