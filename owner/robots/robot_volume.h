#pragma once

#include <QString>

// The robot takes and reports its speaker's volume as 0 to 100; screens show levels.
namespace Util::Utility {

// The plain scale, with levels 0 to 4.
int GetVolumeLevel1(int value);
int GetVolume1(int volumeLevel);
// The expanded scale of newer firmware, with levels 0 to 6.
int GetVolumeLevel2(int value);
int GetVolume2(int volumeLevel);

// On the scale of that robot, or of the selected one.
int GetVolumeLevel(const QString &cdid, int value);
int GetVolume(const QString &cdid, int volumeLevel);
int GetVolumeLevel(int value);
int GetVolume(int volumeLevel);

} // namespace Util::Utility
