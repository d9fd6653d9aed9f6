/*
 * Shows the robot's volume as slider steps and writes it as a percentage. Volume holds the last
 * known percentage and level the slider's step; after each write the slider is set from Volume
 * again, whether the write worked or not.
 */
#include "settings/robot/system/volume_setting.h"

#include "owner/robots/robot_volume.h"
#include "settings/robot/setting_reads.h"

using Util::Utility::GetVolumeLevel;

namespace {

// Gives a reference into the setting, so the same path serves for reading and for writing.
std::optional<int> &percentOf(SettingChange::Desired &setting)
{
    return branch(branch(setting.general).volume).percent;
}

} // namespace

void quor_15_hontai_soundsetting_SM::show(Setting setting)
{
    // The step of 100 percent is the highest one: 4 on a robot with five steps, 6 on one with
    // seven.
    highestLevel = GetVolumeLevel(100);
    Volume = percentOf(setting).value_or(0);
    SetVolume(GetVolumeLevel(Volume));
}

void quor_15_hontai_soundsetting_SM::SetVolume(int newLevel)
{
    level = newLevel;
    waves = volumeWaves(newLevel, RobotFirmwareVersion::IsSoundLevelExpandAvailableRobot(cdid));
}

Task<> quor_15_hontai_soundsetting_SM::ApplyVolumeSetting_Process()
{
    // Compares steps, not percentages, so a percentage between two steps isn't rounded by a mere
    // touch.
    if (level == GetVolumeLevel(Volume))
        co_return;
    const int wishedLevel = level, wish = Util::Utility::GetVolume(level);
    auto reported = co_await ApplySetting_Process([wish](Setting &setting) { percentOf(setting) = wish; });
    if (reported)
        Volume = percentOf(*reported).value_or(wish);
    SetVolume(GetVolumeLevel(Volume));
    // After a failure Volume is unchanged and its step differs from the wished one, so there is no
    // success signal.
    if (level == wishedLevel)
        emit applied();
}

#include "moc_volume_setting.cpp"
