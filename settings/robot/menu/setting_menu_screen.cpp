/*
 * Fills the settings menu with current values and keeps them up to date while the robot is in
 * normal mode. One endless coroutine reads the settings, then the system status, then pauses; the
 * settings read also brings in the time zone, the link and the quiet setting. Each read writes its
 * texts only when it succeeds, so a failure leaves the previous value in view. The same error
 * record goes through all rounds, so that a lasting failure is not announced each time.
 */
#include "settings/robot/menu/setting_menu_screen.h"

#include "core/prefs/player_pref_manager.h"
#include "core/region/user_region.h"
#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "owner/robots/robot_timezone_manager.h"
#include "owner/robots/robot_volume.h"
#include "owner/robots/status_requests.h"
#include "server/polling/setting_change.h"
#include "server/queue/api_controller.h"
#include "server/rest/robot_requests.h"
#include "settings/robot/setting_reads.h"
#include "ui/navigation/screen_requests.h"

using Menu = quor_26_hontai_setting_menu_SM;
using enum eStringID;

namespace {

QString either(bool isFirst, eStringID first, eStringID second)
{
    return textOf(isFirst ? first : second);
}

} // namespace

void Menu::start()
{
    hasBackup = Util::Utility::IsNeedBackupBioInfoFeature();
    // In any other mode nothing is read, and the values keep their empty defaults.
    if (!app().GetCurrentRobotInfo().IsNotNormalMode())
        run(UpdateStatusCoroutine());
}

void Menu::OnClickAutoWakeupItem()
{
    // The answer is stored per robot, so a second robot gets the question again.
    const bool wasAsked = PlayerPref_Manager::GetBool("HontaiAutoWakeup" + cdid);
    // The question screen needs to know where to return to; the plain settings screen is opened
    // without it.
    if (!wasAsked)
        shared<ScreenRequests>().autoWakeupOnceBackSceneId = Screens::RobotSettings;
    openGated(Feature::AutoWakeup, wasAsked ? Screens::AutoWakeUp : Screens::AutoWakeUpOnce);
}

void Menu::OnClickUpdateItem()
{
    shared<ScreenRequests>().systemUpdateBackSceneId = Screens::RobotSettings;
    GoToScene(Screens::SystemUpdate);
}

Task<> Menu::UpdateStatusCoroutine()
{
    // Made once before the loop: a new one in each round would forget which errors were already
    // told.
    const ErrorsToldOnce errors = ErrorsToldOnce::begin();
    for (;;) {
        co_await RequestApiSystemSettingCoroutine(errors);
        co_await RequestApiSystemStatusCoroutine(errors);
        // The pause starts after both reads, so a round lasts 60 seconds plus the time they took.
        co_await seconds(CONST_UPDATE_STATUS_INTERVAL);
    }
}

Task<> Menu::RequestApiSystemSettingCoroutine(ErrorsToldOnce errors)
{
    const ApiProc proc = co_await send(quorAPIRequest_GetRobotsSystemSetting(cdid));
    const auto answer = proc->read<get_robots_systemSetting_Data_response>();
    // Leaves out the link and quiet reads too, until the next round.
    if (!answer)
        co_return;

    auto setting = answer->systemSetting;
    // A missing percentage counts as 0.
    UpdateVolumeView(branch(branch(setting.general).volume).percent.value_or(0));
    updateText = either(branch(setting.firmware).autoUpdateEnabled == true, QUOR_STR_STU_HARD_CONF_IN_AUTO,
                        QUOR_STR_STU_HARD_CONF_MANUAL);
    // Any language other than Japanese is shown as English.
    languageText = either(branch(setting.general).cognitiveLanguage == GlobalParams::BCP47_JAPAN,
                          QUOR_STR_STU_HARD_CONF_JAPANESE, QUOR_STR_STU_HARD_CONF_ENGLISH);
    autoWakeupText = either(branch(setting.autoBootup).bootupAfterRecharge == true, QUOR_STR_STU_HARD_CONF_STARTUP_ON,
                            QUOR_STR_STU_HARD_CONF_STARTUP_OFF);
    graspText = either(branch(setting.interactionSettings).biteArbitraryObjectsEnabled == true, QUOR_STR_BTN_GENERAL_ON,
                       QUOR_STR_BTN_GENERAL_OFF);
    if (RobotFirmwareVersion::IsAvailableFirmwareVersion(cdid, Feature::Timezone))
        co_await readTimezone(*answer);
    co_await errors.run(*this, readRobotLink());
    if (const auto isQuiet = co_await readIsQuiet(cdid))
        quietText = either(*isQuiet, QUOR_STR_BTN_GENERAL_ON, QUOR_STR_BTN_GENERAL_OFF);
}

Task<> Menu::readRobotLink()
{
    // The flag asks for the failure to be told. It is true at first, false after a failed read and
    // true again after a good one, so a new failure following a recovery is told.
    const auto isLinked = co_await readIsLinked(cdid, !m_isLinkFailureTold);
    m_isLinkFailureTold = !isLinked;
    if (isLinked)
        cooperationText = either(*isLinked, QUOR_STR_STU_GENERAL_ON, QUOR_STR_STU_GENERAL_OFF);
}

void Menu::UpdateVolumeView(int percent)
{
    const int level = Util::Utility::GetVolumeLevel(percent);
    volumeText = QString::number(level);
    // The number keeps the robot's own scale, while the icon needs to know which scale that is to
    // fit its few waves.
    volumeIconLevel = volumeWaves(level, RobotFirmwareVersion::IsSoundLevelExpandAvailableRobot(cdid));
}

Task<> Menu::readTimezone(get_robots_systemSetting_Data_response setting)
{
    const auto file = co_await RobotTimezoneManager::RequestCoroutine();
    // Without the zone file there is no name to show, so the earlier texts stay.
    if (!file.data)
        co_return;
    const QString model = app().GetCurrentRobotInfo().modelNumber;
    const auto zone = RobotTimezoneUtil::GetAvailableTimezone(model, setting, *file.data);
    timezoneText = RobotTimezoneUtil::GetCurrLocale(zone);
    timezoneOffsetText = zone.timezoneOffsetFromUTC;
}

Task<> Menu::RequestApiSystemStatusCoroutine(ErrorsToldOnce errors)
{
    const auto latest = co_await Util::Utility::GetLatestSystemStatus(cdid, errors);
    const SystemStatus &status = latest.status.systemStatus;
    const bool isFresh = latest.result == Util::Utility::ePollingResult::Success && latest.statusCode == 200;
    // Only a fresh answer may say Off. With LTE and status 200 the text is Off; if the read
    // failed, the network name in the returned status is shown instead.
    wifiText = isFresh && status.activeNetwork != "Wi-Fi" ? textOf(QUOR_STR_STU_GENERAL_OFF) : status.wifiNetwork.ssid;
}

#include "moc_setting_menu_screen.cpp"
