/*
 * Leads the owner through the first set-up of a robot, as pages of one scene. show() switches the
 * page and sets where the back key goes, while begin() runs the longer steps one at a time. Those
 * steps find a robot, check that it can be reached, read its state and, at the end, write the
 * settings, tell the robot it is set up and enter it in the app's registry. m_status keeps the
 * last readable status, and m_failedWrite the request that explains a failure.
 */
#include "setup/first_setup/first_setup_screen.h"

#include "core/prefs/player_pref_manager.h"
#include "engine/support/log.h"
#include "owner/robots/robot_firmware_version.h"
#include "owner/robots/status_pollers.h"
#include "owner/robots/status_requests.h"
#include "server/device/device_messages.h"
#include "server/queue/api_controller.h"
#include "server/rest/robot_requests.h"
#include "setup/common/setup_steps.h"
#include "ui/loading/loading_icon.h"

using enum eStringID;
using namespace Setup;
using Screen = quor_55_hontai_firsttimereg_SM;
using UserSetup = quorAPIRequest_DevicesMessageUserSetup;
using Util::Utility::GoToScene;

namespace {

constexpr int completedPopupId = 1055013;

// The robot has no part in it when the phone or the service is cut off.
QString reasonOf(const ApiProc &failed, eStringID otherwise)
{
    // Without a request there is no error state, and the caller's own text is used.
    const auto error = failed ? quorAPIController::GetErrorState(failed) : std::nullopt;
    const bool isCutOff = error && error != ErrorPopup_Manager::eRetry;
    return textOf(isCutOff ? ErrorPopup_Manager::textOf(*error) : otherwise);
}

} // namespace

void Screen::start()
{
    PlayerPref_Manager::SetBool("FirstSetupPopup", true);
    PlayerPref_Manager::Save();
    StatusPollers::ApplyAndStartPollingIfNeeds(); // After a sign-in, no screen has yet taken note of the hospital.
    cdid = app().initial_state_cdid;
    // Taking the flag away while reading it makes the message appear for one visit only.
    if (std::exchange(app().IsWifiConnect_Completed, false))
        wifiConnectedText = "Wi-Fiネットワーク\n" + app().Connected_Wifi_SSID + "に接続しました";
    // The number is 0 when no particular page was asked for. That, or a missing robot id, leads to
    // the guidance.
    const int asked = transitionManager::goToScene_number();
    // Only the guidance finds a robot by itself.
    show(asked && !cdid.isEmpty() ? asked : Screens::FirstSetup);
}

void Screen::LoadScreen(int id)
{
    show(id);
    world().find<transitionManager>("TransitionManager")->Scene_Start();
}

// An unknown id is logged and leaves the page as it is. FirstSetup is only another name for the
// guidance, so page never takes its value here.
void Screen::show(int id)
{
    switch (id) {
    case Screens::FirstSetup: return show(Screens::FirstSetupGuidance);
    case Screens::FirstSetupGuidance:
        app().IsAddHontai_Setting = false;
        shouldShowPronunciation = false;
        BackKeyManager::BackKeySet(id, Screens::Home);
        break;
    case Screens::FirstSetupWifi: BackKeyManager::BackKeySet(id, Screens::FirstSetupGuidance); break;
    case Screens::FirstSetupLanguage:
        // The Wi-Fi page gets its back target here too, as the owner may reach the language page
        // without having passed it.
        BackKeyManager::BackKeySet(Screens::FirstSetupWifi, Screens::FirstSetupGuidance);
        BackKeyManager::BackKeySet(id, Screens::FirstSetupWifi);
        // page still holds the previous page, because it is set after the switch. Coming back from
        // the name page therefore keeps the language state instead of reading it again.
        if (page != Screens::FirstSetupName)
            begin(StartCognitivelanguage());
        break;
    // Stays set when the owner goes back a page, until the guidance clears it.
    case Screens::FirstSetupVolume: shouldShowPronunciation = true; break;
    case Screens::FirstSetupWifiOrHome:
    case Screens::FirstSetupWifiConnected: BackKeyManager::BackKeySet(id, Screens::FirstSetupWifi); break;
    case Screens::FirstSetupName:
    case Screens::FirstSetupCamera:
    case Screens::FirstSetupTimeZone: break;
    default: return Log::error("遷移先のないID id:" + QString::number(id));
    }
    page = id;
}

// A step asked for while another runs, or while the scene is being left, is dropped and not
// queued. A second tap on a button thus has no effect.
void Screen::begin(Task<> step)
{
    if (!m_step.isRunning() && !transitionManager::isLeaving())
        m_step = run(std::move(step));
}

void Screen::MoveToGuidance()
{
    GoToScene(Screens::FirstSetupGuidance);
}

void Screen::MoveToWifiScene()
{
    app().IsAddHontai_Setting = true;
    GoToScene(Screens::FirstSetupWifi);
}

void Screen::MoveToWifiFromWifiSetting_Button()
{
    // Not waited for: the owner moves on whether or not the robot gets the message.
    SendStartSetUpNoWait(cdid);
    app().IsAddHontai_Setting = true; // The back key may have led here, past MoveToWifiScene().
    GoToScene(Screens::WifiMenu);
}

Task<> Screen::checkPower()
{
    // Three outcomes: true goes straight on, false asks the owner about the power, and empty means
    // the request failed. With a blocker known beforehand, no request is made.
    std::optional answers = false;
    if (!app().HasRobotSetupBlocker()) {
        const LoadingGuard loading;
        answers = co_await app().GetInitialStateCdid();
        cdid = app().initial_state_cdid;
    }
    // Without an id, those that wait are all busy, and the pages that follow would have no robot to talk to.
    if (app().HasRobotSetupBlocker() || cdid.isEmpty()) {
        // Comes before the check for a failed request, so a missing id ends the attempt even then.
        co_await tell({textOf(QUOR_STR_ERR_REGST_IN_HOSPITAL), textOf(QUOR_STR_ERR_REGST_IN_HOSPITAL_NOTE)});
        co_return GoToScene(Screens::Home);
    }
    if (!answers)
        co_return; // She has read why, and can try again here.
    const Dialog question{textOf(QUOR_STR_ERR_REGST_OZLE_POWER_CHK),
                          textOf(QUOR_STR_ERR_REGST_OZLE_POWER_CHK_NOTE),
                          {},
                          textOf(QUOR_STR_BTN_GENERAL_YES),
                          textOf(QUOR_STR_BTN_GENERAL_NO)};
    if (*answers || co_await ask(question))
        MoveToWifiScene();
}

Task<> Screen::checkReach()
{
    using enum Util::Utility::ePollingResult;
    {
        // The inner block ends the loading icon before the popup below opens.
        const LoadingGuard loading;
        const auto result = co_await Util::Utility::CheckRobotConnetingNetworkWithSystemStatus(cdid);
        if (result == Failed)
            co_return; // She has read why, and can try again here.
        if (result == Success) {
            const ApiProc proc = SendStartSetUpNoWait(cdid);
            // Waits for the message to be done, but goes on even if it failed.
            co_await proc->WaitUntilDone();
            co_return GoToScene(Screens::FirstSetupLanguage);
        }
    }
    co_await tell({.desc = textOf(QUOR_STR_ERR_REGST_FAIL_NW_TO_OZLE)});
    GoToScene(Screens::FirstSetupWifiOrHome);
}

Task<> Screen::StartCognitivelanguage()
{
    ApiProc failed;
    // The continue below jumps to the loop's condition, not to a new round, so a missing status
    // also brings up the popup. The guard is gone by then, and the icon doesn't cover the
    // question.
    do {
        const LoadingGuard loading;
        failed = co_await readStatus();
        const bool hasStatus = failed->read<Status>().has_value();
        // An empty network says "none"; an absent one says nothing.
        if (!hasStatus || (m_status.activeNetwork.isEmpty() && !m_status.activeNetwork.isNull()))
            continue;
        // Has to come before the next line, which looks the firmware up by the robot's id.
        app().SetRobotFirmwareVersion(cdid, m_status.firmwareVersion);
        highestVolumeLevel = RobotFirmwareVersion::IsSoundLevelExpandAvailableRobot(cdid) ? 6 : 4;
        failed = co_await Cognitivelanguage_Process();
        // An empty request means that nothing failed.
        if (!failed)
            co_return;
    } while (co_await ShowFailedPopup(reasonOf(failed, QUOR_STR_ERR_REGST_FAIL_NW_TO_OZLE)));
}

Task<> Screen::complete()
{
    const Dialog caution{textOf(QUOR_STR_GUD_PHOTO_CONF_PRIVACY), textOf(QUOR_STR_GUD_PHOTO_CONF_PRIVACY_NOTE)};
    if (shootEnabled && !co_await ask(caution))
        co_return;
    // The order matters: the robot is told that it is set up only once its settings are written.
    // If either fails, the registry stays untouched and the owner remains on the page to try
    // again.
    if (!co_await SendSystemSetting(true) || !co_await tellRobotItIsSetUp())
        co_return co_await tell({.desc = whyNotApplied()});
    co_await enterInRegistry();
    co_await completedPopup->Ask(completedPopupId);
    GoToScene(Screens::Home);
}

Task<bool> Screen::tellRobotItIsSetUp()
{
    const LoadingGuard loading;
    // Reads the status first, so the completion message isn't sent when that read fails.
    // m_failedWrite is filled with each request, even a successful one, and is of use only after a
    // false result.
    m_failedWrite = co_await readStatus();
    if (!m_failedWrite->read<Status>())
        co_return false;
    m_failedWrite = co_await send(UserSetup(cdid, UserSetup::COMPLETE));
    co_return m_failedWrite->IsSuccess();
}

Task<> Screen::enterInRegistry()
{
    const LoadingGuard loading;
    // If the newest status can't be had, the one read before is good enough; the set-up is already
    // complete and isn't stopped for it.
    if (const auto latest = co_await Util::Utility::GetLatestSystemStatus(cdid); latest.succeeded)
        m_status = latest.status.systemStatus;
    const QString bodyColor = co_await readBodyColor(cdid);
    const auto &general = branch(systemSettingResponse.systemSetting.general);
    app().IsAddHontai_Setting = false;
    app().setCdid(cdid);
    // The literal true marks the set-up as completed. The personality isn't part of this set-up,
    // so it is carried over from a known entry or left at its default.
    app().SetRobotInfo(cdid, general.name, general.gender, m_status.dateOfBirth, true, m_status.modelNumber, bodyColor,
                       m_status.firmwareVersion, app().FindRobotInfo(cdid).value_or(RobotInfo()).personality);
}

Task<ApiProc> Screen::readStatus()
{
    const ApiProc proc = co_await send(quorAPIRequest_GetRobotsSystemStatus(cdid));
    // An unreadable answer leaves m_status alone. The request is returned in either case, so the
    // caller must check it before relying on m_status as fresh.
    if (const auto status = proc->read<Status>())
        m_status = status->systemStatus;
    co_return proc;
}

// True when the owner wants to try again; otherwise the way leads home.
Task<bool> Screen::ShowFailedPopup(QString message)
{
    const Dialog failure{
        .desc = message, .yesLabel = textOf(QUOR_STR_BTN_WIFI_CONF_RETRY), .noLabel = textOf(QUOR_STR_BTN_REGST_HOME)};
    if (co_await ask(failure))
        co_return true;
    GoToScene(Screens::Home);
    co_return false;
}

QString Screen::whyNotApplied() const
{
    // Names a cut-off connection if that was the cause, and otherwise says that the settings
    // couldn't be applied.
    return reasonOf(m_failedWrite, QUOR_STR_ERR_REGST_FAIL_APPLY_CONF);
}

#include "moc_first_setup_screen.cpp"
