/*
 * Loads the zones and the robot's setting, lets the picker show them, and writes the picked zone
 * back. The screen counts as changed while robotTimezone differs from the picker's zone, and
 * leaving then goes through leaveFor with that answer. A failed load ends at the home screen.
 */
#include "setup/time_zone/time_zone_screen.h"

#include "owner/robots/robot_timezone_manager.h"
#include "server/polling/robot_reads.h"
#include "server/polling/setting_change.h"
#include "server/queue/api_controller.h"
#include "setup/common/setup_steps.h"
#include "ui/loading/loading_icon.h"

using namespace Setup;
using Screen = quor_1059_hontai_timezone_SM;

void Screen::start()
{
    // The comparison is made at the moment of leaving, not when the buttons are bound.
    const auto leave = [this](int screen) { run(leaveFor(screen, *robotTimezone != *picker->selectedTimezone)); };
    bindHeader(*header, std::bind(leave, Screens::Home), std::bind(leave, Screens::RobotSettings));
    BackKeyManager::BackKeySetActionAutoRepush(Screens::TimeZone, std::bind(leave, Screens::Home));
    run(load());
}

Task<> Screen::load()
{
    const RobotInfo robot = app().GetCurrentRobotInfo();
    const LoadingGuard loading;
    const auto zones = co_await RobotTimezoneManager::RequestCoroutine();
    if (!zones.data) {
        co_await quorAPIController::ProcGeneralErrorDialog(zones.proc);
        co_return Util::Utility::GoToScene(Screens::Home);
    }
    // A failure of this read has been told by its own popup.
    const auto setting = co_await Util::APIUtility::GetSystemSetting(robot.cdid);
    if (!setting)
        co_return Util::Utility::GoToScene(Screens::Home);
    picker->fill(*zones.data, robot.modelNumber, *setting);
    // Taken from the picker, not from the setting, so that the screen starts out unchanged
    // whatever zone the picker settled on.
    robotTimezone = *picker->selectedTimezone;
    isLoaded = true;
}

// The robot's answer isn't waited for.
Task<> Screen::write()
{
    const QString zone = picker->selectedTimezone;
    SettingChange change({app().cdid(), SettingChange::Road::Processor,
                          [zone](auto &setting) { RobotTimezoneUtil::SetToSystemSetting(setting, zone); }});
    {
        const LoadingGuard loading;
        // After a failure robotTimezone keeps its old value, so the choice still counts as unsaved
        // and can be sent again.
        if (co_await change.leaveToRobot()) {
            robotTimezone = zone;
            emit applied();
        }
    }
    // Outside the block above, so that the loading icon is gone before the owner is told anything.
    co_await change.tellOwner();
}

#include "moc_time_zone_screen.cpp"
