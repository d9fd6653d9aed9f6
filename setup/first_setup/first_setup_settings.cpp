/*
 * Carries the owner's language, name, volume, time zone and camera choices between the pages and
 * the robot. Cognitivelanguage_Process() reads the robot's setting first and fills the members
 * that the later steps build on. What the owner changes then goes through SendSystemSetting(),
 * which writes name, volume, camera and a chosen zone together and waits until the robot reports
 * name and volume back. When that fails, m_failedWrite holds the request to blame, if there is
 * one.
 */
#include "core/region/user_region.h"
#include "owner/robots/robot_firmware_version.h"
#include "owner/robots/robot_timezone_manager.h"
#include "owner/robots/robot_volume.h"
#include "server/queue/api_controller.h"
#include "server/rest/robot_requests.h"
#include "setup/common/setup_steps.h"
#include "setup/first_setup/first_setup_screen.h"
#include "ui/loading/loading_icon.h"

using enum eStringID;
using namespace Setup;
using Screen = quor_55_hontai_firsttimereg_SM;
using Util::Utility::GoToScene;

// None, or the request that failed.
Task<ApiProc> Screen::Cognitivelanguage_Process()
{
    const ApiProc proc = co_await send(quorAPIRequest_GetRobotsSystemSetting(cdid));
    const auto setting = proc->read<SettingChange::Reported>();
    // Nothing has been touched yet at this point, so the caller can simply run the whole step
    // again.
    if (!setting)
        co_return proc;
    systemSettingResponse = *setting;
    auto &general = branch(systemSettingResponse.systemSetting.general);
    naming->take(general);
    // The region of the owner decides, not the robot: one that reports another language loses its
    // name here and gets the default of the new language.
    const QString language = UserRegion::UserRegionToBCP47(UserRegion::GetCurrRegion());
    if (language != *naming->cognitiveLanguage)
        switchTo(language);
    // Never 0 by default: the owner is about to call the robot and listen for its answer.
    Volume = branch(general.volume).percent.value_or(Volume);
    volumeLevel = Util::Utility::GetVolumeLevel(cdid, Volume);
    co_return nullptr;
}

Task<> Screen::chooseLanguage(QString language)
{
    // Choosing the present language again asks nothing and keeps the name that the owner has
    // typed.
    if (language == *naming->cognitiveLanguage || !co_await ask({.desc = textOf(QUOR_STR_GUD_LANGUA_CHANGE_LANG)}))
        co_return;
    switchTo(language);
}

// A name's sound is written in the letters of one language.
void Screen::switchTo(const QString &language)
{
    naming->cognitiveLanguage = language;
    naming->displayName = "mivo";
    naming->namePronunciation = naming->isJapanese() ? "みゔぉ" : "mivo";
}

void Screen::ShowChangeNamePopup(int type)
{
    run(naming->edit(RobotNaming::Field(type), Screens::FirstSetupName));
}

Task<> Screen::applyName()
{
    // The owner stays on the name page after a failure, and pressing next there repeats the write.
    if (co_await SendSystemSetting(false))
        GoToScene(Screens::FirstSetupVolume);
    else
        co_await ShowFailedPopup(whyNotApplied());
}

// The page stays until the robot has the new name, or the owner gives up.
Task<> Screen::correctName(RobotNaming::Field field)
{
    // Taken once, before the loop: after a failed "Rex", a second try with "Max" is still compared
    // with the name from before both.
    const QString name = naming->displayName, pronunciation = naming->namePronunciation;
    for (;;) {
        const bool isComplete = co_await naming->edit(field, Screens::FirstSetupName, false);
        const bool isChanged =
            field == RobotNaming::Name ? *naming->displayName != name : *naming->namePronunciation != pronunciation;
        if (!isComplete || !isChanged) {
            naming->displayName = name;
            naming->namePronunciation = pronunciation;
            break;
        }
        // Here a failed write ends the attempt at once, without waiting for a confirmation, as the
        // owner is waiting to type again.
        if (co_await SendSystemSetting(false, true))
            break;
        if (!co_await ShowFailedPopup(whyNotApplied()))
            co_return;
    }
    naming->nameEditPage->Hide();
}

Task<> Screen::ApplyVolumeSetting(int level)
{
    if (level == volumeLevel)
        co_return;
    // Volume must change before the write, because putInto() sends it and hasTaken() compares with
    // it. The old percentage is kept to undo both members if the robot doesn't follow.
    const int PrevVolume = std::exchange(Volume, Util::Utility::GetVolume(cdid, level));
    volumeLevel = level;
    if (co_await SendSystemSetting(false))
        co_return;
    Volume = PrevVolume;
    volumeLevel = Util::Utility::GetVolumeLevel(cdid, Volume);
    co_await tell({.desc = whyNotApplied()});
}

Task<> Screen::loadTimeZones()
{
    // Coming back to this page keeps the filled list and asks the server nothing.
    if (!timeZonePicker->isFilled()) {
        std::optional<LoadingGuard> loading(std::in_place);
        const auto zones = co_await RobotTimezoneManager::RequestCoroutine();
        // The loading sign has to go before the dialog, which waits for the owner.
        loading.reset();
        if (!zones.data) {
            co_await quorAPIController::ProcGeneralErrorDialog(zones.proc);
            co_return;
        }
        timeZonePicker->fill(*zones.data, m_status.modelNumber, systemSettingResponse);
    }
    GoToScene(Screens::FirstSetupTimeZone);
}

Task<> Screen::prepareCamera()
{
    std::optional<LoadingGuard> loading(std::in_place);
    const ApiProc proc = co_await readStatus();
    loading.reset();
    if (!proc->read<Status>()) {
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
        co_return;
    }
    // A robot with firmware 1.05, for example, gets no switch for taking photos.
    hasShootSwitch = RobotFirmwareVersion::IsPhotoShootEnabledSettingAvailableVersion(m_status.firmwareVersion);
    GoToScene(Screens::FirstSetupCamera);
}

Task<bool> Screen::SendSystemSetting(bool isPhoto, bool endsWithFailedWrite)
{
    const LoadingGuard loading;
    naming->prepareForRobot();
    SettingChange change({.cdid = cdid,
                          .change = [=, this](auto &setting) { putInto(setting, isPhoto); },
                          .isApplied = [this](auto &reported) { return hasTaken(branch(reported.general)); },
                          .outlastsOutage = true});
    const bool isWritten = co_await change.write();
    m_failedWrite = change.error();
    // If even the reading before the write failed, nothing was sent and there is nothing to
    // confirm.
    if (!isWritten && (endsWithFailedWrite || change.phase() == SettingChange::ERROR_PHASE::GET_BEFORE_PUT))
        co_return false;
    // A write that seemed to fail may have arrived all the same.
    if (!co_await change.confirm()) {
        // An error of the write stays in place when the confirmation ends without one of its own.
        if (change.error())
            m_failedWrite = change.error();
        co_return false;
    }
    systemSettingResponse = change.reported();
    callText = textOf(QUOR_STR_GUD_VOL_CONF_INTRO_02_V1_7_0).replace("[mivo_pronunciation]", naming->namePronunciation);
    co_return true;
}

// Not asked of the camera and the time zone, which not every robot reports.
bool Screen::hasTaken(SystemSettingGroups::General &general) const
{
    // Levels are compared, not percentages, so a robot may round within a level. One that reports
    // no volume counts as having taken it.
    const auto levelOf = [this](int percent) { return Util::Utility::GetVolumeLevel(cdid, percent); };
    return naming->isIn(general) && levelOf(branch(general.volume).percent.value_or(Volume)) == levelOf(Volume);
}

void Screen::putInto(SettingChange::Desired &setting, bool isPhoto) const
{
    auto &general = branch(setting.general);
    naming->putInto(general);
    general.volume = {{Volume}};

    auto &camera = branch(setting.camera);
    if (isPhoto) {
        camera = {shootEnabled, autoShootEnabled, shutterSoundEnabled};
    } else {
        // Outside the camera page the robot keeps its own switches, and a missing one is written
        // as false: with just shootEnabled reported as true, the result is true, false, false.
        camera = {camera.shootEnabled.value_or(false), camera.autoShootEnabled.value_or(false),
                  camera.shutterSoundEnabled.value_or(false)};
    }
    // Until a zone is selected, the setting keeps the one it has.
    if (!timeZonePicker->selectedTimezone->isEmpty())
        RobotTimezoneUtil::SetToSystemSetting(setting, timeZonePicker->selectedTimezone);
}
