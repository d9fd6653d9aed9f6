/*
 * Reads and writes switches that are single values inside the robot's system setting. A leaf
 * function names the place of such a value, and the shared helpers use it to read, to change and
 * to check whether the robot has taken the change. The two wake-up screens share a leaf but differ
 * in how they end: one stays open with the result, the other leaves after an applied answer or a
 * cancel.
 */
#include "settings/robot/switches/setting_switches.h"

#include "core/analytics/action_log_controller.h"
#include "core/prefs/player_pref_manager.h"
#include "core/region/web_pages.h"
#include "core/texts/text_manager.h"
#include "server/polling/robot_reads.h"
#include "server/polling/setting_change.h"
#include "server/queue/api_controller.h"
#include "server/rest/robot_requests.h"
#include "ui/guidance/confirm_open_url.h"
#include "ui/navigation/screen_requests.h"
#include "ui/popups/dialog_managers.h"

namespace {

using Setting = SettingChange::Desired;
using Leaf = std::optional<bool> &(*)(Setting &);

// Returns a reference into the setting passed in, so one function serves for reading and
// assigning. The setting must outlive the reference.
std::optional<bool> &wakeUpLeaf(Setting &setting)
{
    return branch(setting.autoBootup).bootupAfterRecharge;
}

std::optional<bool> &biteLeaf(Setting &setting)
{
    return branch(setting.interactionSettings).biteArbitraryObjectsEnabled;
}

Task<std::optional<bool>> readLeaf(QString cdid, Leaf leaf)
{
    const ApiProc proc = co_await sendWithLoadingIcon(quorAPIRequest_GetRobotsSystemSetting(cdid));
    const auto answer = proc->read<SettingChange::Reported>();
    if (!answer)
        co_return std::nullopt;
    // The report is converted to the form used for writing, so that the same leaf fits both. A
    // value missing from a readable answer counts as off; nothing is kept for an unreadable one.
    Setting setting = Util::APIUtility::ConvertToPutData_SystemSetting(*answer);
    co_return leaf(setting).value_or(false);
}

// The lambdas copy the leaf pointer and the wanted value, so they don't depend on the caller's
// variables.
SettingChange::Plan planFor(const QString &cdid, Leaf leaf, bool on)
{
    return {.cdid = cdid,
            .change = [=](Setting &setting) { leaf(setting) = on; },
            .isApplied = [=](Setting &setting) { return leaf(setting) == on; }};
}

Task<bool> writeLeaf(QString cdid, Leaf leaf, bool on)
{
    SettingChange change(planFor(cdid, leaf, on));
    const bool isApplied = co_await change.applyWithLoadingIcon();
    // Called after success and failure alike; the result was taken before, so telling doesn't
    // alter it.
    co_await change.tellOwner();
    co_return isApplied;
}

Task<bool> askToRetry()
{
    using enum eStringID;
    return SimplePopupNormalManager::Instance().Ask({.descCenter = textOf(QUOR_STR_ERR_STARTUP_FAIL_APPLY_CONF),
                                                     .yesLabel = textOf(QUOR_STR_BTN_STARTUP_RETRY),
                                                     .noLabel = textOf(QUOR_STR_BTN_STARTUP_CANCEL)});
}

} // namespace

Task<> quor_1067_hontai_setting_autowakeup_SM::SetupCoroutine()
{
    showApplied(co_await readLeaf(cdid, wakeUpLeaf));
}

Task<bool> quor_1067_hontai_setting_autowakeup_SM::write(bool on)
{
    return writeLeaf(cdid, wakeUpLeaf, on);
}

// The way back is read at construction, so whoever opens this screen must set
// autoWakeupOnceBackSceneId first.
quor_1068_hontai_setting_autowakeup_once_SM::quor_1068_hontai_setting_autowakeup_once_SM()
    : RobotScreen(Screens::AutoWakeUpOnce, shared<ScreenRequests>().autoWakeupOnceBackSceneId)
{}

Task<> quor_1068_hontai_setting_autowakeup_once_SM::ApplyCoroutine(bool on)
{
    SettingChange change(planFor(cdid, wakeUpLeaf, on));
    // A retry applies the same change object with the same answer. The loop ends when the robot
    // has taken it or the owner cancels.
    while (!co_await change.applyWithLoadingIcon()) {
        co_await change.tellOwner();
        if (!co_await askToRetry())
            co_return giveUp();
    }
    // Stored per robot and just after success. It marks the question as answered, so it is true
    // for a no as well.
    PlayerPref_Manager::SetBool("HontaiAutoWakeup" + cdid, true);
    PlayerPref_Manager::Save();
    ActionLogController::Instance().LogScreenView(on ? "1068/904/001" : "1068/904/000");
    GoToScene(backSceneId);
}

void quor_1082_hontai_setting_bite_Canvas::OnClickHelp()
{
    openWebPage(URL::URL_BITE_HELP());
}

Task<> quor_1082_hontai_setting_bite_Canvas::SetupCoroutine()
{
    // The firmware is checked before the read, so an unsupported switch isn't shown.
    if (!co_await RobotFirmwareVersion::hasFirmwareFor(cdid, Feature::Bite, Screens::RobotPage))
        co_return giveUp();
    showApplied(co_await readLeaf(cdid, biteLeaf));
}

Task<bool> quor_1082_hontai_setting_bite_Canvas::write(bool on)
{
    return writeLeaf(cdid, biteLeaf, on);
}

#include "moc_setting_switches.cpp"
