/*
 * Shows the installed version and the choice between automatic and manual updates, and opens the
 * update's own pages. start takes up a command left by another screen, then setUp waits until
 * those pages are closed before it reads the settings. apply writes the choice and reads the
 * robot's setting until it shows up there. The scene to go back to lives in the shared
 * ScreenRequests, so it outlasts this screen.
 */
#include "setup/update/system_update_screen.h"

#include "core/state/robot_messages.h"
#include "owner/robots/status_pollers.h"
#include "owner/robots/status_requests.h"
#include "server/legacy/quor_processor.h"
#include "server/polling/setting_change.h"
#include "server/queue/api_controller.h"
#include "server/rest/robot_requests.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/screen_requests.h"

using namespace Setup;
using Screen = quor_1031_system_update_setting_SM;
using View = quor_1031_SystemUpdate_SM;

namespace {

// Returns a reference, since removed also assigns through it.
int &backSceneId()
{
    return shared<ScreenRequests>().systemUpdateBackSceneId;
}

// Nothing when the request failed.
std::optional<bool> updatesByItself(const ApiProc &proc)
{
    auto setting = proc->read<SettingChange::Reported>();
    if (!setting)
        return std::nullopt;
    // Fills in what the answer left out; the firmware branch is dereferenced right after.
    setting->AdjustNullWithDefault();
    return setting->systemSetting.firmware->autoUpdateEnabled;
}

} // namespace

void Screen::start()
{
    quorProcessor::GetInstance().Stop_RESTAPI_process();
    BackKeyManager::BackKeySet(Screens::SystemUpdate, backSceneId());
    bindHeader(
        *header, [this] { run(leaveFor(Screens::Home, IsChange())); },
        [this] { run(leaveFor(backSceneId(), IsChange())); });

    using enum ScreenRequests::eStartCommand;
    // Taking the command also clears it, so that the next visit doesn't open the same page again.
    // This has to happen before setUp, which looks at whether the view is open.
    switch (std::exchange(shared<ScreenRequests>().systemUpdateStartCommand, None)) {
    case None: break;
    case OpenSystemUpdateStart: updateView->Show(View::Start); break;
    case OpenSystemUpdateCheckWifi: updateView->Show(View::CheckWifi); break;
    case OpenSystemUpdateCheckExecUpdate: updateView->Show(View::CheckExecUpdate); break;
    }
    run(setUp());
}

void Screen::removed()
{
    // The update's close button sets reload just before it goes to this scene again. That counts
    // as staying, so the way back is kept; any other departure resets it to the robot's settings.
    if (!std::exchange(shared<SystemUpdateMemory>().reload, false))
        backSceneId() = Screens::RobotSettings;
}

Task<> Screen::setUp()
{
    // Under the update's pages the settings aren't needed, unless those give up.
    if (updateView->isOpen) {
        co_await until([this] { return !updateView->isOpen; });
        co_await nextFrame();
    }
    // Kept for apply and checkUpdate, so that they address the robot whose setting was read.
    m_TargetCdid = app().cdid();
    std::optional<LoadingGuard> loading(std::in_place);
    const ApiProc proc = co_await send(quorAPIRequest_GetRobotsSystemSetting(m_TargetCdid));
    const std::optional<bool> isAutomatic = updatesByItself(proc);
    if (!isAutomatic) {
        // The loading icon has to go before the dialog waits for the owner.
        loading.reset();
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
        co_return Util::Utility::GoToScene(backSceneId());
    }
    default_setting_auto = *isAutomatic;
    select_auto = *isAutomatic;

    // An empty version would lock every feature that asks for one.
    const QString version =
        (co_await Util::Utility::GetLatestSystemStatus(m_TargetCdid)).status.systemStatus.firmwareVersion;
    if (!version.isEmpty())
        app().SetRobotFirmwareVersion(m_TargetCdid, version);
    // Read from the app, not from the answer: after a failed read the version known before is
    // shown.
    installedVersion = app().GetCurrentRobotInfo().firmwareVersion;
}

Task<> Screen::apply()
{
    const bool wanted = select_auto;
    SettingChange change({m_TargetCdid, SettingChange::Road::Processor,
                          [wanted](auto &setting) { branch(setting.firmware).autoUpdateEnabled = wanted; }});
    bool robotHas = default_setting_auto;
    {
        const LoadingGuard loading;
        // After a failed write there is nothing to wait for. Otherwise the setting is read up to
        // 20 times, with a second after each read that doesn't show the wanted value.
        const int mostReads = co_await change.write() ? 20 : 0;
        for (int read = 0; read < mostReads; ++read) {
            // A read that fails keeps the last known value and doesn't end the wait.
            robotHas =
                updatesByItself(co_await send(quorAPIRequest_GetRobotsSystemSetting(m_TargetCdid))).value_or(robotHas);
            if (robotHas == wanted)
                break;
            co_await seconds(1);
        }
    }
    // A write may succeed without the robot taking it over. That case has no error of its own to
    // tell, hence the general one at the end.
    if (robotHas == wanted)
        emit applied();
    else if (change.phase() != SettingChange::ERROR_PHASE::SUCCESS)
        co_await change.tellOwner();
    else
        co_await tell({.desc = textOf(eStringID::QUOR_STR_ERR_GENERAL_SYSTEM_ERR)});
    // Both follow the robot. If it held false, true was wanted and never came, both become false
    // and IsChange is false again.
    default_setting_auto = robotHas;
    select_auto = robotHas;
}

Task<> Screen::checkUpdate()
{
    {
        const LoadingGuard loading;
        // The check for hindrances below needs the robot's present state.
        co_await PollingDeviceShadowStateManager::Instance().StartPollingAndApplyImmediately();
    }
    if (const auto hindrance = Util::Utility::GetGudOzleScrnMessage(app().GetCurrentRobotInfo()))
        co_return co_await tell({.desc = *hindrance});
    // Show takes its robot from here and returns at once when it is empty.
    app().SystemUpdateCdid = m_TargetCdid;
    updateView->Show();
}

#include "moc_system_update_screen.cpp"
