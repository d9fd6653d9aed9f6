/*
 * Converts between a volume of 0 to 100 and a level, on one of two scales picked by the robot's
 * firmware. Values between two steps round up, so even volume 1 shows as level 1.
 */
#include "owner/robots/robot_volume.h"

#include "core/state/global_params.h"
#include "owner/robots/robot_firmware_version.h"

namespace Util::Utility {
namespace {

constexpr int plainStep = 25;
constexpr std::array Volume2Tbl{0, 8, 16, 25, 50, 75, 100};

bool isVolume(int value)
{
    return value >= 0 && value <= 100;
}

} // namespace

int GetVolumeLevel1(int value)
{
    // 30 gives (30 + 24) / 25 = 2. Values out of range give level 0.
    return isVolume(value) ? (value + plainStep - 1) / plainStep : 0;
}

int GetVolume1(int volumeLevel)
{
    return volumeLevel * plainStep;
}

int GetVolumeLevel2(int value)
{
    // Finds the first entry that isn't below the value: 30 gives 4, the index of 50. Values out of
    // range give level 2.
    return isVolume(value) ? int(std::lower_bound(Volume2Tbl.begin(), Volume2Tbl.end(), value) - Volume2Tbl.begin())
                           : 2;
}

int GetVolume2(int volumeLevel)
{
    // Levels beyond the table are held to its ends.
    return Volume2Tbl[std::clamp(volumeLevel, 0, int(Volume2Tbl.size()) - 1)];
}

int GetVolumeLevel(const QString &cdid, int value)
{
    return RobotFirmwareVersion::IsSoundLevelExpandAvailableRobot(cdid) ? GetVolumeLevel2(value)
                                                                        : GetVolumeLevel1(value);
}

int GetVolume(const QString &cdid, int volumeLevel)
{
    return RobotFirmwareVersion::IsSoundLevelExpandAvailableRobot(cdid) ? GetVolume2(volumeLevel)
                                                                        : GetVolume1(volumeLevel);
}

int GetVolumeLevel(int value)
{
    return GetVolumeLevel(app().cdid(), value);
}

int GetVolume(int volumeLevel)
{
    return GetVolume(app().cdid(), volumeLevel);
}

} // namespace Util::Utility
