/*
 * Reads the current robot's state once and turns it into isAvailable for a menu entry.
 */
#include "settings/robot/menu_availability.h"

#include "core/state/global_params.h"

void quor_26_hontai_setting_list_item::start()
{
    const RobotInfo robot = app().GetCurrentRobotInfo();
    // Each state the robot is in needs its own permission: hospitalized and patrolling together
    // need both flags.
    isAvailable = (!robot.hospitalized || m_EnableWhenHospitalized) && (!robot.patrolling || m_EnableWhenPatrolling)
                  && (!robot.brovanMode() || m_EnableWhenBrovan)
                  && (!robot.developmentMode() || m_EnableWhenDevelopment) && (!robot.primMode() || m_EnableWhenPrim);
}

#include "moc_menu_availability.cpp"
