/*
 * Reads and writes the robot's system setting for the screens derived from this one. The first
 * read goes to show() and then reveals the controls; a later change goes through SettingChange,
 * and its caller gets the reported setting back.
 */
#include "settings/robot/system/system_setting_screen.h"

#include "server/polling/robot_reads.h"
#include "ui/loading/loading_icon.h"

using Util::APIUtility::ConvertToPutData_SystemSetting;

Task<> SystemSettingScreen::MoveToSetting_Process()
{
    const LoadingGuard loading;
    const auto answer = co_await Util::APIUtility::GetSystemSetting(cdid);
    // Without a first read isRead stays false and the screen is left.
    if (!answer)
        co_return giveUp();
    show(ConvertToPutData_SystemSetting(*answer));
    isRead = true;
}

Task<std::optional<SystemSettingScreen::Setting>>
SystemSettingScreen::ApplySetting_Process(std::function<void(Setting &)> change)
{
    SettingChange apply({.cdid = cdid, .road = SettingChange::Road::Processor, .change = change});
    if (co_await apply.applyWithLoadingIcon())
        co_return ConvertToPutData_SystemSetting(apply.reported());
    // The caller resumes with an empty result only after the owner has been told, so it needs no
    // error popup of its own.
    co_await apply.tellOwner();
    co_return std::nullopt;
}

#include "moc_system_setting_screen.cpp"
