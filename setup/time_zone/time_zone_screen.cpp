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
    BackKeyManager::BackKeySet(Screens::TimeZone, Screens::Home);
    const auto leave = [this](int screen) { run(leaveFor(screen, *robotTimezone != *picker->selectedTimezone)); };
    bindHeader(*header, std::bind(leave, Screens::Home), std::bind(leave, Screens::RobotSettings));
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
    robotTimezone = *picker->selectedTimezone;
    isLoaded = true;
}

Task<> Screen::write()
{
    const QString zone = picker->selectedTimezone;
    SettingChange change({app().cdid(), SettingChange::Road::Processor,
                          [zone](auto &setting) { RobotTimezoneUtil::SetToSystemSetting(setting, zone); }});
    if (!co_await change.applyWithLoadingIcon())
        co_return co_await change.tellOwner();
    const auto &region = change.reported().systemSetting.regionalSetting;
    if (!region || region->timezone != zone)
        co_return co_await tell({.desc = textOf(eStringID::QUOR_STR_ERR_REGST_FAIL_APPLY_CONF)});
    robotTimezone = zone;
    emit applied();
}

#include "moc_time_zone_screen.cpp"
